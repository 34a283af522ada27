#include "engine/device/Device.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/Sound.h"
#include "framework/components/AntiAddiction.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/data/lang/LangModule.h"
#include "sdk/host/HostPhone.h"
#include "sdk/host/HostScreen.h"
#include "sdk/managers/AppInfoManager.h"
#include "tests/play/PlayDriver.h"

using namespace GameFramework;

namespace {

/// The menu as the first thing a player sees, on a small, an ordinary and a tall screen.
TEST(Menu, FitsItsScreens) {
    for (const auto& [size, name] : {std::pair(Vec2(360, 640), "menu-360"), std::pair(Vec2(720, 1280), "menu-720"),
                                     std::pair(Vec2(1080, 2400), "menu-tall")}) {
        PlayDriver app(size);
        ASSERT_TRUE(app.Started());
        ASSERT_TRUE(app.WaitFor("MoreGame")) << app.Errors();
        EXPECT_EQ(Scenes::ActiveName(), "SampleScene");
        app.Wait(1);
        EXPECT_TRUE(app.Shot(name));
        for (const char* game : {"WaterSort", "Parking", "ColourParking", "DrawLine", "Packing", "btn_setting"})
            EXPECT_TRUE(app.PointOf(*app.Find(game))) << game << " on " << name;
        EXPECT_EQ(app.Errors(), "");
    }
}

TEST(Menu, RestsUntilSomebodyTouchesIt) {
    AntiAddiction::IsShowAntiAddiction = false;  // as in a fresh process
    PlayDriver app;
    ASSERT_TRUE(app.WaitFor("MoreGame"));
    app.Wait(3);
    const int64_t before = Renderer::FramesShown();
    app.Wait(5);
    EXPECT_EQ(Renderer::FramesShown(), before) << "no frame is drawn while nothing moves";
    ASSERT_TRUE(app.Tap("btn_setting"));
    app.Wait(0.5f);
    EXPECT_GT(Renderer::FramesShown(), before);
}

TEST(Menu, SpeaksChinese) {
    PlayDriver app;
    ASSERT_TRUE(app.WaitFor("btn_setting"));
    LangModule::LangTypeStatic = ELangType::ZH_CN;
    Scenes::Load("SampleScene");
    app.Wait(4);
    EXPECT_TRUE(app.Shot("menu-chinese"));
    EXPECT_EQ(app.TextOf("Parking/Title"), "挪车出库");
    ASSERT_TRUE(app.Tap("btn_setting"));
    app.Wait(0.5f);
    EXPECT_TRUE(app.Shot("settings-chinese"));
    EXPECT_EQ(app.TextOf("Head"), "设  置");
    EXPECT_EQ(app.Errors(), "");
    LangModule::ResetStatics();
}

TEST(Menu, EachChannelHasItsOwn) {
    for (const Vec2 screen : {Vec2(720, 1280), Vec2(540, 1200)}) {
        PlayDriver app(screen);
        ASSERT_TRUE(app.WaitFor("btn_setting"));
        for (const int channel : {-1, 1, 2, 0}) {
            ZephSDK::AppInfoManager::Instance().SetAppChannelId(channel);
            Scenes::Load("SampleScene");
            app.Wait(4);
            EXPECT_TRUE(app.Shot(Format("menu-channel{0}-{1}", channel, screen.x)));
            EXPECT_EQ(app.Find("Parking") != nullptr, channel != -1) << "the first one had a single game";
            EXPECT_TRUE(app.Find("WaterSort"));
        }
        EXPECT_EQ(app.Errors(), "");
    }
}

/// Also inside a game, where the project's settings decide which languages there are.
TEST(Menu, ItsGamesSpeakThePhonesLanguage) {
    PlayDriver app({360, 640});
    for (const auto& [locale, title] : {std::pair(0, "Settings"), std::pair(1, "设置"), std::pair(2, "設定")}) {
        ZephSDK::HostPhone::I().Answer("getLocaleLanguageCode", [=](const auto&) { return Value(locale); });
        ASSERT_TRUE(app.KillAndRestart() && app.TapWhenReady("Packing") && app.TapWhenReady("btnSetting", 40));
        ASSERT_TRUE(app.WaitFor("SettingUI"));
        EXPECT_EQ(app.TextOf("SettingUI"), title);
    }
}

/// The corner buttons of the games' first screens can be seen and reached on a phone with a notch and a gesture bar.
TEST(Menu, ItsGamesKeepClearOfTheNotch) {
    constexpr Vec2 screen(540, 1200);
    constexpr Rect safe{0, 40, 540, 1090};
    for (const auto& [game, button] : {std::pair("WaterSort", "btnSetting"), std::pair("Parking", "btn_home"),
                                       std::pair("ColourParking", "btnSetting"), std::pair("DrawLine", "btnSetting"),
                                       std::pair("Packing", "btnSetting")}) {
        PlayDriver app(screen);
        ASSERT_TRUE(app.Started());
        Device::SetScreen(screen, safe);
        ASSERT_TRUE(app.TapWhenReady(game));
        std::optional<Vec2> point;
        EXPECT_TRUE(app.WaitUntil(
            [&] {
                const SceneObject* found = app.Find(button);
                return found && (point = app.PointOf(*found));
            },
            40))
            << game;
        if (point) EXPECT_LT(point->y + 20, safe.Top()) << game;
    }
}

/// Pages that only a phone has are told of in their place.
TEST(Menu, ItsLinksAnswer) {
    PlayDriver app;
    ZephSDK::HostScreen::on = true;
    ASSERT_TRUE(app.TapWhenReady("btn_setting"));
    for (const char* link : {"btn_share", "btn_feeback", "btn_PrivacyPolicy", "btn_UserProtocol"}) {
        ASSERT_TRUE(app.TapWhenReady(link)) << link;
        EXPECT_TRUE(app.WaitFor("Toast", 1)) << link;
        EXPECT_TRUE(app.WaitUntil([&] { return !app.Find("Toast"); }, 5));
    }
    app.PressBack();
    app.Wait(0.5f);
    EXPECT_FALSE(app.Find("GameSettingUI"));
    EXPECT_FALSE(app.Find("Toast")) << "he didn't want to leave the app";
    EXPECT_FALSE(app.Find("OnceTip")) << "the user agreement was opened";
    app.PressBack();
    EXPECT_TRUE(app.WaitFor("Toast", 1));
    ZephSDK::HostScreen::on = false;
}

TEST(Menu, OneGameAlone) {
    PlayDriver app;
    ZephSDK::HostPhone::I().Answer("showMoreGameStatic", [](const auto&) { return Value(false); });
    ASSERT_TRUE(app.WaitFor("SingleGame")) << app.Errors();
    app.Wait(1);
    EXPECT_TRUE(app.Shot("menu-single"));
    EXPECT_FALSE(app.Find("MoreGame"));
    const Ref<SoundSource> click = app.Find("WaterSort")->Get<SoundSource>();
    ASSERT_TRUE(app.Tap("WaterSort"));
    EXPECT_TRUE(click && click->Playing());
    EXPECT_TRUE(app.WaitUntil([] { return Scenes::ActiveName() == "MineGameMain"; }, 10));
    EXPECT_EQ(app.Errors(), "");
}

TEST(Menu, SettingsAreKept) {
    PlayDriver app;
    ASSERT_TRUE(app.WaitFor("btn_setting"));
    app.Wait(1);
    ASSERT_TRUE(app.Tap("btn_setting"));
    app.Wait(0.5f);
    EXPECT_FALSE(app.Find("btn_setting")) << "hidden below the panel";
    EXPECT_TRUE(app.Shot("settings"));
    EXPECT_EQ(app.TextOf("Head"), "Settings");

    EXPECT_EQ(GlobalData::MusicGameVolume, 1.f);
    ASSERT_TRUE(app.Tap("btn_music"));
    ASSERT_TRUE(app.Tap("btn_vibration"));
    app.Wait(0.5f);
    EXPECT_EQ(GlobalData::MusicGameVolume, 0.f);
    EXPECT_EQ(GlobalData::Vibration, 1);
    EXPECT_FALSE(app.Find("music_handle_on"));
    EXPECT_TRUE(app.Find("vibration_handle_on"));
    EXPECT_TRUE(app.Shot("settings-changed"));
    ASSERT_TRUE(app.Tap("btn_music"));
    ASSERT_TRUE(app.Tap("btn_music"));
    app.Wait(0.5f);
    EXPECT_EQ(GlobalData::MusicGameVolume, 0.f) << "two quick taps";
    EXPECT_FALSE(app.Find("music_handle_on"));

    EXPECT_TRUE(app.Find("AgreementTip")) << "what the mark on the gear is about";
    ASSERT_TRUE(app.Tap("btn_UserProtocol"));
    EXPECT_FALSE(app.Find("AgreementTip"));
    EXPECT_EQ(GlobalData::ClickUserProtocol, 1);
    ASSERT_TRUE(app.Tap("btn_close"));
    app.Wait(0.2f);
    EXPECT_TRUE(app.Find("btn_setting"));
    EXPECT_FALSE(app.Find("OnceTip")) << "the user agreement was opened";
    Scenes::Load("SampleScene");
    app.Wait(1);
    EXPECT_TRUE(app.Find("btn_setting"));
    EXPECT_TRUE(app.Find("Music")->Get<SoundSource>()->Playing()) << "the tune left with the old menu, and comes again";
    EXPECT_FALSE(app.Find("OnceTip"));
    EXPECT_EQ(app.Errors(), "");
    ASSERT_TRUE(app.KillAndRestart() && app.WaitFor("btn_setting"));
    EXPECT_EQ(GlobalData::MusicGameVolume, 0.f);
    EXPECT_EQ(GlobalData::ClickUserProtocol, 1);
}

}  // namespace
