#include "framework/core/pools/NormalPool.h"

#include "engine/assets/Assets.h"
#include "engine/scene/Scenes.h"
#include "framework/core/AssetSource.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/pools/ObjectPoolManager.h"
#include "framework/core/pools/PooledRows.h"

using namespace GameFramework;
using namespace GameFramework::ObjectPool;

namespace {

/// Loads when the test says so.
class NormalPoolTest : public testing::Test, AssetSource {
protected:
    NormalPoolTest() {
        Scenes::Clear();
        GameFrameEntry::Initialize(GameFrameEntry::GetModule<ObjectPoolManager>(), {});
        AssetSource::bundles = this;
        root = SceneObject::Make("root");
        screen = SceneObject::Make("screen");
    }
    ~NormalPoolTest() override {
        GameFrameEntry::ResetStatics();
        Scenes::Clear();
        FreeDestroyedObjects();
        AssetSource::bundles = saved;
    }
    void Load() {
        for (const auto& load : std::exchange(loads, {})) load();
    }
    void LoadAny(const std::string& location, const std::type_info&, When, const Done<Object>& done) override {
        loads.push_back([name = Replace(location, ".prefab", ""), done] {
            auto* model = New<Template>();
            model->root = SceneObject::Make(name);
            done(name == "missing" ? nullptr : model, [] {});
            DestroyNow(model);
        });
    }
    void OpenTemplate(const std::string& path, const MakerDone& opened) override {
        auto open = std::make_shared<bool>(true);
        bundles.push_back(open);
        loads.push_back([=] { opened([=] { return *open ? SceneObject::Make(path) : nullptr; }); });
    }
    void CloseTemplates(const std::vector<std::string>& paths) override { closed = paths; }

    AssetSource* const saved = AssetSource::bundles;
    std::vector<std::function<void()>> loads;
    std::vector<std::shared_ptr<bool>> bundles;  // whether each opened one still is
    std::vector<std::string> closed;
    SceneObject *root, *screen;
    NormalPool pool;
};

}  // namespace

TEST_F(NormalPoolTest, AnInstanceComesBackWhereItWas) {
    pool.CreateObjectPool("coins", 15, 10, root);
    EXPECT_THROW(NormalPool().CreateObjectPool("coins", 15, 10, nullptr), GameFrameworkException);
    SceneObject* coin = nullptr;
    const auto take = [&](SceneObject* given) { coin = given; };
    pool.Spawn("coin", take);
    EXPECT_EQ(coin, nullptr);
    Load();
    ASSERT_NE(coin, nullptr);
    coin->SetParent(screen, Keep::Local);
    coin->SetLocalPosition({1, 2, 3});

    pool.UnSpawn(coin);
    EXPECT_EQ(coin->Parent(), root);
    EXPECT_FALSE(coin->ActiveSelf());
    SceneObject* first = std::exchange(coin, nullptr);
    pool.Spawn("coin", take);
    EXPECT_EQ(coin, first) << "at once";
    EXPECT_EQ(coin->Parent(), screen);
    EXPECT_TRUE(coin->Active() && coin->LocalPosition() == Vec3(1, 2, 3));
    EXPECT_TRUE(loads.empty());

    DestroyNow(coin);  // with its screen, say
    coin = nullptr;
    pool.Spawn("coin", take);
    EXPECT_EQ(loads.size(), 1u) << "a dead instance isn't handed out";
}

TEST_F(NormalPoolTest, TheLongestIdleGoesFirst) {
    pool.CreateObjectPool("coins", 1, 10, root);
    std::vector<Ref<SceneObject>> made;
    for (const char* name : {"a", "b"}) pool.Spawn(name, [&](SceneObject* given) { made.emplace_back(given); });
    Load();
    pool.UnSpawn(made[0].Get());
    FreeDestroyedObjects();
    EXPECT_FALSE(made[0]) << "one too many, and the other is in use";
    EXPECT_TRUE(made[1]);
    Object* foreign = SceneObject::Make("x");
    EXPECT_THROW(pool.UnSpawn(static_cast<SceneObject*>(foreign)), GameFrameworkException);
}

TEST_F(NormalPoolTest, WhatArrivesTooLateIsDestroyed) {
    pool.CreateObjectPool("coins", 15, 10, root, true);
    bool called = false;
    pool.Spawn("kept", [](SceneObject*) {});
    Load();
    pool.Spawn("kept", [&](SceneObject*) { called = true; });
    EXPECT_TRUE(called) << "its bundle is open, so the next copy needs no load";
    called = false;
    pool.Spawn("late", [&](SceneObject*) { called = true; });
    const auto later = pool.SpawnLater("late");
    pool.DestroyObjectPool();
    EXPECT_EQ(closed, std::vector<std::string>{"kept"});
    Load();
    FreeDestroyedObjects();
    EXPECT_FALSE(called);
    EXPECT_TRUE(later.Ready() && !later.Value());
    EXPECT_EQ(Scenes::Find("late"), nullptr);
    EXPECT_EQ(Scenes::Find("root"), nullptr);
}

TEST_F(NormalPoolTest, ABundleThatOthersHaveClosedIsOpenedAgain) {
    pool.CreateObjectPool("coins", 15, 10, root, true);
    int made = 0;
    const auto count = [&](SceneObject* given) { made += given != nullptr; };
    pool.Spawn("coin", count);
    Load();
    *bundles[0] = false;
    pool.Spawn("coin", count);
    Load();
    EXPECT_EQ(made, 2);
    pool.Spawn("coin", count);
    EXPECT_EQ(made, 3) << "and is kept open again";
}

TEST_F(NormalPoolTest, AMissingTemplateGivesNothing) {
    pool.CreateObjectPool("coins", 15, 10, root);
    bool called = false;
    pool.Spawn("missing", [&](SceneObject*) { called = true; });
    const auto later = pool.SpawnLater("missing");
    Load();
    EXPECT_FALSE(called);
    EXPECT_TRUE(later.Ready() && !later.Value());
}

TEST_F(NormalPoolTest, RowsComeOneAFrameAndGoBackWhenTheyAreLate) {
    pool.CreateObjectPool("rows", 15, 10, root);
    auto* rows = New<PooledRows>();
    std::vector<SceneObject*> shown;
    int done = 0;
    const auto fill = [&](const char* path, int count) {
        shown.clear();
        const auto show = [&](SceneObject* row, int index) {
            EXPECT_EQ(index, static_cast<int>(shown.size()));
            row->SetParent(screen, Keep::Local);
            shown.push_back(row);
        };
        rows->Fill(pool, path, count, show, [&] { ++done; });
    };
    const auto frames = [&](int count) {
        for (int i = 0; i < count; ++i) {
            Load();
            RoutineScheduler::StepEndOfFrame();
        }
    };

    fill("row", 3);
    EXPECT_TRUE(shown.empty()) << "the template is still on its way";
    Load();
    EXPECT_EQ(shown.size(), 1u);
    frames(2);
    EXPECT_EQ(shown.size(), 2u);
    EXPECT_EQ(done, 0);
    frames(1);
    EXPECT_EQ(shown.size(), 3u);
    EXPECT_EQ(done, 1);

    const std::vector<SceneObject*> old = shown;
    for (SceneObject* row : old) pool.UnSpawn(row);
    fill("row", 3);
    EXPECT_EQ(shown.size(), 1u) << "at once, but not all in one frame";
    fill("row", 2);  // anew, while the first filling still goes on
    frames(6);
    EXPECT_EQ(shown.size(), 2u);
    EXPECT_EQ(done, 2) << "only the second filling ends";

    fill("missing", 3);
    frames(6);
    EXPECT_TRUE(shown.empty());
    EXPECT_EQ(done, 3) << "a screen doesn't wait for ever";

    fill("other", 3);
    DestroyNow(rows);  // its window closes while the template loads
    frames(3);
    EXPECT_TRUE(shown.empty());
    SceneObject* late = nullptr;
    pool.Spawn("other", [&](SceneObject* row) { late = row; });
    EXPECT_TRUE(late && loads.empty()) << "what came too late lies in the pool";
}
