#include "engine/app/FrameLoop.h"
#include "framework/data/effects/EffectModule.h"
#include "tests/framework/ui/Windows.h"

namespace {

struct EffectTest : Windows {
    EffectModule& effects = EffectModule::I();
    SceneObject* window = SceneObject::Make("window", module->GetUINode(EUINode::UIWindow));
    LogCapture log;

    EffectTest() {
        GameFrameEntry::Initialize(&effects, [] {});
        OrderedMap<int, EffectData> table;
        const auto add = [&](int id, EffectType type, double duration) {
            table[id].id = id;
            table[id].type = static_cast<int>(type);
            table[id].res = "fx" + std::to_string(id);
            table[id].duration = duration;
        };
        add(1, EffectType::Normal, 1), add(2, EffectType::Fly, 0), add(3, EffectType::Line, 0),
            add(4, EffectType::Scene, 0), add(5, EffectType::Normal, 0);
        effects.SetEffectData(table);
        for (const char* path : {"Effect/UI/fx1", "Effect/Fly/fx2", "Effect/Line/fx3", "Effect/Scene/fx4"})
            templates[path] = [](SceneObject& root) { Box(root, "picture"); };
        window->Add<Canvas>()->overrideSorting = true;
        window->Get<Canvas>()->SetSorting("UIWindow", 13);
    }
    SceneObject* Seen(int uid) {
        BaseEffect* effect = effects.Get(uid);
        return effect ? effect->gameObject.Get() : nullptr;
    }
};

TEST_F(EffectTest, PlaysAboveItsWindowAndEnds) {
    SceneObject* list = SceneObject::Make("list", window);
    list->Add<Canvas>();  // without an order of its own
    const int uid = effects.Show(1, {5, 6, 0}, list);
    const auto* canvas = Seen(uid)->Get<Canvas>();
    EXPECT_EQ(canvas->order, 14);
    EXPECT_EQ(canvas->sortingLayer, "UIWindow");
    EXPECT_EQ(Seen(uid)->LocalPosition(), Vec3(5, 6, 0));
    EXPECT_TRUE(Seen(uid)->Active());
    EXPECT_EQ(effects.GetEffectDuration(uid), 1);
    Wait(1.1f);
    EXPECT_EQ(effects.Get(uid), nullptr);
    EXPECT_EQ(list->ChildCount(), 0);
    EXPECT_EQ(effects.GetEffectDuration(uid), 0);
    EXPECT_GT(effects.Show(1), uid);
}

TEST_F(EffectTest, SortsAsAsked) {
    EXPECT_EQ(Seen(effects.Show(1, {}, window, -1, -9999))->Get<Canvas>(), nullptr) << "as its template says";
    templates["Effect/UI/fx1"] = [](SceneObject& root) {
        Box(root, "plain");
        SceneObject::Make("inner", &root)->Add<Canvas>()->order = 2;
    };
    const int uid = effects.Show(1, {}, window, -1, 5);
    const auto order = [&](const char* path) {
        return (*path ? Seen(uid)->Find(path) : Seen(uid))->Get<Canvas>()->order;
    };
    EXPECT_EQ(order(""), 5);
    EXPECT_EQ(order("inner"), 7);
    EXPECT_EQ(Seen(uid)->Get<Canvas>()->sortingLayer, "Top");
    effects.Get(uid)->SetOrder("Top", 5);
    EXPECT_EQ(order(""), 5);
    EXPECT_EQ(order("inner"), 12) << "canvases of the template add up";
}

TEST_F(EffectTest, FliesAndSpansLines) {
    const int fly = effects.Show(2, {}, {}, window->Position() + Vec3(3, 0, 0), 0.5f, window, -1, -1);
    EXPECT_FLOAT_EQ(Seen(fly)->Euler().z, 270) << "its upper side goes ahead";
    const int away = effects.Show(2, {}, {}, window->Position() + Vec3(3, 0, 4), 0.5f, window, -1, -1);
    EXPECT_LT(Distance(Seen(away)->Up(), Vec3(0.6f, 0, 0.8f)), 1e-3f) << "also into the picture";
    Wait(0.45f);
    EXPECT_GT(Seen(fly)->Position().x, 2);
    Wait(0.1f);
    EXPECT_EQ(effects.Get(fly), nullptr);
    EXPECT_EQ(effects.Get(away), nullptr);

    const int line = effects.Show(3, {}, {}, window->Position() + Vec3(0, 4, 0), 0, window, -1, -1);
    EXPECT_NEAR(Seen(line)->LocalScale().y, 512 / 256.f, 1e-3) << "4 of the screen's 10 units are 512 of 1280";
    EXPECT_EQ(Seen(line)->Position(), window->Position());
    EXPECT_EQ(effects.Show(3), 0) << "a line has to start somewhere";
    EXPECT_TRUE(log.Has("特效[3]缺少起点"));
}

TEST_F(EffectTest, EndsWellWhateverHappensWhileItLoads) {
    late = true;
    const int closed = effects.Show(4), moved = effects.Show(1, window);
    effects.Close(closed);
    effects.Get(moved)->SetWorldPosition({1, 2, 0});
    effects.Get(moved)->SetActive(false);
    Answer();
    Frames(1);
    EXPECT_EQ(Scenes::Find("fx4"), nullptr) << "the late copy is destroyed";
    EXPECT_EQ(Seen(moved)->Position(), Vec3(1, 2, 0));
    EXPECT_FALSE(Seen(moved)->Active());

    SceneObject* button = SceneObject::Make("button", window);
    const int orphan = effects.Show(3, button);
    DestroyNow(button);
    const int alone = effects.Show(1, button = SceneObject::Make("button", window));
    DestroyNow(button);
    Answer();
    Frames(1);
    EXPECT_TRUE(Seen(orphan)) << "a line only starts there";
    EXPECT_EQ(effects.Get(alone), nullptr);
    EXPECT_EQ(Scenes::Find("fx1"), nullptr) << "no copy stays behind outside its window";

    late = false;
    const int lost = effects.Show(5);
    EXPECT_EQ(effects.Get(lost), nullptr);
    EXPECT_TRUE(log.Has("特效加载失败:Effect/UI/fx5"));
    EXPECT_EQ(effects.Show(77), 0);
    EXPECT_TRUE(log.Has("未找到ID[77]为的特效"));
}

TEST_F(EffectTest, ClosesAll) {
    for (int i = 0; i < 3; ++i) effects.Show(4);
    EXPECT_EQ(Scenes::Find("__WorldEffectRoot")->ChildCount(), 3);
    int completed = 0;
    auto* own = effects.CreateEffect<UIEffect>(1, window);
    own->onComplete = [&](BaseEffect*) { ++completed; };
    EXPECT_EQ(effects.CreateEffect<FlyEffect>(1, window), nullptr) << "the row's type makes another class";
    effects.CloseAll();
    Frames(1);
    EXPECT_EQ(Scenes::Find("__WorldEffectRoot")->ChildCount(), 0);
    Wait(1.1f);
    EXPECT_EQ(completed, 1);
}

}  // namespace
