// The home screen of the water-sort game: its path of levels, and the ways into a level and back.
#include "engine/canvas/Image.h"
#include "engine/canvas/Particles.h"
#include "engine/device/Device.h"
#include "engine/scene/Scenes.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/data/lang/LangModule.h"
#include "framework/ui/UIModule.h"
#include "games/watersort/path/NormalLevelControl.h"
#include "games/watersort/runs/ActivityLevelFactory.h"
#include "games/watersort/screens/home/HomeLevelItemCtrl.h"
#include "games/watersort/screens/home/HomeMenuUI.h"
#include "games/watersort/screens/home/HomeMenuUICtrl.h"
#include "games/watersort/screens/results/GameSettleUICtrl.h"
#include "games/watersort/toolkit/WindowsByName.h"
#include "tests/play/watersort/Player.h"

using namespace DrombPuzzle;

namespace {

/// Into a level and home again, with other progress.
bool ComeHome(Player& app, int level, bool isPassed) {
    if (!app.StartLevel()) return false;
    app.Levels().SetCurLevelIndex(level);
    app.Levels().SetCurMaxLevelIndex(isPassed ? level - 1 : level);
    NormalLevelControl::I().ExitModel(true, isPassed);
    return app.WaitFor("objCup", 120);
}

TEST(WaterSortHome, FitsItsScreens) {
    for (const auto& [size, name] :
         {std::pair(Vec2(360, 640), "home-360"), std::pair(Vec2(720, 1280), "home-720"),
          std::pair(Vec2(768, 1024), "home-tablet"), std::pair(Vec2(1080, 2400), "home-tall")}) {
        Player app(size);
        constexpr float Notch = 90, Gestures = 50;
        const bool isTall = size.y > size.x * 2;
        if (isTall) Device::SetScreen(size, {0, Gestures, size.x, size.y - Notch - Gestures});
        ASSERT_TRUE(OpenHome(app)) << app.Errors();
        app.Wait(4);
        EXPECT_TRUE(app.Shot(name));
        EXPECT_TRUE(app.PointOf(*app.Find("btnStart")));
        EXPECT_LT(Distance(HomeMenuUICtrl::Instance().coinIconPos, app.Find("imgIcon")->Position()), 0.01f);
        if (isTall) EXPECT_LT(app.PointOf(*app.Find("btnSetting"))->y, size.y - Notch - 60) << "clear of the notch";
        ASSERT_TRUE(ComeHome(app, 27, false));
        app.Wait(1);
        EXPECT_TRUE(app.Shot(std::string(name) + "-27"));
        EXPECT_EQ(app.Errors(), "");
    }
}

TEST(WaterSortHome, LoadingScreenLeadsHome) {
    Player app;
    ASSERT_TRUE(OpenHome(app)) << app.Errors();
    GameFramework::UIModule::I().CloseAllNow();
    ASSERT_TRUE(OpenWindow("LoadingUI"));
    ASSERT_TRUE(app.WaitFor("imgProBg", 60));
    const auto lean = [&app](const char* tube) { return app.Find(tube)->LocalEuler().z; };
    app.Wait(2);
    EXPECT_TRUE(app.Shot("water-loading"));
    EXPECT_NEAR(app.Find("Tube1/Water")->Get<Image>()->amount, 0.8f, 0.05f);
    EXPECT_EQ(lean("Tube1/Tube"), 0);
    EXPECT_NEAR(lean("Tube2/Tube"), 360 - 96, 1) << "poured out";
    app.Wait(1);
    EXPECT_NE(lean("Tube1/Tube"), 0) << "it was full";
    EXPECT_EQ(lean("Tube2/Tube"), 0) << "it begins anew";
    EXPECT_TRUE(app.WaitFor("objCup", 10));
    EXPECT_FALSE(app.Find("LoadingUI"));
    EXPECT_EQ(app.Errors(), "");
}

TEST(WaterSortHome, SpeaksChinese) {
    Player app;
    ASSERT_TRUE(app.WaitFor("btn_setting"));
    GameFramework::LangModule::LangTypeStatic = GameFramework::ELangType::ZH_CN;
    ASSERT_TRUE(OpenHome(app)) << app.Errors();
    GameFramework::LangModule::I().SetLangType(GameFramework::ELangType::ZH_CN);
    ASSERT_TRUE(ComeHome(app, 30, false));
    app.Wait(0.5f);
    EXPECT_TRUE(app.Shot("home-chinese"));
    ASSERT_TRUE(app.TapWhenReady("btnSetting"));
    app.Wait(0.5f);
    EXPECT_TRUE(app.Shot("setting-chinese"));
    GameFramework::LangModule::ResetStatics();
}

TEST(WaterSortHome, WaterRisesToTheNextLevel) {
    Player app;
    ASSERT_TRUE(OpenHome(app)) << app.Errors();
    Home::I().initCoinNum = 80;
    ASSERT_TRUE(ComeHome(app, 6, true));
    EXPECT_EQ(HomeMenuUICtrl::Instance().curSelectLevelIndex, 5);
    EXPECT_EQ(app.TextOf("texCoinNum"), "80") << "the coins are on their way";
    SceneObject* entry = app.Find("objRightLayout")->Find("btnOnlineReward");
    entry->SetActive(true);
    app.Step(2);
    EXPECT_TRUE(app.PointOf(*entry)) << "it needn't wait for the water";
    for (int i = 0; i < 6; ++i) {
        app.Wait(0.22f);
        app.Shot("home-rise-" + std::to_string(i));
    }
    EXPECT_TRUE(app.WaitUntil([] { return HomeMenuUICtrl::Instance().levelUpAnimCom; }));
    EXPECT_EQ(app.Levels().CurMaxLevelIndex(), 6);
    EXPECT_EQ(HomeMenuUICtrl::Instance().curSelectLevelIndex, 6);
    EXPECT_EQ(app.TextOf("texCoinNum"), "100");
    EXPECT_EQ(app.Errors(), "");
}

/// The mark of a first try flies onto its level while the water rises. Neither is lost when an event cuts in.
TEST(WaterSortHome, FirstTryGetsItsMark) {
    for (const float cutsIn : {0.f, 0.2f, 0.6f}) {  // never, while the mark pops up, while it flies
        SCOPED_TRACE(cutsIn);
        Player app;
        ASSERT_TRUE(OpenHome(app)) << app.Errors();
        app.Levels().AddInOnceComLv(5);
        ASSERT_TRUE(ComeHome(app, 6, true));
        HomeMenuUICtrl& home = HomeMenuUICtrl::Instance();
        const SceneObject* passed = home.GetHomeLevelItemCtrlByIndex(5)->RectTrans();
        ASSERT_TRUE(app.WaitFor("objOnceEffect"));
        EXPECT_FALSE(passed->FindDeep("objOnceComEff")->Active());
        if (cutsIn > 0) {
            app.Wait(cutsIn);
            home.ShowRaceLevelPro();
        } else {
            for (int i = 0; i < 6; ++i) app.Shot("home-first-try-" + std::to_string(i)), app.Wait(0.18f);
        }
        EXPECT_TRUE(app.WaitUntil([&] { return home.levelUpAnimCom && home.onceFlgAnimIsCom; }));
        EXPECT_EQ(app.Levels().CurMaxLevelIndex(), 6);
        EXPECT_FALSE(app.Find("objOnceEffect"));
        ASSERT_TRUE(app.WaitUntil([&] { return home.GetHomeLevelItemCtrlByIndex(5) && !home.isShowLevelPro; }))
            << "back from the event";
        app.Wait(3);
        EXPECT_TRUE(home.GetHomeLevelItemCtrlByIndex(5)->RectTrans()->FindDeep("objOnceComEff")->Active());
        EXPECT_EQ(app.Errors(), "");
    }
}

/// Drawn anew: each text and picture counts its changes.
uint64_t Drawn(const Player& app) {
    uint64_t drawn = 0;
    for (const Graphic* graphic : app.Find("HomeMenuUI")->GetAllBelow<Graphic>())
        if (!dynamic_cast<const Particles*>(graphic)) drawn += graphic->Revision();
    return drawn;
}

TEST(WaterSortHome, PathFollowsTheFinger) {
    Player app;
    ASSERT_TRUE(OpenHome(app)) << app.Errors();
    ASSERT_TRUE(ComeHome(app, 30, false));
    app.Wait(3);
    const uint64_t still = Drawn(app);
    app.Wait(2);
    EXPECT_EQ(Drawn(app), still) << "a home screen at rest writes no text and no picture";

    HomeMenuUICtrl& home = HomeMenuUICtrl::Instance();
    const auto placeOf = [&](int level) {
        return home.GetHomeLevelItemCtrlByIndex(level)->RectTrans()->AnchoredPosition().y;
    };
    const float before = placeOf(30);
    app.Drag({360, 900}, {360, 700}, 0.4f);
    EXPECT_LT(placeOf(30), before - 200);
    const float left = placeOf(32);
    app.Wait(3);
    EXPECT_LT(placeOf(32), left - 500) << "it glides on";
    EXPECT_TRUE(app.Shot("home-scrolled"));

    ASSERT_TRUE(app.Tap("btnGoto"));
    app.Wait(1);
    EXPECT_NEAR(placeOf(30), before, 1);
    EXPECT_FALSE(app.Find("btnGoto"));

    SceneObject* done = home.GetHomeLevelItemCtrlByIndex(29)->RectTrans();
    ASSERT_TRUE(app.PointOf(*done));
    app.TapAt(*app.PointOf(*done));
    app.Wait(0.2f);
    EXPECT_EQ(home.curSelectLevelIndex, 29);
    EXPECT_EQ(app.TextOf("btnStart"), "Level 29") << "nobody plays an old level unawares";
    EXPECT_TRUE(app.Shot("home-selected"));
    ASSERT_TRUE(app.StartLevel());
    EXPECT_EQ(app.Levels().CurLevelIndex(), 29) << "the chosen one, not the newest";
    EXPECT_EQ(app.Errors(), "");
}

/// An event's levels carry its signs, and the path shows them and comes back.
TEST(WaterSortHome, EventsOnThePath) {
    Player app;
    ASSERT_TRUE(OpenHome(app)) << app.Errors();
    ActivityLevelFactory& events = ActivityLevelFactory::Instance();
    const auto put = [](ActivityLevel& event, int start, int end, bool runs) {
        event.isOpenAcitivityFunc = true;
        event.Data() = {start, end, runs};
    };
    put(*events.raceLevelCtrl, 0, 22, true);
    put(*events.treasureLevelCtrl, 0, 23, true);
    put(*events.giftLevelCtrl, 21, 21, false);
    events.treasureLevelCtrl->Data().curTimeCount = 1000;
    ASSERT_TRUE(ComeHome(app, 20, false));
    app.Wait(1);
    HomeMenuUICtrl& home = HomeMenuUICtrl::Instance();
    home.ShowRaceLevelPro();
    app.Wait(0.8f);
    EXPECT_TRUE(app.Shot("home-events"));
    for (const auto& [level, sign] :
         {std::pair(21, "Img_gift"), std::pair(22, "Img_EndCompete"), std::pair(23, "Img_Key")})
        for (const char* other : {"Img_gift", "Img_OpenCompete", "Img_EndCompete", "Img_box", "Img_Key"})
            EXPECT_EQ(home.GetHomeLevelItemCtrlByIndex(level)->RectTrans()->FindDeep(other)->Active(),
                      std::string_view(other) == sign)
                << level << other;
    app.Wait(2);
    EXPECT_FALSE(app.Find("btnGoto")) << "back at the player's level";

    const SceneObject* current = home.GetHomeLevelItemCtrlByIndex(20)->RectTrans();
    EXPECT_FALSE(current->FindDeep("Img_gift")->Active());
    events.giftLevelCtrl->Data().startLevelIndex = 20;
    app.Step(2);
    EXPECT_TRUE(current->FindDeep("Img_gift")->Active()) << "an event may begin while the path stands";

    events.nTreasureLevelCtrl->isOpenAcitivityFunc = events.nTreasureLevelCtrl->Data().isInActivity = true;
    ASSERT_TRUE(ComeHome(app, 21, true));
    ASSERT_TRUE(app.Find("imgNTreasureKey")) << "the key that was found flies to the treasure";
    const SceneObject* passed = home.GetHomeLevelItemCtrlByIndex(20)->RectTrans();
    EXPECT_FALSE(passed->Find("imgNTreasureKey"));
    app.Wait(1.3f);
    EXPECT_TRUE(passed->Find("imgNTreasureKey")) << "and is there for the next time";
    EXPECT_EQ(app.Errors(), "");
}

TEST(WaterSortHome, PopupsWithoutWindowsDontBlock) {
    Player app;
    ASSERT_TRUE(OpenHome(app)) << app.Errors();
    HomeMenuUICtrl& home = HomeMenuUICtrl::Instance();
    for (PopUIType type : {PopUIType::SavePortUnlockUI, PopUIType::DairlyGiftGetUI}) home.AddInPopUI(type);
    EXPECT_TRUE(home.popups.IsEmpty());
    home.ShowPopUI();
    EXPECT_TRUE(app.StartLevel());
    EXPECT_EQ(app.Errors(), "");
}

TEST(WaterSortHome, PopupsComeOneByOne) {
    Player app;
    ASSERT_TRUE(OpenHome(app)) << app.Errors();
    HomeMenuUICtrl& home = HomeMenuUICtrl::Instance();
    for (PopUIType type : {PopUIType::RaceSucUI, PopUIType::DairlyGiftGetUI, PopUIType::EvDayReward,
                           PopUIType::NTreasureOpenBoxUI, PopUIType::RaceSucUI})
        home.AddInPopUI(type);
    ASSERT_TRUE(ComeHome(app, 3, false));
    GameFramework::UIModule& windows = GameFramework::UIModule::I();
    for (const char* popup : {"EvDayRewardUI", "OpenNTreasurePopUI", "RaceCompleSucUI"}) {  // the daily reward at once
        ASSERT_TRUE(app.WaitUntil([&] { return windows.GetUI(popup) && windows.GetUI(popup)->isInstance; })) << popup;
        app.Wait(1);
        EXPECT_FALSE(app.PointOf(*app.Find("btnStart"))) << "the home screen waits";
        windows.CloseForName(popup);
    }
    EXPECT_TRUE(app.StartLevel());
    EXPECT_EQ(app.Errors(), "");
}

/// A feature's entry appears with its event and opens its window, which leaves the screen free, however it closes.
TEST(WaterSortHome, EntriesOfFeatures) {
    Player app;
    ASSERT_TRUE(OpenHome(app)) << app.Errors();
    EXPECT_FALSE(app.Find("objCompetition"));
    ActivityLevel& race = *ActivityLevelFactory::Instance().raceLevelCtrl;
    race.isOpenAcitivityFunc = true;
    race.Data() = {1, 4, true};
    HomeMenuUICtrl& home = HomeMenuUICtrl::Instance();
    home.RefreshEntries();
    home.homeMenuUI()->CheckShowPopUI(false);
    app.Wait(0.2f);
    EXPECT_GT(app.Find("objCompetition")->LocalScale().x, 1.05f) << "a new one is noticed";
    EXPECT_TRUE(app.Shot("home-entry"));
    GameFramework::UIModule& windows = GameFramework::UIModule::I();
    const auto isOpen = [&](const char* window) { return windows.GetUI(window) && windows.GetUI(window)->isInstance; };
    ASSERT_TRUE(app.TapWhenReady("objCompetition"));
    ASSERT_TRUE(app.WaitUntil([&] { return isOpen("RaceProShowUI"); }));
    EXPECT_FALSE(app.PointOf(*app.Find("btnStart")));
    home.AddInPopUI(PopUIType::RaceSucUI);
    windows.CloseForName("RaceProShowUI");
    home.popups.Hold(OpenWindow("GetTaskRewardUI"));
    ASSERT_TRUE(app.WaitUntil([&] { return isOpen("GetTaskRewardUI"); }));
    app.Wait(1);
    EXPECT_FALSE(isOpen("RaceCompleSucUI")) << "the reward comes first";
    windows.CloseForName("GetTaskRewardUI");
    ASSERT_TRUE(app.WaitUntil([&] { return isOpen("RaceCompleSucUI"); }));
    windows.CloseForName("RaceCompleSucUI");
    EXPECT_TRUE(app.StartLevel());
    EXPECT_EQ(app.Errors(), "");
}

/// What leads from the home screen into a level takes none of its popups along.
TEST(WaterSortHome, PopupsWaitWhileALevelIsPlayed) {
    Player app;
    ASSERT_TRUE(OpenHome(app)) << app.Errors();
    app.Wait(3);
    HomeMenuUICtrl& home = HomeMenuUICtrl::Instance();
    GameFramework::UIModule& windows = GameFramework::UIModule::I();
    home.OpenFromHome("RaceProShowUI");
    home.AddInPopUI(PopUIType::RaceSucUI);
    app.Wait(1);
    home.StartGame();
    windows.CloseForName("RaceProShowUI");
    windows.CloseForName("HomeMenuUI");
    ASSERT_TRUE(app.WaitForBoard());
    EXPECT_FALSE(windows.GetUI("RaceCompleSucUI"));
    NormalLevelControl::I().ExitModel(true, false);
    ASSERT_TRUE(home.homeMenuUI());
    EXPECT_NO_THROW(home.ShowAnnounced()) << "an event's clock may tick while the screen still opens";
    EXPECT_TRUE(app.WaitUntil([&] { return windows.GetUI("RaceCompleSucUI") != nullptr; }));
    EXPECT_EQ(app.Errors(), "");
}

TEST(WaterSortHome, PagesBesideIt) {
    Player app;
    ASSERT_TRUE(OpenHome(app)) << app.Errors();
    app.Wait(2);
    EXPECT_TRUE(app.Shot("home-tabs"));
    const auto isOn = [&](const char* page) {  // alone, and under its tab's mark
        app.Wait(0.6f);
        std::string shown;
        for (const char* root : {"objSkin", "objHome", "objRank"})
            if (app.Find(root)) shown += root;
        const std::string tab = std::string(page).replace(0, 3, "btn");
        EXPECT_NEAR(app.Find("imgSelectFlg")->Position().x, app.Find(tab)->Position().x, 0.01f) << page;
        return shown == page;
    };
    EXPECT_TRUE(isOn("objHome"));
    ASSERT_TRUE(app.Tap("btnRank"));
    app.Tap("btnSkin");  // too soon
    EXPECT_TRUE(isOn("objRank"));
    EXPECT_TRUE(app.Shot("home-rank"));
    EXPECT_TRUE(GameFramework::UIModule::I().GetUI("AchievementUI"));
    app.PressBack();
    EXPECT_TRUE(isOn("objHome"));
    app.Drag({200, 700}, {600, 690});
    EXPECT_TRUE(isOn("objSkin")) << "the path lets sideways drags through";
    ASSERT_TRUE(app.Tap("btnHome"));
    EXPECT_TRUE(isOn("objHome"));
    ASSERT_TRUE(app.StartLevel());
    NormalLevelControl::I().ExitModel_BackHomePage(PageType::RankPage, true);
    ASSERT_TRUE(app.WaitFor("objRank"));
    EXPECT_TRUE(isOn("objRank"));
    EXPECT_EQ(app.Errors(), "");
}

TEST(WaterSortHome, ComingAndGoingLeavesNothingBehind) {
    Player app;
    ASSERT_TRUE(OpenHome(app)) << app.Errors();
    size_t first = 0;
    for (int i = 0; i < 8; ++i) {
        ASSERT_TRUE(ComeHome(app, 30, i % 2));
        app.Wait(15);  // what the pool holds too long goes
        if (i == 1) first = Objects();
    }
    EXPECT_EQ(Objects(), first);
}

TEST(WaterSortHome, Settings) {
    Player app;
    ASSERT_TRUE(OpenHome(app)) << app.Errors();
    app.Wait(0.5f);
    ASSERT_TRUE(app.TapWhenReady("btnSetting"));
    app.Wait(0.6f);
    EXPECT_TRUE(app.Shot("setting-home"));
    ASSERT_TRUE(app.Tap("btnMusicSwift"));
    app.Wait(0.3f);
    EXPECT_EQ(GameFramework::GlobalData::SoundGameVolume, 1.f);
    EXPECT_EQ(GameFramework::GlobalData::MusicGameVolume, 0.f);
    ASSERT_TRUE(app.Tap("SettingUI/btnContinue"));
    app.Wait(0.3f);
    ASSERT_TRUE(app.StartLevel()) << "the home screen is free again";
    ASSERT_TRUE(app.TapWhenReady("btnSetting"));
    app.Wait(0.6f);
    EXPECT_TRUE(app.Shot("setting-level"));
    ASSERT_TRUE(app.Tap("btnExitGame"));
    ASSERT_TRUE(app.WaitFor("objCup", 120));
    app.Wait(0.5f);
    ASSERT_TRUE(app.TapWhenReady("btnSetting"));
    app.Wait(0.6f);
    ASSERT_TRUE(app.Tap("btnHome"));
    EXPECT_TRUE(app.WaitFor("MoreGame", 40)) << "all games again";
    EXPECT_EQ(app.Errors(), "");
}

}  // namespace
