/*
 * Fills a list row by row in a coroutine that compares its own number with `filling` after each
 * wait and ends when they differ, giving back a row that came too late.
 */
#include "framework/core/pools/PooledRows.h"

namespace GameFramework::ObjectPool {

void PooledRows::Fill(NormalPool& pool, const std::string& path, int count, ShowRow show, std::function<void()> done,
                      int perFrame) {
    Stop();
    // on the pool's scope: a row that still comes when its list is gone must be given back
    pool.scope.Start(Load(this, &pool, path, count, std::move(show), std::move(done), std::max(1, perFrame)));
}

Routine PooledRows::Load(Ref<PooledRows> rows, Ref<NormalPool> pool, std::string path, int count, ShowRow show,
                         std::function<void()> done, int perFrame) {
    const int mine = rows->filling;
    const auto goesOn = [&] { return rows && rows->filling == mine; };
    for (int index = 0; index < count; ++index) {
        // With 7 rows and 3 a frame it waits before rows 3 and 6. `Fill` raises `perFrame` to at
        // least 1, so the remainder never divides by zero.
        if (index > 0 && index % perFrame == 0) co_await EndOfFrame();
        if (!goesOn()) co_return;
        const Ref<SceneObject> row = co_await pool->SpawnLater(path);
        if (!goesOn()) {
            if (row) pool->UnSpawn(row.Get());
            co_return;
        }
        if (row) show(row.Get(), index);
    }
    if (done) done();
}

}  // namespace GameFramework::ObjectPool
