#include "engine/canvas/Canvas.h"
#include "engine/device/Device.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Scenes.h"
#include "framework/components/AntiAddiction.h"
#include "framework/components/CanvasAdaptive.h"
#include "framework/components/ReleaseVerSwitch.h"
#include "framework/components/ScreenFitCamera.h"
#include "framework/components/UILangText.h"
#include "framework/components/UIPolygonImage.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/AppHooks.h"

using namespace GameFramework;

namespace {

class ComponentsTest : public testing::Test {
protected:
    ComponentsTest() { Clear(); }
    ~ComponentsTest() override {
        Clear();
        Device::SetScreen(screen, {});
        appHooks = saved;
    }
    void Clear() {
        GameFrameEntry::ResetStatics();
        Scenes::Clear();
        AppSetting::ResetStatics();
        AntiAddiction::IsShowAntiAddiction = AntiAddiction::IsCloseAntiAddiction = false;
        FreeDestroyedObjects();
    }
    const Vec2 screen = Device::ScreenSize();
    const AppHooks saved = appHooks;
};

}  // namespace

TEST_F(ComponentsTest, TheSideThatGovernsTheLayout) {
    struct Case {
        const char* shows;
        Vec2 design, screen;
        float match;
    };
    for (const Case& c : {Case{"same ratio: the width", {720, 1280}, {1080, 1920}, 0},
                          Case{"tablet: the height", {720, 1280}, {1536, 2048}, 1},
                          Case{"tall phone: the width", {720, 1280}, {1080, 2340}, 0},
                          Case{"landscape: always the width", {1280, 720}, {2400, 1080}, 0}}) {
        Device::SetScreen(c.screen, {});
        auto* canvas = SceneObject::Make("canvas")->Add<Canvas>();
        canvas->reference = c.design;
        canvas->Owner()->Add<CanvasAdaptive>();
        EXPECT_EQ(canvas->match, c.match) << c.shows;
        EXPECT_EQ(AppSetting::IsPortrait, c.design.x < c.design.y);
        Device::SetScreen({1000, 1000}, {});
        canvas->Owner()->Get<CanvasAdaptive>()->OnUpdate();
        EXPECT_EQ(canvas->match, AppSetting::IsPortrait ? 1 : 0) << "follows the screen";
    }
}

TEST_F(ComponentsTest, ANarrowScreenSeesTheWholeWidth) {
    Device::SetScreen({900, 1950}, {});
    for (const auto& [before, after] : {std::pair{6.4f, 7.8f}, {9.f, 9.f}}) {
        auto* camera = SceneObject::Make("camera")->Add<Camera>();
        camera->orthographicSize = before;
        camera->Owner()->Add<ScreenFitCamera>()->OnFirstFrame();
        EXPECT_NEAR(camera->orthographicSize, after, 0.01f);
    }
}

TEST_F(ComponentsTest, ToolsOfTestersAreGoneInAReleasedApp) {
    for (const bool debug : {true, false}) {
        appHooks.isDebugVersion = [debug] { return debug; };
        auto* tool = SceneObject::Make("tool")->Add<ReleaseVerSwitch>();
        tool->OnFirstFrame();
        EXPECT_EQ(tool->Owner()->ActiveSelf(), debug);
    }
}

TEST_F(ComponentsTest, APolygonIsHitInsideOnly) {
    auto* image = SceneObject::Make("image")->Add<UIPolygonImage>();
    EXPECT_FALSE(image->HitAt({0, 0})) << "no corners";
    image->polygon = {{0, 0}, {10, 0}, {10, 10}, {5, 5}, {0, 10}};
    for (const Vec2 inside : {Vec2(5, 1), Vec2(1, 8), Vec2(9, 8)}) EXPECT_TRUE(image->HitAt(inside));
    for (const Vec2 outside : {Vec2(5, 8), Vec2(-1, 5), Vec2(11, 5), Vec2(5, -1)}) EXPECT_FALSE(image->HitAt(outside));
}

TEST_F(ComponentsTest, TextsFollowTheirKey) {
    LangData row;
    row.zh_cn = "甲\\n乙", row.en = "A";
    auto& lang = LangModule::I();
    GameFrameEntry::Initialize(&lang, {});
    lang.SetLangData({{"k", row}});
    auto* text = SceneObject::Make("text")->Add<Text>();
    auto* key = text->Owner()->Add<UILangText>();
    key->SetKey("k");
    EXPECT_EQ(text->text, "甲\n乙");
    text->SetText("x");
    key->SetKey("k");
    EXPECT_EQ(text->text, "x") << "the same key changes nothing";
    key->Refresh();
    EXPECT_EQ(key->Value(), "甲\n乙");
    EXPECT_EQ(lang.Get("k", ELangType::KO), "A") << "nobody has written it in that language yet";
    key->SetKey("missing");
    EXPECT_EQ(text->text, "missing");
    text->SetText("what its window says");
    key->OnFirstFrame();
    EXPECT_EQ(text->text, "what its window says");
}

TEST_F(ComponentsTest, TheAdvisoryIsSeenOnceARun) {
    bool china = true;
    appHooks.isChinaPhone = [&] { return china; };
    SceneObject* menu = SceneObject::Make("menu");
    menu->SetSize({720, 1280});
    const auto make = [&] {
        auto* strip = SceneObject::Make("strip")->Add<AntiAddiction>();
        strip->AntiAddictionTxt = SceneObject::Make("text", strip->Owner())->Add<Text>();
        strip->InitAntiAddiction(menu, menu, false, -13);
        return strip;
    };
    AppSetting::IsBangs = true;
    AppSetting::BangsPixel = 40;
    auto* strip = make();
    EXPECT_EQ(strip->Owner()->Size().x, 800) << "over the notch, too";
    EXPECT_EQ(strip->Owner()->AnchoredPosition().y, -(1280 - 50 - 13));
    strip->ShowAntiAddiction("no colour");
    strip->OnFirstFrame();
    EXPECT_TRUE(strip->Owner()->Active()) << "shown before its first frame";
    EXPECT_EQ(strip->AntiAddictionTxt->color, Color::White());
    strip->CloseAntiAddiction();
    EXPECT_FALSE(strip->Owner()->Active());

    auto* second = make();
    LogCapture log;
    second->ShowAntiAddiction("#FFFFFF");
    EXPECT_TRUE(log.Has("已经显示过防沉迷提示了"));
    second->OnFirstFrame();
    EXPECT_FALSE(second->Owner()->Active());
}
