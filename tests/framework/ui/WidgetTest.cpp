#include "engine/assets/Assets.h"
#include "engine/draw/WorldSprite.h"
#include "framework/data/lang/GameFrameWorkLang.h"
#include "framework/data/lang/LangModule.h"
#include "framework/ui/ButtonScale.h"
#include "framework/ui/ClickIsOverUI.h"
#include "framework/ui/ConfirmTips.h"
#include "framework/ui/EventListener.h"
#include "framework/ui/ScreenFit.h"
#include "framework/ui/TextGradients.h"
#include "framework/ui/TransitionAnima.h"
#include "framework/ui/VideoBtnManager.h"
#include "tests/framework/ui/Windows.h"

namespace {

struct WidgetTest : Windows {
    std::string told;
    std::string Told() { return std::exchange(told, {}); }
    auto Say(const char* word) {
        return [this, word] { told += std::string(word) + " "; };
    }
    SceneObject* stage = [this] {
        SceneObject* made = SceneObject::Make("Stage", module->GetUINode(EUINode::UIMain));
        made->Add<Canvas>();
        made->Add<PointerReceiver>();
        return made;
    }();
};

TEST_F(WidgetTest, ButtonsAddClicksAndOtherObjectsReplaceThem) {
    MsgDispatcher::AddEventListener("GF_UIButtonClick", [&](const Args& args) {
        told += "sent:" + args[0].Get<Component*>()->Owner()->Name() + " ";
    });
    auto* button = Box(*stage, "button", {0, 200})->Add<Button>();
    UIExtension::AddClick(button, Say("one"));
    UIExtension::AddClick(button, Say("two"));
    SceneObject* picture = Box(*stage, "picture");
    UIExtension::AddClick(picture, Say("old"));
    UIExtension::AddClick(picture->Get<Image>(), Say("new"));
    Frames(1);
    Tap(button->Owner());
    EXPECT_EQ(Told(), "one sent:button two sent:button ");
    Tap(picture);
    EXPECT_EQ(Told(), "new ");
}

TEST_F(WidgetTest, DragsSwallowTheirClicks) {
    SceneObject* box = Box(*stage, "box", {}, {300, 300});
    auto* listener = DragEventListener::Get(box, 5);
    listener->onBeginDrag = Say("begin");
    listener->onEndDrag = Say("end");
    listener->onClick = Say("click");
    Frames(1);
    Touch(TouchPhase::Began, Place(box));
    Touch(TouchPhase::Moved, Place(box) + Vec2(60, 0));
    Touch(TouchPhase::Ended, Place(box) + Vec2(60, 0));
    EXPECT_EQ(Told(), "begin end ");
    Tap(box);
    EXPECT_EQ(Told(), "click ");
    Touch(TouchPhase::Began, Place(box));
    Touch(TouchPhase::Moved, Place(box) + Vec2(60, 0));
    box->SetActive(false);
    Touch(TouchPhase::Ended, Place(box) + Vec2(60, 0));
    box->SetActive(true);
    Told();
    Tap(box);
    EXPECT_EQ(Told(), "click ") << "the drag ended while the object was hidden";
    EXPECT_TRUE(DragEventListener::Get(box)->arg.IsNull());
}

TEST_F(WidgetTest, APressIsLongOrAClick) {
    SceneObject* box = Box(*stage, "box");
    auto* trigger = box->Add<LongPressOrClickEventTrigger>();
    trigger->onLongPress.Add(Say("long"));
    trigger->onClick.Add(Say("click"));
    Frames(1);
    struct Case {
        const char* shows;
        float seconds, scale;
        Vec2 leaveTo;
        const char* told;
    };
    for (const Case& c : {Case{"tap", 0.3f, 1, {}, "click "},
                          {"held", 1, 1, {}, "long "},
                          {"held for ever", 5, 1, {}, "long "},
                          {"game time stands still", 1, 0, {}, "click "},
                          {"left the object", 0.3f, 1, {300, 0}, ""}}) {
        Clock::I().timeScale = c.scale;
        Touch(TouchPhase::Began, Place(box));
        if (c.leaveTo.x > 0) Touch(TouchPhase::Moved, Place(box) + c.leaveTo);
        Wait(c.seconds);
        Touch(TouchPhase::Ended, Place(box) + c.leaveTo);
        Wait(1);
        EXPECT_EQ(Told(), c.told) << c.shows;
        Clock::I().timeScale = 1;
    }
    Touch(TouchPhase::Began, Place(box));
    box->SetActive(false);
    Touch(TouchPhase::Ended, Place(box));
    box->SetActive(true);
    Wait(1);
    EXPECT_EQ(Told(), "") << "hidden while it was pressed, and shown again";
}

TEST_F(WidgetTest, TheNewestPictureWins) {
    auto* atlas = New<Atlas>();
    const std::vector<uint8_t> pixels(40 * 30 * 4);
    Texture* texture = Texture::FromPixels(40, 30, pixels.data());
    for (const char* name : {"red", "blue"}) {
        Sprite* sprite = Sprite::FromTexture(texture);
        sprite->SetName(name);
        atlas->Add(sprite);
    }
    std::map<std::string, std::function<void(Object*)>> loads;
    assets.ask = [&](const std::string& path, std::function<void(Object*)> answer) { loads[path] = answer; };
    const Ref<Image> image = Box(*stage, "image")->Get<Image>();
    UIExtension::SetSprite(image.Get(), "red", "Slow");
    UIExtension::SetSprite(image.Get(), "blue", "Fast", true);
    loads["UIAtlas/Fast.spriteatlas"](atlas);
    loads["UIAtlas/Slow.spriteatlas"](atlas);
    EXPECT_EQ(image->sprite->Name(), "blue");
    EXPECT_EQ(image->Owner()->Size(), Vec2(40, 30));

    LogCapture log;
    UIExtension::SetSprite(image.Get(), "red", "Lost");
    loads["UIAtlas/Lost.spriteatlas"](nullptr);
    EXPECT_EQ(image->sprite->Name(), "blue") << "a failed load keeps the picture";
    EXPECT_TRUE(log.Has("图集[Lost]加载失败"));
    UIExtension::SetSprite(image.Get(), "green", "Fast");
    loads["UIAtlas/Fast.spriteatlas"](atlas);
    EXPECT_FALSE(image->sprite) << "a name that the atlas lacks clears it";
    auto* sign = SceneObject::Make("sign in the world")->Add<WorldSprite>();
    UIExtension::SetSpriteImage(sign, "red", "Fast");
    loads["UIAtlas/Fast.spriteatlas"](atlas);
    EXPECT_EQ(sign->sprite->Name(), "red");
    UIExtension::SetSprite(image.Get(), "red", "Fast");
    DestroyNow(image->Owner());
    loads["UIAtlas/Fast.spriteatlas"](atlas);
    for (Sprite* sprite : atlas->All()) DestroyNow(sprite);
    DestroyNow(atlas);
    DestroyNow(texture);
}

TEST_F(WidgetTest, TheCoverFadesAndOnlyTheNewestFadeCounts) {
    auto& cover = TransitionAnima::I();
    const auto* image = cover.Owner()->GetBelow<Image>(true);
    cover.Hide(Say("covered"));
    Clock::I().timeScale = 0;  // fades go on while the game stands still
    Wait(0.25f);
    EXPECT_EQ(Told(), "");
    EXPECT_TRUE(ClickIsOverUI::IsPointerOverUIObject({10, 10})) << "it takes all taps";
    Wait(0.3f);
    EXPECT_EQ(Told(), "covered ");
    EXPECT_FLOAT_EQ(image->color.a, 1);
    cover.Hide(Say("at once"));
    EXPECT_EQ(Told(), "at once ");

    cover.Show(Say("shown"));
    cover.Hide(Say("covered"));
    Wait(0.6f);
    EXPECT_EQ(Told(), "shown covered ");
    EXPECT_TRUE(image->Enabled()) << "a reveal that was overtaken leaves the cover alone";
    EXPECT_FLOAT_EQ(image->color.a, 1);
    cover.Show();
    Wait(0.6f);
    EXPECT_FALSE(image->Enabled());
    EXPECT_FALSE(ClickIsOverUI::IsPointerOverUIObject({10, 10}));
    Clock::I().timeScale = 1;
}

TEST_F(WidgetTest, HeldButtonsThatRepeatPulse) {
    auto* button = Box(*stage, "button")->Add<Button>();
    button->Owner()->Add<ButtonScale>()->IsRepeating = true;
    button->Owner()->Add<LongPressEventTrigger>();
    Frames(1);
    Touch(TouchPhase::Began, Place(button->Owner()));
    Wait(0.6f);
    EXPECT_FLOAT_EQ(button->Owner()->LocalScale().x, 1);
    float least = 1;
    for (int i = 0; i < 30; ++i) Frames(1), least = std::min(least, button->Owner()->LocalScale().x);
    EXPECT_LT(least, 0.9f);
    EXPECT_FLOAT_EQ(button->Owner()->LocalScale().x, 1);
}

TEST_F(WidgetTest, PressedButtonsShrinkUnlessAnotherHandScalesThem) {
    auto* button = Box(*stage, "button")->Add<Button>();
    button->Owner()->Add<ButtonScale>();
    button->Owner()->SetLocalScale(0);
    Frames(1);
    button->Owner()->SetLocalScale(1);  // many buttons grow when their window opens
    const SceneObject* object = button->Owner();
    Touch(TouchPhase::Began, Place(object));
    Wait(0.15f);
    EXPECT_FLOAT_EQ(object->LocalScale().x, 0.8f);
    Touch(TouchPhase::Ended, Place(object));
    Wait(0.15f);
    EXPECT_FLOAT_EQ(object->LocalScale().x, 1);

    for (const float after : {0.f, 0.05f}) {
        Touch(TouchPhase::Began, Place(object));
        Wait(after);
        button->Owner()->SetActive(false);
        Touch(TouchPhase::Ended, Place(object));
        button->Owner()->SetActive(true);
        Wait(0.15f);
        EXPECT_FLOAT_EQ(object->LocalScale().x, 1) << "hidden while it was pressed, and shown again: " << after;
    }

    button->AddClick([&] { button->Owner()->SetLocalScale(0); });
    Tap(object);
    Wait(0.3f);
    EXPECT_EQ(object->LocalScale(), Vec3()) << "a button that hid itself stays hidden";

    button->Owner()->SetLocalScale(1);
    button->SetInteractable(false);
    Touch(TouchPhase::Began, Place(object));
    Wait(0.15f);
    EXPECT_FLOAT_EQ(object->LocalScale().x, 1);
}

TEST_F(WidgetTest, FitsScreensAndNotches) {
    struct Camera3 {
        Vec2 screen;
        float size;
    };
    for (const Camera3& c :
         {Camera3{{1080, 2340}, 6.09375f}, {{1080, 1920}, 5}, {{1200, 1920}, 5}, {{750, 1334}, 5.00390625f}}) {
        Device::SetScreen(c.screen, {});
        SceneObject* object = SceneObject::Make("camera");
        object->Add<CameraAdjust>();
        auto* camera = object->Add<Camera>();
        Frames(1);
        EXPECT_FLOAT_EQ(camera->orthographicSize, c.size) << c.screen.x << " x " << c.screen.y;
    }
    struct Notch {
        Vec2 screen;
        bool portrait, moves, both;
        Vec2 min, max;
        float published;
    };
    for (const Notch& c : {Notch{{1080, 2160}, true, true, false, {0, 0}, {0, 0}, 0},
                           {{1080, 2340}, true, true, false, {0, 0}, {0, -85}, 85},
                           {{1080, 2340}, true, true, true, {0, 85}, {0, -85}, 85},
                           {{2340, 1080}, false, true, false, {85, 0}, {0, 0}, 85},
                           {{1080, 2340}, true, false, true, {0, 0}, {0, 0}, 85}}) {
        Device::SetScreen(c.screen, {});
        AppSetting::IsPortrait = c.portrait;
        SceneObject* panel = SceneObject::Make("panel", stage);
        panel->Stretch();
        auto* adapter = panel->Add<AdaptiveBangs>();
        adapter->IsNeedAdaptiveBangs = c.moves, adapter->IsDoubleEnded = c.both;
        Frames(1);
        EXPECT_EQ(panel->OffsetMin(), c.min);
        EXPECT_EQ(panel->OffsetMax(), c.max);
        EXPECT_EQ(AppSetting::BangsPixel, c.published);
        EXPECT_EQ(AppSetting::IsBangs, c.published > 0);
    }
    AppSetting::ResetStatics();
}

TEST_F(WidgetTest, GradientsColourLettersAndTexts) {
    const auto corner = [](float x, float y) {
        CanvasVertex vertex;
        vertex.position = {x, y};
        return vertex;
    };
    const CanvasMesh letter = {corner(0, 0),    corner(0, 100), corner(50, 100),
                               corner(50, 100), corner(50, 0),  corner(0, 0)};
    CanvasMesh two = letter;
    two.insert(two.end(), letter.begin(), letter.end());
    SceneObject* object = SceneObject::Make("text", stage);
    object->Add<TextVerticalGradientThreeColor>()->Modify(two);
    EXPECT_EQ(two.size(), 60u);
    const std::map<float, Color> expected = {{100, Color::White()}, {85, {1, 0, 0}}, {50, {1, 0, 0}},
                                             {30, {0, 0, 1}},       {10, {1, 0, 0}}, {0, Color::White()}};
    for (const CanvasVertex& vertex : two) {
        const auto found = expected.find(std::round(vertex.position.y));
        ASSERT_NE(found, expected.end()) << vertex.position.y;
        EXPECT_EQ(vertex.color, found->second) << vertex.position.y;
    }

    struct Case {
        float center;
        std::array<float, 3> greys;  // at the bottom, in the middle, at the top
    };
    for (const Case& c : {Case{0.5f, {0, 0.5f, 1}}, {0.25f, {0, 2 / 3.f, 1}}, {0, {0, 0, 0}}, {1, {1, 1, 1}}}) {
        CanvasMesh mesh = {corner(0, 10), corner(0, 20), corner(0, 30)};
        auto* gradient = object->Add<TextVerticalGradientTwoColor>();
        gradient->center = c.center;
        gradient->Modify(mesh);
        for (size_t i = 0; i < 3; ++i) EXPECT_NEAR(mesh[i].color.r, c.greys[i], 1e-5) << c.center;
    }
}

TEST_F(WidgetTest, VideoRowsAreReadOnceAGame) {
    LogCapture log;
    EXPECT_EQ(VideoBtnManager::GetVideoBtnData(1), nullptr);
    EXPECT_TRUE(log.Has("videoBtn:配置文件AB资源为null"));
    OrderedMap<int, VideoBtnData> table;
    table[1].VideFlag = VideFlag::Flag2;
    VideoBtnManager::SetVideoBtnData(table);
    EXPECT_EQ(VideoBtnManager::GetVideoBtnData(1)->VideFlag, VideFlag::Flag2);
    EXPECT_EQ(VideoBtnManager::GetVideoBtnData(99), nullptr);
    EXPECT_TRUE(log.Has("未找到视频按钮数据===[99]"));
    VideoBtnManager::ClearState();
    EXPECT_EQ(VideoBtnManager::GetVideoBtnData(1), nullptr) << "not the last game's row";
}

}  // namespace
