#include "framework/core/GFSingleton.h"

#include "engine/app/FrameLoop.h"

using namespace GameFramework;

namespace {

struct Keeper : GFMonoSingleton<Keeper> {
    void InitializeSingleton() override {
        GFMonoSingleton::InitializeSingleton();
        ++setUps;
    }
    int setUps = 0;
};

/// Wakes before its neighbour in the scene and asks for it.
struct Asker : Component {
    void OnCreated() override { Keeper::I(); }
};

}  // namespace

TEST(GFMonoSingleton, OneComponentOutlivesItsSceneAndIsSetUpOnce) {
    Scenes::SetSource([](std::string_view) { return true; });
    for (const bool askedEarly : {false, true}) {
        Scenes::Clear();
        EXPECT_EQ(Keeper::TryGetInstance(), nullptr);
        SceneObject* scene = SceneObject::Make("scene");
        scene->SetActive(false);
        if (askedEarly) SceneObject::Make("asker", scene)->Add<Asker>();
        const Ref<Keeper> first = SceneObject::Make("keeper", scene)->Add<Keeper>();
        scene->SetActive(true);
        EXPECT_EQ(first->setUps, 1) << askedEarly;

        LogCapture log;
        SceneObject::Make("another")->Add<Keeper>();
        EXPECT_TRUE(log.Has("删除后创建的"));
        Scenes::Load("next");
        for (int i = 0; i < 3; ++i) FrameLoop::Step();
        ASSERT_TRUE(first);
        EXPECT_EQ(&Keeper::I(), first.Get());
        EXPECT_EQ(Scenes::FindComponents<Keeper>(true).size(), 1u);
    }
    Scenes::Clear();
    EXPECT_EQ(Keeper::I().Owner()->Name(), "Keeper_AutoCreated");
    Scenes::Clear();
    Scenes::SetSource({});
}
