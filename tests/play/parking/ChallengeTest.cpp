#include "common/statistics/GameStatistics.h"
#include "framework/core/GameFrameEntry.h"
#include "games/parking/challenges/GameChallengeMenuUI.h"
#include "games/parking/seasons/ActControl.h"
#include "sdk/host/HostPhone.h"
#include "tests/play/parking/Player.h"

#include <gtest/gtest.h>

namespace Proj_Tavik {
namespace {

using GameFramework::UIModule;
using UI::MainMenu::Challenges;
using UI::MainMenu::ModeTp;
using M = Tavik_MineGameModel;

class ParkingChallenges : public testing::Test, public Player {
protected:
    void SetUp() override { ASSERT_TRUE(OpenGame()); }
    bool IsOpen(const char* window) { return UIModule::I().GetUI(window) != nullptr; }
    bool WaitForWindow(const char* window, bool open = true) {
        return WaitUntil([&] { return IsOpen(window) == open; });
    }
    int Gold() { return Levels().userDataManager->GetGold(); }
    static int Status(int id) { return Challenges::Status(id, ModeTp::Normal); }
    bool Plays(M mode) {
        return WaitUntil([&] { return CanPlay() && Levels().GetCurrentGameMode() == mode; }) && (Wait(1), CanPlay());
    }
    static Vec2 OnCanvas(Vec3 point) { return UIModule::I().UICamera->WorldToScreen(point); }
    bool OpenMenu() { return TapWhenReady("btn_challenge") && WaitForWindow("GameChallengeMenuUI") && (Wait(1), true); }
    bool WinByHand(const char* result) { return PlayLevel() && WaitForWindow(result) && (Wait(1.5f), true); }
};

TEST_F(ParkingChallenges, AChallengeIsFoundPlayedWonAndPaidOnceAlsoTwice) {
    ASSERT_TRUE(Board(12) && OpenMenu());
    EXPECT_TRUE(Game().IsPause());
    EXPECT_TRUE(GameFramework::GameFrameEntry::IsPauseGame()) << "who reads here isn't reported as playing";
    ASSERT_TRUE(TapWhenReady("btn_challenge"));  // of the first row; the second opens later
    Wait(0.2f);
    EXPECT_FALSE(IsOpen("GameChallengeMenuUI")) << "the button would seem dead";
    ASSERT_TRUE(Plays(M::ChallengeLevelModel));
    EXPECT_TRUE(IsOpen("GameChallengePlayUI"));
    EXPECT_EQ(Status(1), ChallengeFail) << "until it is won";
    const int before = Gold(), reward = ConfigMgr::Instance().dicChallengeLevel.Find(1)->reward_coin;
    ASSERT_TRUE(WinByHand("GameChallengeSuccessUI"));
    EXPECT_EQ(Gold(), before + reward) << "it is there before it is shown";
    NextVideo("closed");
    ASSERT_TRUE(TapWhenReady("btn_GetDoubleWithAD"));
    Wait(7);  // after one that was closed none is asked for so soon
    EXPECT_EQ(Gold(), before + reward);
    NextVideo("watched");
    ASSERT_TRUE(TapWhenReady("btn_GetDoubleWithAD"));
    ASSERT_TRUE(WaitForWindow("GameChallengeSuccessUI", false));
    EXPECT_EQ(Gold(), before + reward * 2);
    ASSERT_TRUE(Plays(M::LevelModel));
    EXPECT_EQ(Levels().GetlevelID(), 12);

    // Again it costs energy and pays half.
    ASSERT_TRUE(OpenMenu() && TapWhenReady("btn_challenge_again"));
    ASSERT_TRUE(Plays(M::ChallengeLevelModel));
    EXPECT_EQ(Levels().userDataManager->GetChallengeStrength(), 4);
    ASSERT_TRUE(WinByHand("GameChallengeSuccessUI"));
    EXPECT_FALSE(Find("btn_GetDoubleWithAD"));
    const int after = before + reward * 2 + reward / 2;
    EXPECT_EQ(Gold(), after);
    ASSERT_TRUE(KillAndRestart() && OpenGame());
    EXPECT_EQ(Gold(), after);
    EXPECT_EQ(Status(1), ChallengeSuccess);
}

TEST_F(ParkingChallenges, ALostOneGoesOnForAVideoOrATicketOrIsLeft) {
    ASSERT_TRUE(Board(12) && OpenMenu() && TapWhenReady("btn_challenge") && Plays(M::ChallengeLevelModel));
    const SettingConfig& setting = ConfigMgr::Instance().settingConfig;
    const auto lose = [&] {
        Game().Fail(ChallengeFialReason::OutStep);
        return WaitForWindow("GameChallengeFailUI") && (Wait(0.5f), true);
    };
    const auto goOn = [&] {
        UIModule::I().CloseForName("GameChallengeFailUI");
        Game().ContinueGame(true);
        GameFramework::MsgDispatcher::SendMessage(Msg::LevelContinue);
        return Plays(M::ChallengeLevelModel);
    };
    std::set<std::string> faces;
    for (const auto why : {ChallengeFialReason::OutTime, ChallengeFialReason::HitNPC, ChallengeFialReason::OutStep}) {
        Game().Fail(why);
        ASSERT_TRUE(WaitForWindow("GameChallengeFailUI") && (Wait(1), true));
        faces.insert(Find("emoji")->Get<Image>()->sprite->Name());
        Shot(Format("parking-challenge-lost-{0}", EnumName(why)));
        ASSERT_TRUE(goOn());
    }
    EXPECT_EQ(faces, (std::set<std::string>{"emj_Fail1", "emj_Fail2", "emj_Fail4"}));
    ASSERT_TRUE(lose());
    EXPECT_FALSE(Find("btn_Con")) << "first the chance, then the way out";
    NextVideo("watched");
    ASSERT_TRUE(TapWhenReady("btn_challengeAdd_step") && WaitForWindow("GameChallengeFailUI", false));
    ASSERT_TRUE(Plays(M::ChallengeLevelModel));
    EXPECT_EQ(Game().limits.Steps(), setting.AddChallengeLevelStep);
    EXPECT_TRUE(IsOpen("GameChallengePlayUI"));
    CommonGameModule::GameStatisticsExpansion::AddEventCount(Stat::StepTickets, 1);
    ASSERT_TRUE(lose() && TapWhenReady("Btn_stepTicket") && Plays(M::ChallengeLevelModel));
    EXPECT_EQ(CommonGameModule::GameStatisticsExpansion::EventCount(Stat::StepTickets), 0);
    ASSERT_TRUE(lose() && TapWhenReady("btn_Con") && Plays(M::LevelModel));
    EXPECT_EQ(Status(1), ChallengeFail);
    // Left by the arrow it is the same.
    ASSERT_TRUE(OpenMenu() && TapWhenReady("btn_challenge_again") && Plays(M::ChallengeLevelModel));
    ASSERT_TRUE(TapWhenReady("btn_cancel") && Plays(M::LevelModel));
    EXPECT_FALSE(IsOpen("GameChallengePlayUI"));
    EXPECT_TRUE(IsOpen("tavik_GamePlayNewUI"));
}

TEST_F(ParkingChallenges, AVideoGivesEnergyUntilThatIsFull) {
    ASSERT_TRUE(Board(12) && OpenMenu());
    UserDataManager& user = *Levels().userDataManager;
    user.UserChallengeStrength();
    ASSERT_TRUE(TapWhenReady("btn_add_strength") && WaitForWindow("GetMoreLivesUI"));
    Wait(0.5f);
    NextVideo("watched");
    ASSERT_TRUE(TapWhenReady("btn_video_getGold"));
    ASSERT_TRUE(WaitUntil([&] { return user.GetChallengeStrength() == UserDataManager::FullStrength; }, 5));
    Wait(1.5f);
    EXPECT_FALSE(Find("btn_video_getGold")) << "another one would bring nothing";
}

TEST_F(ParkingChallenges, HardOnesOpenWithTenWinsAndAreBoughtOnce) {
    for (int id = 1; id <= 9; ++id) Challenges::SetStatus(id, ModeTp::Normal, ChallengeSuccess);
    ASSERT_TRUE(Board(30) && OpenMenu() && TapWhenReady("btn_hard"));
    Wait(0.3f);
    EXPECT_EQ(TextOf("lock_Count"), "9/10");
    Challenges::SetStatus(10, ModeTp::Normal, ChallengeSuccess);
    const int price = ConfigMgr::Instance().dicChallengeLevel.Find(1)->unlock_coin_hard;
    Levels().userDataManager->userData.gold = price - 1;
    ASSERT_TRUE(TapWhenReady("btn_normal") && TapWhenReady("btn_hard"));
    ASSERT_TRUE(TapWhenReady("btn_buy"));
    EXPECT_EQ(Gold(), price - 1);
    EXPECT_EQ(Challenges::Status(1, ModeTp::Hard), NotBuy);
    Levels().userDataManager->AddGold(1);
    ASSERT_TRUE(TapWhenReady("btn_buy"));
    EXPECT_EQ(Gold(), 0);
    ASSERT_TRUE(KillAndRestart() && OpenGame());
    EXPECT_EQ(Gold(), 0);
    EXPECT_EQ(Challenges::Status(1, ModeTp::Hard), FirstChallenge);
    ASSERT_TRUE(OpenMenu() && TapWhenReady("btn_hard") && TapWhenReady("btn_challenge") &&
                Plays(M::ChallengeHardLevelModel));
    EXPECT_TRUE(Game().limits.HasTime());
}

TEST_F(ParkingChallenges, TabsHoldAHundredEach) {
    auto& rows = ConfigMgr::Instance().dicChallengeLevel;
    for (int id = 41; id <= 650; ++id) {
        ChallengeLevelConfig row = *rows.Find(1);
        row.id = id, row.level_id = id > 600 ? 500 : 20;
        rows.Add(id, row);
    }
    Levels().ChallengeLevelCount = 650;
    for (int id = 1; id <= 650; ++id) Challenges::SetStatus(id, ModeTp::Normal, id <= 520 ? ChallengeSuccess : NotBuy);
    ASSERT_TRUE(Board(30) && OpenMenu());
    EXPECT_EQ(Challenges::GetFirstUnpassedOffset(501, 600, ModeTp::Normal), 20);
    EXPECT_EQ(Challenges::GetFirstUnpassedOffset(1, 100, ModeTp::Normal), 0) << "all are won";
    EXPECT_TRUE(Challenges::IsGroupOpen(501, 600, ModeTp::Normal));
    EXPECT_FALSE(Challenges::IsGroupOpen(601, 650, ModeTp::Normal));
    Wait(1);
    Shot("parking-challenge-tabs");
    const auto shows = [](std::string_view number) {
        const auto texts = Scenes::FindComponents<Text>();
        return std::any_of(texts.begin(), texts.end(), [&](const Text* text) {
            return text->Owner()->Name() == "txt_challengeNumber" && text->text == number;
        });
    };
    EXPECT_TRUE(shows("521")) << "the first one to play is in view";
    const auto edges = Find("ScrollViewLevelGroup")->Corners(), tab = Find("choose")->Corners();
    EXPECT_TRUE(tab[0].x > edges[0].x && tab[2].x < edges[2].x) << "and so is its hundred";
    ASSERT_TRUE(TapWhenReady("btn_goto") && TapWhenReady("btn_normal"));
    EXPECT_TRUE(shows("201")) << "this grade is shown already: the chosen tab stays";
    ASSERT_TRUE(TapWhenReady("btn_close"));
    EXPECT_TRUE(WaitToPlay());
}

TEST_F(ParkingChallenges, ABossIsOfferedPlayedAndPaidOrDeclined) {
    ASSERT_TRUE(Player::Board(14));
    const auto toBoss = [&] {
        const int level = Levels().GetlevelID();
        Game().GameEnd();
        return WaitUntil([&] {
            for (const char* button : {"btn_continue", "btn_continue01", "RaceStartUI/Board/Btn_Close"})
                TapIfSeen(button);
            return Levels().GetlevelID() > level && IsOpen("BossChalengeUI");
        });
    };
    ASSERT_TRUE(toBoss() && TapWhenReady("Btn_Play"));
    Wait(0.2f);
    EXPECT_FALSE(IsOpen("tavik_GamePlayNewUI")) << "its buttons would stand over a board that goes";
    ASSERT_TRUE(Plays(M::BossChallengeLevelModel));
    EXPECT_TRUE(IsOpen("BossLevelUI"));
    Shot("parking-boss");
    const int before = Gold();
    ASSERT_TRUE(WinByHand("GameChallengeSuccessUI"));
    EXPECT_EQ(Gold(), before + ConfigMgr::Instance().dicHardLevel.Find(1)->reward_coin);
    ASSERT_TRUE(TapWhenReady("btnNext") && Plays(M::LevelModel));
    EXPECT_EQ(Levels().GetlevelID(), 15);
    EXPECT_FALSE(IsOpen("BossChalengeUI")) << "once a level";
    ASSERT_TRUE(Player::Board(19) && toBoss());
    // The system ends the app in front of the question: it is asked again, about the same boss.
    const int boss = Levels().CurrentID;
    ASSERT_TRUE(KillAndRestart() && TapWhenReady("Parking") && WaitForWindow("BossChalengeUI"));
    EXPECT_EQ(Levels().CurrentID, boss);
    ASSERT_TRUE(TapWhenReady("Btn_No") && Plays(M::LevelModel));
    EXPECT_EQ(Levels().CurrentID, 20);
    EXPECT_TRUE(PlayLevel() && GoOn());
}

TEST_F(ParkingChallenges, TheListEndsAboveTheBanner) {
    const auto end = [&] {
        EXPECT_TRUE(OpenMenu());
        const float y = OnCanvas(Find("ScrollView")->Corners()[0]).y;
        UIModule::I().CloseForName("GameChallengeMenuUI");
        return y;
    };
    const float usual = end();
    ZephSDK::HostPhone::I().settings.answers["getBannerSizeScale"] = "0.1";
    EXPECT_NEAR(end(), usual, 1) << "there is none before its level";
    ConfigMgr::Instance().settingConfig.BannerLevel = 1;
    EXPECT_NEAR(end(), usual + 128, 2);
}

/// In winter a boss and each new challenge also bring things to collect, more for a video.
TEST_F(ParkingChallenges, TheWinterLayouts) {
    ActControl& seasons = ActControl::I();
    seasons.isDuringChristmasAct = true;
    seasons.ChristmasItemNum = 3;
    ASSERT_TRUE(Board(12) && OpenMenu() && TapWhenReady("btn_challenge") && Plays(M::ChallengeLevelModel));
    const int before = Gold(), reward = ConfigMgr::Instance().dicChallengeLevel.Find(1)->reward_coin;
    ASSERT_TRUE(WinByHand("GameChallengeSuccessUI"));
    EXPECT_EQ(TextOf("Txt_ChristmasNum"), "+3");
    EXPECT_FALSE(Find("btnNext"));
    EXPECT_TRUE(WaitFor("btn_next", 2));
    Wait(1);
    Shot("parking-winter-challenge");
    ASSERT_TRUE(TapWhenReady("btn_next") && Plays(M::LevelModel));
    EXPECT_EQ(Gold(), before + reward);

    ASSERT_TRUE(Player::Board(14));
    Game().GameEnd();
    ASSERT_TRUE(WaitUntil([&] {
        for (const char* button : {"btn_continue", "btn_continue01", "RaceStartUI/Board/Btn_Close"}) TapIfSeen(button);
        return IsOpen("BossChalengeUI");
    }));
    Wait(1);
    const auto& times = ConfigMgr::Instance().settingConfig.GoldMultiply;
    EXPECT_NE(TextOf("Txt_ChristmasNum").find(ToText(3 * *std::max_element(times.begin(), times.end()))),
              std::string::npos);
    Shot("parking-winter-boss-offer");
    ASSERT_TRUE(TapWhenReady("Btn_Play") && Plays(M::BossChallengeLevelModel));
    const int gold = Gold();
    ASSERT_TRUE(WinByHand("GameChallengeSuccessUI"));
    Shot("parking-winter-boss");
    NextVideo("watched");
    ASSERT_TRUE(TapWhenReady("btn_watchVedio") && Plays(M::LevelModel));
    EXPECT_EQ(Gold(), gold + ConfigMgr::Instance().dicHardLevel.Find(1)->reward_coin)
        << "the video is for the other things";

    seasons.ChristmasItemNum = 0;
    ASSERT_TRUE(OpenMenu() && TapWhenReady("btn_challenge") && Plays(M::ChallengeLevelModel));
    ASSERT_TRUE(WinByHand("GameChallengeSuccessUI") && WaitFor("btn_next", 3));
    EXPECT_FALSE(Find("btn_watchVedio")) << "nobody watches one for nothing";
    ASSERT_TRUE(TapWhenReady("btn_next") && Plays(M::LevelModel));
    EXPECT_EQ(Errors(), "");
}

}  // namespace
}  // namespace Proj_Tavik
