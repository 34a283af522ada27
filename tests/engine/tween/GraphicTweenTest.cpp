#include "engine/canvas/Groups.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Scenes.h"
#include "engine/tween/Tween.h"

namespace {

struct GraphicTweenTest : testing::Test {
    ~GraphicTweenTest() override {
        Tween::Clear();
        Scenes::Clear();
        FreeDestroyedObjects();
    }
    static void Frames(int count) {
        for (int i = 0; i < count; ++i) Clock::I().Advance(0.25f), Tween::StepAll();
    }
};

TEST_F(GraphicTweenTest, PicturesAndGroups) {
    SceneObject* object = SceneObject::Make("object");
    auto* image = object->Add<Image>();
    FadeTo(object, 0, 1).SetEase(Ease::Linear);
    FillTo(object, 0.5f, 1).SetEase(Ease::Linear);
    Frames(2);
    EXPECT_NEAR(image->color.a, 0.5f, 1e-4);
    EXPECT_NEAR(image->amount, 0.75f, 1e-4);
    Tween::StopAll(object);
    EXPECT_EQ(Tween::RunningCount(), 0u) << "those of its components are the object's, too";
    ColorTo(object, {1, 0, 0, 1}, 1).SetEase(Ease::Linear);
    auto* group = object->Add<AlphaGroup>();
    FadeTo(object, 0, 1).SetEase(Ease::Linear);
    Frames(2);
    EXPECT_NEAR(image->color.g, 0.5f, 1e-4);
    EXPECT_NEAR(image->color.a, 0.75f, 1e-4);
    EXPECT_NEAR(group->alpha, 0.5f, 1e-4) << "a group fades as a whole";
    DestroyNow(image);
    Frames(2);
    EXPECT_EQ(group->alpha, 0);

    LogCapture log;
    bool completed = false;
    FillTo(SceneObject::Make("empty"), 1, 0.5f).OnComplete([&] { completed = true; });
    Frames(2);
    EXPECT_TRUE(log.Has("no Image on empty"));
    EXPECT_TRUE(completed) << "whoever waits for it goes on";
}

TEST_F(GraphicTweenTest, TypesLetterByLetter) {
    SceneObject* object = SceneObject::Make("object");
    auto* text = object->Add<Text>();
    TypeText(object, "a<b>水é</b>!", 1);
    std::string seen;
    for (int i = 0; i < 4; ++i) Frames(1), seen += text->text + " ";
    EXPECT_EQ(seen, "a a<b>水 a<b>水é a<b>水é</b>! ");
}

}  // namespace
