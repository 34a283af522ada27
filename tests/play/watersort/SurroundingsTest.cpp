// What surrounds the boards: guides, demonstrations, praise, offers.
#include "framework/core/settings/SDKExtension.h"
#include "framework/data/lang/LangModule.h"
#include "framework/ui/UIModule.h"
#include "games/watersort/chapters/ChapterData.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/guides/ForceGuideCtrl.h"
#include "games/watersort/screens/home/HomeMenuUICtrl.h"
#include "games/watersort/speed/ThreeRatioUIControl.h"
#include "games/watersort/toolkit/UI_Name.h"
#include "games/watersort/toolkit/WindowsByName.h"
#include "sdk/host/HostPhone.h"
#include "tests/play/watersort/Player.h"

using namespace DrombPuzzle;
using GameFramework::UIModule;

namespace {

bool IsOpen(const char* window) {
    GameFramework::BaseUI* found = UIModule::I().GetUI(window);
    return found && found->isInstance;
}

/// Each popup of its own, on three screens and in two languages; to be looked at.
TEST(WaterSortSurroundings, PopupsFitTheirScreens) {
    using GameFramework::LangModule, GameFramework::ELangType;
    for (const auto& [size, name, language] : {std::tuple(Vec2(360, 640), "360-en", ELangType::EN),
                                               {Vec2(720, 1280), "720-en", ELangType::EN},
                                               {Vec2(1080, 2400), "tall-zh", ELangType::ZH_CN}}) {
        Player app(size);
        ASSERT_TRUE(app.WaitFor("btn_setting"));
        LangModule::LangTypeStatic = language;
        ASSERT_TRUE(OpenHome(app)) << app.Errors();
        LangModule::I().SetLangType(language);
        app.Wait(2);
        ChapterData picture(3);
        picture.acticityNameKey = "World_N_01";
        picture.drombpuzzleNameKey = "World_S_01";
        picture.getTimeDateTime = GameFramework::DateTime::Of(2027, 1, 20);
        for (const char* window : {"FirstPassLevelUI", "QuickPassPopUI", "ThreeRatioPopUI", "ItemUseGuideUI",
                                   "UnlockUI", "EnterH5UnlockPopUI", "PlaxpuzzleShowUI"}) {
            const bool isPicture = std::string_view(window) == "PlaxpuzzleShowUI";
            HomeMenuUICtrl::Instance().OpenFromHome(window, isPicture ? Args::Of(&picture) : Args::Of(0, 5));
            ASSERT_TRUE(app.WaitUntil([&] { return IsOpen(window); })) << window;
            app.Wait(2.2f);
            EXPECT_TRUE(app.Shot(std::string(window) + "-" + name));
            UIModule::I().CloseForName(window);
            app.Wait(0.5f);
        }
        LangModule::ResetStatics();
        EXPECT_EQ(app.Errors(), "");
    }
}

/// The phone's back key leads back, and asks whether to leave the app only where nothing lies on top.
TEST(WaterSortSurroundings, TheBackKeyClosesWhatLiesOnTop) {
    Player app;
    ASSERT_TRUE(OpenHome(app)) << app.Errors();
    for (const char* window :
         {"SettingUI", "HeadSkinUI", "CollectDiamondUI", "UnlockUI", "FirstPassLevelUI", "ContinueGameUI"}) {
        ASSERT_TRUE(OpenWindow(window, Args::Of(0, 5)) && app.WaitUntil([&] { return IsOpen(window); })) << window;
        app.Wait(1);
        app.PressBack();
        EXPECT_TRUE(app.WaitUntil([&] { return !IsOpen(window); }, 2)) << window;
        EXPECT_FALSE(app.Find("Toast")) << window;
    }
    ASSERT_TRUE(app.StartLevel() && app.Solve() && (app.Wait(1), true));
    app.PressBack();
    ASSERT_TRUE(app.WaitFor("HomeMenuUI/btnStart", 3)) << "the result";
    app.Wait(1);
    app.PressBack();
    EXPECT_TRUE(app.WaitFor("Toast", 1));
    EXPECT_EQ(app.Errors(), "");
}

/// The first flawless level is praised once, at home.
TEST(WaterSortSurroundings, TheFirstFlawlessLevelIsPraised) {
    Player app;
    ASSERT_TRUE(OpenHome(app)) << app.Errors();
    app.Levels().SetCurLevelIndex(4);
    app.Levels().SetCurMaxLevelIndex(4);
    for (int time = 0; time < 2; ++time) {
        HomeMenuUICtrl::Instance().curSelectLevelIndex = app.Levels().CurMaxLevelIndex();
        ASSERT_TRUE(app.StartLevel() && app.Solve() && app.TakeCoins()) << app.Errors();
        const bool praised = app.WaitUntil([] { return IsOpen("FirstPassLevelUI"); }, 6);
        EXPECT_EQ(praised, time == 0);
        if (!praised) continue;
        for (int tap = 0; tap < 3; ++tap) {  // meant for what was seen before
            app.TapAt({360, 1100});
            app.Wait(0.1f);
        }
        app.Wait(0.5f);
        EXPECT_TRUE(IsOpen("FirstPassLevelUI")) << "nobody has read it yet";
        app.TapAt({360, 1100});
        EXPECT_TRUE(app.WaitUntil([] { return !IsOpen("FirstPassLevelUI"); }, 3));
    }
    EXPECT_EQ(app.Errors(), "");
}

TEST(WaterSortSurroundings, ConsentIsWithdrawnInTheSettingsWhereThePhoneCanDoIt) {
    Player app;
    ASSERT_TRUE(OpenHome(app)) << app.Errors();
    ProcessControl::I().channelInfo = {3, 0};
    ProcessControl::I().isUseApplicationGame = true;
    for (const bool can : {false, true}) {
        ZephSDK::HostPhone::I().Answer("showPrivacyRecallStatic", [=](const auto&) { return Value(can); });
        GameFramework::SDKExtension::IsOpen(GameFramework::SDKOpenFunction::PrivacyRecall, true);
        ASSERT_TRUE(OpenWindow("SettingUI", Args::Of(UI_Name::HomeMenuUI)) && app.WaitFor("SettingUI"));
        for (const char* button : {"btnRevoPrivacy", "btnSetPrivacy"})
            EXPECT_EQ(app.Find("SettingUI")->FindDeep(button)->ActiveSelf(), can) << button;
        GameFramework::UIModule::I().CloseForName("SettingUI");
        app.Wait(0.2f);
    }
}

/// Only the place that a forced guide points at takes taps.
TEST(WaterSortSurroundings, AForcedGuideLetsOnlyItsTargetBeTapped) {
    Player app;
    ASSERT_TRUE(OpenHome(app)) << app.Errors();
    app.Wait(3);
    ASSERT_TRUE(ForceGuideCtrl::PointAt(*app.Find("btnSkin"), "Here are the skins!"));
    ASSERT_TRUE(app.WaitFor("texContent"));
    ASSERT_TRUE(ForceGuideCtrl::PointAt(*app.Find("btnSetting")));
    EXPECT_FALSE(app.Find("texContent")) << "they told of another place";
    ASSERT_TRUE(ForceGuideCtrl::PointAt(*app.Find("btnSetting"), "Here are the settings!"));
    app.Wait(0.8f);
    EXPECT_TRUE(app.Shot("force-guide"));
    EXPECT_FALSE(app.PointOf(*app.Find("btnStart")));
    app.TapAt({360, 1100});
    app.Wait(0.5f);
    EXPECT_TRUE(IsOpen("ForceGuideUI"));
    const SceneObject* area = app.Find("Finger");
    ASSERT_TRUE(app.PointOf(*area));
    app.TapAt(*app.PointOf(*area));
    EXPECT_TRUE(app.WaitUntil([] { return IsOpen("SettingUI") && !IsOpen("ForceGuideUI"); }, 3));
    EXPECT_EQ(app.Errors(), "");
}

/// Faster pours for a video: for a while, also while the app is away, and no longer.
TEST(WaterSortSurroundings, FasterPoursForAVideo) {
    Player app;
    ASSERT_TRUE(OpenHome(app)) << app.Errors();
    CurProcessData& switches = ProcessControl::I().curProcessData;
    switches.isOpenThreeRatioCtrl = switches.isOpenThreeRatioInMainFun = true;
    ProcessControl::I().curDyProcessConfig.cupBaseSpRatio = 200;  // all pours
    ThreeRatioUIControl& speed = ThreeRatioUIControl::I();
    speed.OnInit();
    EXPECT_FALSE(speed.isUnlock());
    speed.OpenThreeRatio(2);  // by the slider in the settings, which needs no offer
    app.Levels().StopQuickPass();
    EXPECT_EQ(app.Cups().cupCurOperateSpRatio, 2 * app.Cups().cupInitOperateSpRatio) << "it ends with every level";
    speed.StopThreeRatio();
    app.Levels().SetCurLevelIndex(16);
    speed.OnNewLevel();
    EXPECT_TRUE(speed.isUnlock());
    HomeMenuUICtrl::Instance().curSelectLevelIndex = 16;
    ASSERT_TRUE(app.StartLevel()) << app.Errors();
    app.NextVideo("watched");
    ASSERT_TRUE(app.TapWhenReady("btnThreeRatio"));
    app.Wait(2);
    for (int i = 0; i < 8; ++i) app.Shot("demonstration-" + std::to_string(i)), app.Wait(0.15f);
    ASSERT_TRUE(app.TapWhenReady("btnOpenThreeRatio"));
    ASSERT_TRUE(app.WaitUntil([&] { return speed.CurTimeCount() > 0 && !IsOpen("ThreeRatioPopUI"); }, 10));
    EXPECT_EQ(app.Cups().cupCurOperateSpRatio, 3 * app.Cups().cupInitOperateSpRatio);
    app.Wait(2);
    EXPECT_TRUE(app.Shot("fast-pours"));
    EXPECT_LT(speed.CurTimeCount(), 300);
    speed.AddTimeCount(2);
    app.Wait(3);
    EXPECT_EQ(speed.CurTimeCount(), 0);
    EXPECT_EQ(app.Cups().cupCurOperateSpRatio, app.Cups().cupInitOperateSpRatio);
    EXPECT_EQ(speed.CurRatio(), 1) << "settings and the next start would count the usual speed twice";
    speed.OpenThreeRatio(2);  // by the slider in the settings
    app.Levels().StopQuickPass();
    EXPECT_EQ(speed.CurRatio(), 2) << "what the player has chosen";
    EXPECT_EQ(app.Errors(), "");
}

}  // namespace
