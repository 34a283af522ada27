#pragma once
#include "engine/base/Routine.h"
#include "framework/core/pools/NormalPool.h"

namespace GameFramework::ObjectPool {

/// Brings the rows of a list out of a pool, one or a few a frame, so that a long list doesn't hold the screen up. What
/// comes after the list has closed or is filled anew goes back to the pool. A member of the window that shows them:
///
///     rows.Fill(pool, "UI/MainMenu/items/TaskItem", 12, [this](SceneObject* row, int index) { ... }, [this] { ... });
class PooledRows : public Object {
public:
    using ShowRow = std::function<void(SceneObject* row, int index)>;  // places it and fills it

    /// `done` follows the last row, also when the template is missing and none has come. A filling that still goes on
    /// ends silently.
    void Fill(NormalPool& pool, const std::string& path, int count, ShowRow show, std::function<void()> done = {},
              int perFrame = 1);
    /// No more rows come. Those that stand belong to whoever has placed them.
    void Stop() { ++filling; }

private:
    static Routine Load(Ref<PooledRows> rows, Ref<NormalPool> pool, std::string path, int count, ShowRow show,
                        std::function<void()> done, int perFrame);
    int filling = 0;
};

}  // namespace GameFramework::ObjectPool
