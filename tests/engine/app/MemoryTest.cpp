#include <malloc.h>

#include "engine/app/Engine.h"
#include "engine/app/FrameLoop.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Controls.h"
#include "engine/canvas/Groups.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/Sound.h"
#include "engine/tween/Tween.h"
#include "tests/Allocations.h"

namespace {

struct MemoryTest : testing::Test {
    MemoryTest() {
        EngineOptions options;
        options.window = options.sound = false;
        started = StartEngine(options);
        canvas = SceneObject::Make("canvas");
        canvas->Add<Canvas>();
        canvas->Add<PointerReceiver>();
    }
    ~MemoryTest() override {
        StopEngine();
        DestroyNow(window);
        FreeDestroyedObjects();
    }
    /// 300 objects: rows with a picture, a text and a button each.
    static SceneObject* MakeWindow() {
        SceneObject* root = SceneObject::MakeTemplate("Window");
        root->Stretch();
        root->Add<AlphaGroup>();
        for (int i = 0; i < 100; ++i) {
            SceneObject* row = SceneObject::Make("row", root);
            row->SetSize({300, 40});
            row->SetAnchoredPosition({0, static_cast<float>(i * 10 - 500)});
            row->Add<Image>();
            SceneObject* title = SceneObject::Make("title", row);
            title->SetSize({200, 40});
            title->Add<Text>()->text = "Row " + std::to_string(i);
            if (i == 99) break;
            SceneObject* button = SceneObject::Make("button", row);
            button->SetSize({60, 40});
            button->Add<Image>();
            button->Add<Button>();
        }
        return root;
    }
    SceneObject* window = MakeWindow();
    SceneObject* canvas;
    bool started = false;
};

TEST_F(MemoryTest, AStillFrameAllocatesNothing) {
    ASSERT_TRUE(started);
    SceneObject* shown = window->Copy(canvas);
    Scope scope;
    Tween::Call([] {}, 1000).Under(scope);
    auto* sound = SceneObject::Make("sound")->Add<SoundSource>();
    sound->clip = SoundClip::FromSamples(std::vector<int16_t>(44100));
    sound->loop = true;
    sound->Play();
    for (int i = 0; i < 5; ++i) FrameLoop::Step();
    const size_t before = allocations;
    ASSERT_GT(before, 1000u) << "the counter works";
    for (int i = 0; i < 10; ++i) FrameLoop::Step();
    EXPECT_EQ(allocations - before, 0u);
    shown->Child(5)->SetAnchoredPosition({7, 7});
    FrameLoop::Step();
    EXPECT_LT(allocations - before, 50u) << "and little where one thing moved";
    DestroyNow(sound->clip);
}

TEST_F(MemoryTest, OpeningAndClosingAWindowLeavesMemoryWhereItWas) {
    const auto openAndClose = [&](int times) {
        for (int i = 0; i < times; ++i) {
            SceneObject* opened = window->Copy(canvas);
            ScaleTo(opened, 1, 0.01f).SetFrom();
            FrameLoop::Step();
            Destroy(opened);
            FrameLoop::Step();
        }
    };
    openAndClose(20);
    const size_t before = mallinfo2().uordblks;
    openAndClose(200);
    EXPECT_LT(mallinfo2().uordblks, before + 20'000) << "bytes in use";
}

}  // namespace
