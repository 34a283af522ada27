#include "common/statistics/GameStatistics.h"
#include "engine/canvas/Groups.h"
#include "engine/text/Font.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/data/DataManagerPool.h"
#include "framework/data/lang/LangModule.h"
#include "games/parking/chest/CollectKeyControl.h"
#include "games/parking/data/Messages.h"
#include "games/parking/data/UIShowHelper.h"
#include "games/parking/flow/GameModeStates.h"
#include "games/parking/flow/PopUIManger.h"
#include "games/parking/player/ItemControl.h"
#include "games/parking/screens/level/LevelEntries.h"
#include "games/parking/seasons/ActControl.h"
#include "games/parking/toolkit/widgets/MassObj.h"
#include "sdk/host/HostPhone.h"
#include "tests/engine/Kept.h"
#include "tests/play/LateVideo.h"
#include "tests/play/parking/ScreensPlayer.h"
#include "tests/play/SettingsPages.h"

#include <gtest/gtest.h>

namespace Proj_Tavik {
namespace {

using CommonGameModule::GameStatisticsExpansion;
using GameFramework::MsgDispatcher;
using GameFramework::UIModule;

class ParkingScreens : public ScreensPlayer {};

TEST_F(ParkingScreens, TheSettingsGrowWithTheirPages) {
    ASSERT_TRUE(TapWhenReady("btn_pause") && TapWhenReady("btn_Setting"));
    ExpectSettingsGrow(*this, "GameSettingNewUI/Board", "btn_UserProtocol", "btn_GDPRUser");
}

TEST_F(ParkingScreens, PauseFreezesTheLevelAndSettingsTurnWhileItWaits) {
    ASSERT_TRUE(TapWhenReady("btn_pause"));
    ASSERT_TRUE(WaitForWindow("GamePauseNewUI"));
    Wait(0.5f);
    EXPECT_EQ(Clock::I().timeScale, 0);
    ASSERT_TRUE(TapIn("GamePauseNewUI", "btn_Setting"));
    const float before = GameFramework::GlobalData::SoundGameVolume;
    ASSERT_TRUE(TapIn("GameSettingNewUI", "btn_audio"));
    Wait(0.5f);
    EXPECT_EQ(GameFramework::GlobalData::SoundGameVolume, 1 - before);
    ASSERT_TRUE(TapWhenReady("btn_cancel"));
    ASSERT_TRUE(WaitUntilClosed("GameSettingNewUI"));
    ASSERT_TRUE(TapWhenReady("btn_continue"));
    ASSERT_TRUE(WaitUntilClosed("GamePauseNewUI"));
    EXPECT_EQ(Clock::I().timeScale, 1);
    EXPECT_TRUE(CanPlay());

    ASSERT_TRUE(TapWhenReady("btn_pause"));
    ASSERT_TRUE(WaitForWindow("GamePauseNewUI"));
    Wait(0.5f);
    UIModuleHelp::CloseAllWithUIWindow();  // as a result does
    Wait(0.5f);
    EXPECT_EQ(Clock::I().timeScale, 1) << "else its buttons never come";
}

TEST_F(ParkingScreens, TheBackKeyLeadsBackAndAsksOnlyOverTheBoard) {
    ASSERT_TRUE(GoToLevel(90));
    for (const auto& [entry, window] : {std::pair("btn_pause", "GamePauseNewUI"),
                                        {"btn_skinMall", "SkinMall_NewUI"},
                                        {"btn_dailyTasknew", "DailyTaskNewUI"},
                                        {"btn_Travel", "CarTravelUI"}}) {
        ASSERT_TRUE(TapWhenReady(entry) && WaitForWindow(window)) << window;
        Wait(1);
        PressBack();
        EXPECT_TRUE(WaitUntilClosed(window) && WaitToPlay()) << window;
        EXPECT_FALSE(Find("Toast")) << "he didn't want to leave the app";
    }
    PressBack();
    EXPECT_TRUE(WaitFor("Toast", 1));
}

TEST_F(ParkingScreens, AfterAnAdvertisementTheLevelWaitsForATap) {
    ConfigMgr::Instance().settingConfig.InterstLevel = 10;  // else there are none
    ASSERT_TRUE(GoToLevel(12));
    Levels().ReplayLevel(true);
    Levels().PopInsert(true);
    ASSERT_TRUE(WaitForWindow("WhiteMaskUI"));
    Wait(1);
    Shot("parking-after-advertisement");
    EXPECT_EQ(Clock::I().timeScale, 0);
    EXPECT_FALSE(CanPlay());
    ASSERT_TRUE(TapWhenReady("bg"));
    ASSERT_TRUE(WaitUntilClosed("WhiteMaskUI"));
    EXPECT_EQ(Clock::I().timeScale, 1);
    EXPECT_TRUE(CanPlay());
}

TEST_F(ParkingScreens, RestartBringsTheSameBoardBack) {
    const int cars = Game().TotalCars();
    ASSERT_TRUE(DragNext(true));
    ASSERT_TRUE(WaitUntil([&] { return Game().TotalCars() < cars; }));
    ASSERT_TRUE(TapWhenReady("restart"));
    Wait(1);
    ASSERT_TRUE(WaitUntil([&] { return CanPlay() && Game().TotalCars() == cars; }));
    EXPECT_TRUE(WaitFor("btn_pause"));
}

/// They go aside for the first move; the level that comes instead has none yet.
TEST_F(ParkingScreens, ASkippedLevelBringsTheEntriesBack) {
    ASSERT_TRUE(GoToLevel(26) && DragNext(true));
    Wait(1);
    ASSERT_NE(Find("LeftBtn/Rows")->AnchoredPosition().x, 0);
    ASSERT_TRUE(TapWhenReady("btn_skipLevel") && WaitUntil([] { return Levels().GetlevelID() == 27; }));
    Wait(2);
    ASSERT_TRUE(WaitToPlay());
    EXPECT_EQ(Find("LeftBtn/Rows")->AnchoredPosition().x, 0);
}

TEST_F(ParkingScreens, ALostLevelGoesOnByVideoOrTicketOrStartsAnew) {
    ASSERT_TRUE(GoToLevel(2));
    const SettingConfig& setting = ConfigMgr::Instance().settingConfig;
    const auto lose = [&] {
        Game().limits.Begin({}, 3, 0);
        return LoseBySteps();
    };
    // A video that is closed early changes nothing.
    ZephSDK::HostPhone::I().settings.feedStatus = 2;
    ASSERT_TRUE(lose());
    NextVideo("closed");
    ASSERT_TRUE(TapIn("GameLevelFailUI", "btn_levelAdd_step"));
    Wait(2);
    EXPECT_TRUE(IsOpen("GameLevelFailUI"));
    EXPECT_TRUE(Find("FeedAd1"));
    Wait(5);  // after one that was closed none is asked for so soon
    NextVideo("watched");
    ASSERT_TRUE(TapIn("GameLevelFailUI", "btn_levelAdd_step"));
    ASSERT_TRUE(WaitUntilClosed("GameLevelFailUI"));
    EXPECT_FALSE(Find("FeedAd1")) << "the advertisement goes with its window";
    EXPECT_TRUE(WaitToPlay());
    EXPECT_EQ(Game().limits.Steps(), setting.AddNormalLevelStep);
    EXPECT_TRUE(WaitFor("btn_pause"));
    // Whoever has a ticket is offered that.
    GameStatisticsExpansion::AddEventCount(Stat::StepTickets, 1);
    ASSERT_TRUE(lose());
    ASSERT_TRUE(WaitFor("Btn_stepTicket"));
    EXPECT_FALSE(Find("btn_levelAdd_step"));
    ASSERT_TRUE(TapIn("GameLevelFailUI", "Btn_stepTicket"));
    ASSERT_TRUE(WaitUntilClosed("GameLevelFailUI"));
    EXPECT_TRUE(WaitToPlay());
    EXPECT_EQ(GameStatisticsExpansion::EventCount(Stat::StepTickets), 0);
    EXPECT_EQ(Game().limits.Steps(), setting.AddChallengeLevelStep);
    // From the third time on the level can be left behind.
    ASSERT_TRUE(lose());
    EXPECT_TRUE(WaitFor("btn_skipLevel"));
    Wait(1);
    PressBack();  // as good as "Try again"
    ASSERT_TRUE(WaitUntilClosed("GameLevelFailUI"));
    Wait(1);
    EXPECT_TRUE(WaitToPlay());
    EXPECT_EQ(Levels().GetlevelID(), 2);
}

/// Windows that no player meets yet, and layouts for the winter.
TEST(ParkingOtherWindows, OpenOnSmallAndTallPhones) {
    for (const Vec2 size : {Vec2(360, 640), Vec2(1080, 2400)}) {
        Player player(size);
        ASSERT_TRUE(player.OpenGame());
        ActControl::I().isDuringChristmasAct = true;
        ActControl::I().ChristmasItemNum = 12;
        player.Game().SetGameMode(player.Levels().gameModeControl->Of(GameMode::ChallengeNormal));
        player.Game().isRePlayedChallenge = false;
        player.Game().RewardMoney = 125;
        for (const char* window :
             {"GameChallengeSuccessUI", "BossChalengeUI", "GameChallengeFailUI", "tavik_GameCompleteUI", "RewardUI"}) {
            UIModuleHelp::Open(window);
            EXPECT_TRUE(player.WaitFor(window, 3)) << window;
            player.Wait(2.5f);
            player.Shot(Format("parking-{0}-{1}", window, int(size.x)));
            UIModule::I().CloseForName(window);
            player.Wait(0.3f);
        }
        EXPECT_EQ(player.Errors(), "");
    }
}

/// Signs that China draws otherwise. The menu and the other games keep theirs.
TEST_F(ParkingScreens, ReadersSeeTheLettersOfTheirCountry) {
    const auto picture = [](char32_t sign) { return Font::Default()->FaceFor(sign); };
    GameFramework::LangModule::I().SetLangType(GameFramework::ELangType::ZH_TW);
    ASSERT_TRUE(Kill());
    EXPECT_NE(picture(U'骨'), picture(U'一')) << "one is drawn alike everywhere";
    Shot("parking-traditional");
    ASSERT_TRUE(TapIn("tavik_GamePlayNewUI", "btn_pause") && WaitForWindow("GamePauseNewUI"));
    Wait(0.5f);
    Shot("parking-traditional-pause");
    GameFramework::LangModule::I().SetLangType(GameFramework::ELangType::ZH_CN);
    ASSERT_TRUE(Kill());
    EXPECT_EQ(picture(U'骨'), picture(U'一'));
}

/// A bubble that tells of an entry hides cars until one has moved.
TEST_F(ParkingScreens, NoNewsCoversALevelThatWasLost) {
    ASSERT_TRUE(GoToLevel(44) && Kill() && WaitFor("Txt_GuideTip", 2));
    ASSERT_TRUE(LoseBySteps());
    NextVideo("watched");
    ASSERT_TRUE(TapIn("GameLevelFailUI", "btn_levelAdd_step") && WaitForWindow("tavik_GamePlayNewUI"));
    EXPECT_FALSE(WaitFor("Txt_GuideTip", 2));
}

TEST_F(ParkingScreens, TheRoulettePaysOnce) {
    Game().RewardMoney = 20;
    ConfigMgr::Instance().settingConfig.GoldMultiply = {2, 3, 4, 5, 6, 8};
    const int before = Gold();
    UIModuleHelp::Open("tavik_GameComplete_02UI");
    ASSERT_TRUE(WaitFor("Img_Multiply"));
    Wait(1);
    EXPECT_EQ(Find("Img_Multiply")->ChildCount(), 6);
    Shot("parking-roulette");
    ASSERT_TRUE(TapIn("tavik_GameComplete_02UI", "btn_watchVedio"));
    ASSERT_TRUE(WaitUntil([&] { return Gold() > before; }, 3));
    const int won = Gold() - before;
    EXPECT_GE(won, 20) << "the win itself is paid elsewhere";
    EXPECT_EQ(won % 20, 0);
    Tap("btn_next");
    ASSERT_TRUE(WaitUntilClosed("tavik_GameComplete_02UI"));
    EXPECT_EQ(Gold(), before + won);
}

/// Quick fingers tap its video before a new scenery is shown over it.
TEST_F(ParkingScreens, WhatTheRoulettePaysIsCountedAfterANewScenery) {
    const GameSkinData scenery{.skin_id = 3001, .get_status = GameSkinData::WaitsForVideo};
    Levels().skinDataManager->CurrentUnlockSkinData = Game().EarningSkin = scenery;
    Game().RewardMoney = 20;
    const int before = Gold();
    UIModuleHelp::Open("tavik_GameComplete_02UI");
    ASSERT_TRUE(WaitFor("btn_watchVedio") && Tap("btn_watchVedio") && TapWhenReady("btn_notGet"));
    EXPECT_GE(Gold() - before, 20);
    std::string shown;
    ASSERT_TRUE(WaitUntil([&] {
        if (Find("gold_Text")) shown = TextOf("gold_Text");
        return !IsOpen("tavik_GameComplete_02UI");
    }));
    EXPECT_EQ(shown, ToText(Gold()));
}

TEST_F(ParkingScreens, TheRouletteGoesOnWhereTheNewSceneryCantBeShown) {
    Levels().skinDataManager->CurrentUnlockSkinData = Game().EarningSkin = GameSkinData{.skin_id = 3001};
    UIModuleHelp::Open("tavik_GameComplete_02UI");
    ASSERT_TRUE(WaitForWindow("NewEnvSkinUI"));
    Destroy(UIModuleHelp::Get("NewEnvSkinUI"));  // as one whose template is damaged
    ASSERT_TRUE(TapWhenReady("btn_next"));
    EXPECT_TRUE(WaitUntilClosed("tavik_GameComplete_02UI"));
}

TEST_F(ParkingScreens, AWonLevelShowsTheSceneryThatItEarnsButNoneThatIsEarnedAlready) {
    auto& skins = *Levels().skinDataManager;
    const auto barIsShown = [&](GameSkinData::Status status, bool justNow) {
        const GameSkinData scenery{.skin_id = 3001, .get_status = status};
        skins.SaveSkinData(scenery);
        Game().EarningSkin = scenery;
        skins.CurrentUnlockSkinData = justNow ? std::optional(scenery) : std::nullopt;
        UIModuleHelp::Open("tavik_GameComplete_01UI");
        EXPECT_TRUE(WaitForWindow("tavik_GameComplete_01UI"));
        Wait(2);
        const bool shown = Find("envGo")->LocalScale().x > 0;
        UIModuleHelp::Close("tavik_GameComplete_01UI");
        EXPECT_TRUE(WaitUntilClosed("tavik_GameComplete_01UI"));
        return shown;
    };
    EXPECT_TRUE(barIsShown(GameSkinData::Missing, false));
    EXPECT_TRUE(barIsShown(GameSkinData::WaitsForVideo, true));
    EXPECT_FALSE(barIsShown(GameSkinData::WaitsForVideo, false));
    EXPECT_FALSE(barIsShown(GameSkinData::Got, false));
}

TEST_F(ParkingScreens, ANewModeIsAnnouncedOnceAndTheRoadOfLevelsGoesOn) {
    auto& setting = ConfigMgr::Instance().settingConfig;
    for (const char* entry : {"btnEnterWeskel", "btnEnterTravel"}) {
        const int level = Levels().GetlevelID();
        setting.weskelUnlockLevelCon = 2;
        setting.UnlockTravel = 2;
        ASSERT_TRUE(WaitToPlay() && PlayLevel());
        ASSERT_TRUE(WaitFor(entry));
        Wait(2);
        Shot(Format("parking-announced-{0}", level));
        EXPECT_FALSE(Find("btn_continue"));
        ASSERT_TRUE(GoOn());
    }
    ASSERT_TRUE(WaitToPlay() && PlayLevel());
    ASSERT_TRUE(WaitFor("btn_continue"));
    EXPECT_FALSE(Find("btn_continue01"));
}

TEST_F(ParkingScreens, ADotTellsOfAChallengeThatCanBeUnlocked) {
    ConfigMgr::Instance().dicChallengeLevel.Find(10)->level_id = 1;
    const struct {
        const char* what;
        int level, gold, won;
        bool dot;
    } cases[] = {
        {"the first one opens later", 11, 9999, 0, false},
        {"the first one is open", 12, 0, 0, true},
        {"the second opens later, the first one's hard form after ten", 13, 9999, 1, false},
        {"the tenth counts only after all of the first nine", 39, 9999, 8, false},
        {"the tenth is open", 39, 0, 9, true},
        {"ten are won, but the gold doesn't reach for a hard one", 49, 99, 10, false},
        {"it does", 49, 100, 10, true},
    };
    for (const auto& one : cases) {
        Levels().mlevelDatamanager->data.currentid = one.level;
        Levels().userDataManager->userData.gold = one.gold;
        for (int id = 1; id <= 20; ++id)
            Levels().m_challengeLevelDataManager->GetChallengeLevelDataWithID(id).status =
                id <= one.won ? ChallengeSuccess : NotBuy;
        EXPECT_EQ(UI::MainMenu::LevelEntries::CanUnlockChallenge(), one.dot) << one.what;
    }
}

TEST_F(ParkingScreens, AKeyIsFoundWithItsCarAndCountsWhenTheLevelIsWon) {
    auto& keys = CollectKeyControl::I();
    ASSERT_TRUE(GoToLevel(10));
    ASSERT_TRUE(WaitForWindow("CollectKeyUI"));
    ASSERT_TRUE(WaitUntil([&] { return keys.GetHasKeyCar() && keys.isHasKey(*keys.GetHasKeyCar()); }));
    Wait(0.5f);
    Shot("parking-key");
    MsgDispatcher::SendMessage(Msg::FlyKey, {keys.GetHasKeyCar()});
    EXPECT_EQ(keys.GetKeyList(), std::vector<int>({0}));
    // Lost or begun anew, it must be found again.
    ASSERT_TRUE(TapWhenReady("restart"));
    Wait(2);
    ASSERT_TRUE(WaitToPlay());
    EXPECT_TRUE(keys.GetKeyList().empty());
    ASSERT_TRUE(keys.GetHasKeyCar());
    EXPECT_TRUE(keys.isHasKey(*keys.GetHasKeyCar()));
    keys.CollectKey();  // its car was taken away: nothing to count
    EXPECT_TRUE(keys.GetKeyList().empty());
    for (int found = 0; found < 4; ++found) {
        keys.LightingKey();
        keys.CollectKey();
        // A full set is kept until there is a chest to open.
        EXPECT_EQ(keys.GetKeyList(), std::vector<int>(size_t(std::min(found + 1, 3)), 1));
    }
    keys.DestroyKey();  // that of this level, or it may be on the very car that is chosen next
    keys.GreateKey();
    Wait(0.5f);
    EXPECT_FALSE(keys.isHasKey(*keys.GetHasKeyCar())) << "nobody is sent after a fourth one";
}

TEST_F(ParkingScreens, CarsWithFewHitsLeftAreMarkedFromTheirLevelOn) {
    const int first = ConfigMgr::Instance().settingConfig.UnlockCollisionLimitLevel;
    ASSERT_TRUE(GoToLevel(first));
    ASSERT_TRUE(WaitForWindow("CollisionLimitUI"));
    Wait(1);
    Shot("parking-few-hits");
    ASSERT_FALSE(Game().GetCollisionLimitCar().empty());
    // Hit, one shows its ring again; the next touch hides it, also when that comes at once.
    const auto rings = [] {
        float shown = 0;
        for (const auto* group : Scenes::FindComponents<AlphaGroup>())
            if (group->Owner()->Name() == "limitCircle") shown += group->alpha;
        return shown;
    };
    const int hit = Game().GetCollisionLimitCar().front()->Get<PlayerControl>()->collisionCarId;
    MsgDispatcher::SendMessage(Msg::SetInitState, {false});
    MsgDispatcher::SendMessage(Msg::CollisionCountUpdate, {hit});
    Wait(1);
    EXPECT_EQ(rings(), 1);
    MsgDispatcher::SendMessage(Msg::CollisionCountUpdate, {hit});
    MsgDispatcher::SendMessage(Msg::SetInitState, {false});
    Wait(1);
    EXPECT_EQ(rings(), 0);
    // More moves come without the marks: no car may lose the level then that nobody was warned of.
    ASSERT_TRUE(LoseBySteps());
    NextVideo("watched");
    ASSERT_TRUE(TapIn("GameLevelFailUI", "btn_levelAdd_step") && WaitToPlay());
    EXPECT_FALSE(IsOpen("CollisionLimitUI"));
    for (const auto& car : Game().Cars()) EXPECT_FALSE(car->isCollisionLimitCar) << car->carId;
    Game().Fail(ChallengeFialReason::OutLimitCount);
    ASSERT_TRUE(WaitForWindow("GameLevelFailUI"));
    Wait(1);
    Shot("parking-no-hits");
    ASSERT_TRUE(TapIn("GameLevelFailUI", "btn_tryAgain"));
    ASSERT_TRUE(WaitUntilClosed("GameLevelFailUI"));
    ASSERT_TRUE(WaitForWindow("CollisionLimitUI"));
    ASSERT_TRUE(WaitToPlay());
    ASSERT_TRUE(TapWhenReady("restart"));
    Wait(2);
    ASSERT_TRUE(WaitToPlay());
    const auto marked = Game().GetCollisionLimitCar();
    ASSERT_FALSE(marked.empty()) << "begun anew, it would be easier";
    // After another chance, those that are still there have their marks again.
    marked.front()->Get<PlayerControl>()->OnShortCar();
    Wait(2);
    Game().Fail(ChallengeFialReason::OutLimitCount);
    ASSERT_TRUE(WaitForWindow("GameLevelFailUI"));
    ASSERT_TRUE(TapIn("GameLevelFailUI", "btn_revive") && WaitToPlay());
    EXPECT_EQ(rings(), float(marked.size() - 1));
    ASSERT_TRUE(PlayLevel());
    ASSERT_TRUE(GoOn());
    // Boards that need bumps have none.
    ASSERT_TRUE(GoToLevel(51));
    Wait(1);
    EXPECT_FALSE(IsOpen("CollisionLimitUI"));
}

TEST_F(ParkingScreens, RewardsAfterALookAreGiven) {
    auto* items = GameFramework::DataManagerPool::GetModel<ItemManager>().Get();
    auto& skins = ConfigMgr::Instance().dicSkinMallAfterProcessCheck;
    ISkin look = *skins.Find(3000);
    look.skin_id = 3999;
    skins.Add(3999, look);
    const int before = Gold();
    items->AddRewards({{3999, 1}, {ItemManager::Gold, 100}, {ItemManager::TimeTicket, 2}});
    EXPECT_TRUE(Levels().skinDataManager->Has(3999));
    EXPECT_EQ(Gold(), before + 100);
    EXPECT_EQ(GameStatisticsExpansion::EventCount(Stat::TimeTickets), 2);
    items->AddRewards({{3999, 1}});  // owned: paid in gold
    EXPECT_EQ(Gold(), before + 2100);
}

/// It comes alone: a quick finger on the entries beside it took the boss along to the city, where nothing led on.
TEST_F(ParkingScreens, WhatIsDueWaitsForWindowsThatWereFaster) {
    for (const auto& [entry, window, way] : {std::tuple("btn_pause", "GamePauseNewUI", "btn_continue"),
                                             {"btn_challenge", "GameChallengeMenuUI", "btn_close"}}) {
        SCOPED_TRACE(window);
        User().userData.hasCheckedBossLevel = false;
        MsgDispatcher::SendMessage(Msg::Selectlevel, {15});
        ASSERT_TRUE(WaitUntil([this, entry = entry] { return CanPlay() && TapIfSeen(entry); }));
        Wait(2);
        ASSERT_TRUE(IsOpen(window));
        EXPECT_FALSE(IsOpen("BossChalengeUI"));
        ASSERT_TRUE(TapIn(window, way) && WaitForWindow("BossChalengeUI"));
        Wait(0.5f);
        EXPECT_FALSE(Find("btn_city"));
        ASSERT_TRUE(TapWhenReady("Btn_No"));
        EXPECT_TRUE(WaitToPlay() && WaitFor("btn_city"));
    }
}

/// Who asks for it at once gets it all the same: its video may end while the level still shows what is due.
TEST_F(ParkingScreens, ASkippedLevelIsSkippedAlsoWhileSomethingIsDue) {
    for (const bool late : {false, true}) {
        SCOPED_TRACE(late);
        User().userData.hasCheckedBossLevel = false;
        MsgDispatcher::SendMessage(Msg::Selectlevel, {15});
        NextVideo(late ? "silent" : "watched");
        ASSERT_TRUE(WaitUntil([this] { return CanPlay() && TapIfSeen("btn_skipLevel"); }));
        Wait(2);
        if (late) {
            EXPECT_TRUE(ZephSDK::AdsManager::Instance().AwaitsVideo());
            EXPECT_TRUE(IsOpen("BossChalengeUI"));
            EndVideo();
            Wait(2);
        }
        EXPECT_FALSE(CanPlay() && IsOpen("BossChalengeUI")) << "the level goes on behind it";
        TapIfSeen("Btn_No");
        EXPECT_TRUE(WaitToPlay());
        EXPECT_EQ(Levels().GetlevelID(), 16);
    }
}

/// On a slow phone the level's buttons may come after what is due: they wait for its end. The way to the city had
/// closed the day's presents, the boss was offered there, and a newcomer found nothing that led on.
TEST_F(ParkingScreens, ButtonsThatLoadForLongWaitForWhatIsDue) {
    MsgDispatcher::SendMessage(Msg::Selectlevel, {15});
    ASSERT_TRUE(WaitForWindow("BossChalengeUI"));
    UIModuleHelp::Close("tavik_GamePlayNewUI");
    Wait(0.5f);
    UIModuleHelp::Open("tavik_GamePlayNewUI");
    Wait(1);
    EXPECT_FALSE(Find("btn_city"));
    ASSERT_TRUE(TapWhenReady("Btn_No"));
    EXPECT_TRUE(WaitToPlay() && TapWhenReady("btn_city", 5));
}

TEST_F(ParkingScreens, DueScreensComeOneAfterTheOther) {
    std::string order;
    const auto due = [&](const char* window, bool isDue) {
        PopUIManger::RegisterEvent(
            {PopUIRegisterType::OnLevelInit, UIModuleHelp::MainMenu, window, [&order, window, isDue] {
                 order += std::string(window) + "? ";
                 return isDue;
             }});
    };
    due("GetMoreLivesUI", true);
    due("TryOutOverUI", false);
    due("ComesInAnotherVersionUI", true);
    due("GameSettingNewUI", true);
    ASSERT_TRUE(PopUIManger::CheckEvent(PopUIRegisterType::OnLevelInit, [&] { order += "done"; }));
    EXPECT_FALSE(CanPlay());
    EXPECT_TRUE(Game().IsPause()) << "nobody walks on behind it";
    EXPECT_EQ(Clock::I().timeScale, 0);
    ASSERT_TRUE(WaitForWindow("GetMoreLivesUI"));
    EXPECT_FALSE(IsOpen("GameSettingNewUI"));
    UIModuleHelp::Close("GetMoreLivesUI");
    ASSERT_TRUE(WaitForWindow("GameSettingNewUI"));
    UIModuleHelp::Close("GameSettingNewUI");
    ASSERT_TRUE(WaitUntil([&] { return order.ends_with("done"); }));
    EXPECT_EQ(order, "GetMoreLivesUI? TryOutOverUI? GameSettingNewUI? done");
    EXPECT_TRUE(CanPlay());
    EXPECT_EQ(Clock::I().timeScale, 1);
    EXPECT_FALSE(PopUIManger::CheckEvent(PopUIRegisterType::OnLevelStart, [] { FAIL(); }));
}

TEST_F(ParkingScreens, TheRatingWaitsForALevelWithoutOffers) {
    PopUIManger::RegisterEvent({PopUIRegisterType::OnLevelComplete, UIModuleHelp::MainMenu, "GetMoreLivesUI",
                                [asked = 0]() mutable { return asked++ == 0; }});
    Levels().ratingIsDue = true;
    ASSERT_TRUE(PlayLevel() && TapWhenReady("btn_continue") && WaitForWindow("GetMoreLivesUI"));
    UIModuleHelp::Close("GetMoreLivesUI");
    ASSERT_TRUE(WaitToPlay());
    EXPECT_TRUE(Levels().ratingIsDue);
    ASSERT_TRUE(PlayLevel() && GoOn() && WaitToPlay());
    EXPECT_FALSE(Levels().ratingIsDue);
}

TEST_F(ParkingScreens, ATriedSceneryGoesBackOrIsKeptForAVideo) {
    auto& user = Levels().userDataManager->userData;
    auto& skins = ConfigMgr::Instance().dicSkinMallAfterProcessCheck;
    ISkin other = *skins.Find(3000);
    other.skin_id = 3997;
    skins.Add(other.skin_id, other);
    const auto tryOut = [&] {
        Levels().userDataManager->tryOutSkin = other.skin_id;
        UIModuleHelp::Open("TryOutUI");
        return TapIn("TryOutUI", "btnTryOut") && WaitUntilClosed("TryOutUI");
    };
    ASSERT_TRUE(tryOut());
    EXPECT_EQ(user.env_Skin, other.skin_id);
    EXPECT_EQ(user.tryOut_envSkin, 1);
    EXPECT_EQ(user.tryOut_times, ConfigMgr::Instance().settingConfig.tryOut_totalTimes);
    UIModuleHelp::Open("TryOutOverUI");
    ASSERT_TRUE(TapIn("TryOutOverUI", "btnCancel") && WaitUntilClosed("TryOutOverUI"));
    EXPECT_EQ(user.env_Skin, 3000);
    EXPECT_EQ(user.tryOut_envSkin, 0);
    ASSERT_TRUE(tryOut());
    UIModuleHelp::Open("TryOutOverUI");
    NextVideo("watched");
    ASSERT_TRUE(TapIn("TryOutOverUI", "btnTryGet") && WaitUntilClosed("TryOutOverUI"));
    EXPECT_EQ(user.env_Skin, other.skin_id);
    EXPECT_TRUE(Levels().skinDataManager->Has(other.skin_id));
}

TEST_F(ParkingScreens, ATryOutIsStillOneAfterAKill) {
    const int scenery = 3001;
    Levels().userDataManager->tryOutSkin = scenery;
    UIModuleHelp::Open("TryOutUI");
    ASSERT_TRUE(TapIn("TryOutUI", "btnTryOut") && WaitUntilClosed("TryOutUI"));
    ASSERT_TRUE(KillAndRestart() && OpenGame());
    const auto& user = Levels().userDataManager->userData;
    EXPECT_EQ(user.env_Skin, scenery);
    EXPECT_EQ(user.tryOut_envSkin, 1);
    EXPECT_EQ(user.tryOut_times, ConfigMgr::Instance().settingConfig.tryOut_totalTimes);
}

TEST_F(ParkingScreens, AStiffSpringSettlesAlsoInLongFrames) {
    SceneObject* thing = SceneObject::Make("Thing");
    thing->Add<MeshRenderer>()->mesh = Kept(Mesh::Cube());
    const auto* spring = thing->Add<MassObj>();
    Step(2);
    thing->SetPosition({2, 0, 0});
    frameSeconds = 0.2f;
    Step(20);
    EXPECT_NEAR(spring->FollowPosition().x, 2, 0.01f);
}

}  // namespace
}  // namespace Proj_Tavik
