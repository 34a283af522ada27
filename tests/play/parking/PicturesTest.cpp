#include "framework/data/DataManagerPool.h"
#include "framework/data/lang/LangModule.h"
#include "games/parking/data/UIShowHelper.h"
#include "games/parking/flow/GameModeStates.h"
#include "games/parking/race/RaceControl.h"
#include "games/parking/travel/TravelControl.h"
#include "tests/play/parking/Player.h"

#include <gtest/gtest.h>

namespace Proj_Tavik {
namespace {

using GameFramework::DataManagerPool;
using GameFramework::UIModule;

/// Pictures of all screens, to look at: build/shots/parking-*.
class ParkingPictures : public testing::TestWithParam<std::pair<const char*, Vec2>> {};

TEST_P(ParkingPictures, OfAllScreens) {
    const auto [name, size] = GetParam();
    Player player(size);
    ASSERT_TRUE(player.OpenGame());
    auto& levels = player.Levels();
    levels.userDataManager->userData.gold = 130;
    auto& skins = ConfigMgr::Instance().dicSkinMallAfterProcessCheck;
    ISkin snow = *skins.Find(3000);
    snow.skin_id = 3998, snow.skin_unlock_tp = 3, snow.skin_unlock_condition = 100,
    snow.showResId = snow.skin_showResId = 2;
    skins.Add(snow.skin_id, snow);
    for (bool chinese : {false, true}) {
        GameFramework::LangModule::I().SetLangType(chinese ? GameFramework::ELangType::ZH_CN
                                                           : GameFramework::ELangType::EN);
        const auto shot = [&](const std::string& what) {
            player.Shot(Format("parking-{0}-{1}{2}", name, what, chinese ? "-zh" : ""));
            EXPECT_EQ(player.UnderTheNotch(), "") << what;
        };
        player.Game().limits.Begin({}, 12, 75);
        levels.mlevelDatamanager->data.CumulativeFinish = 40;
        levels.userDataManager->tryOutSkin = levels.userDataManager->userData.env_Skin = snow.skin_id;
        UIModule::I().GetUI("tavik_GamePlayNewUI")->Refresh();
        for (const char* window : {"", "GamePauseNewUI", "GameSettingNewUI", "GetMoreLivesUI", "TryOutUI",
                                   "TryOutOverUI", "tavik_GameComplete_01UI", "tavik_GameComplete_02UI",
                                   "GameLevelFailUI", "CollectKeyUI", "CollisionLimitUI", "SkinMall_NewUI",
                                   "NewEnvSkinUI", "SignInUI", "DailyTaskNewUI", "RoadTripUI", "ChestUI"}) {
            player.Game().RewardMoney = 20;
            player.Game().EarningSkin = GameSkinData{.skin_id = snow.skin_id};
            if (*window) UIModuleHelp::Open(window, {3001});
            player.Wait(2.6f);
            shot(*window ? window : "level");
            if (*window) UIModuleHelp::Close(window);
            GameFramework::MsgDispatcher::SendMessage(Msg::SetBtnState,
                                                      {true});  // as the button does that closes the tasks
            Clock::I().timeScale = 1;
            player.Wait(0.4f);
        }
    }
    EXPECT_EQ(player.Errors(), "");
}

TEST_P(ParkingPictures, OfRacesAndChallenges) {
    const auto [name, size] = GetParam();
    Player player(size);
    ASSERT_TRUE(player.OpenGame());
    auto& levels = player.Levels();
    levels.mlevelDatamanager->data.currentid = 30;
    levels.userDataManager->userData.gold = 130;
    const auto challenge = [&](int id) -> ChallengeLevelData& {
        return levels.m_challengeLevelDataManager->GetChallengeLevelDataWithID(id);
    };
    for (bool chinese : {false, true}) {
        GameFramework::LangModule::I().SetLangType(chinese ? GameFramework::ELangType::ZH_CN
                                                           : GameFramework::ELangType::EN);
        const auto shot = [&](const std::string& window, const std::string& what = {}) {
            if (what.empty()) UIModuleHelp::Open(window);
            player.Wait(what.empty() && window == "RaceStartUI" ? 5 : 2.6f);
            player.Shot(Format("parking-{0}-{1}{2}{3}", name, window, what, chinese ? "-zh" : ""));
            EXPECT_EQ(player.UnderTheNotch(), "") << window << what;
        };
        const auto close = [&](const char* window) {
            UIModuleHelp::Close(window);
            Clock::I().timeScale = 1;
            player.Wait(0.4f);
        };
        RaceControl& race = RaceControl::I();
        DataManagerPool::GetModel<RaceManager>()->data = {.todayPassLevel = 1};
        ASSERT_TRUE(race.CheckPopRaceUI());
        shot("RaceStartUI"), close("RaceStartUI");
        race.BeginToRace();
        levels.mlevelDatamanager->data.currentid += 4;
        player.Wait(1.5f);
        for (const char* window : {"ProcessBarUI", "RaceDetailUI"}) shot(window), close(window);
        for (int place : {2, 5}) {
            DataManagerPool::GetModel<RaceManager>()->data = {.place = place};
            const char* window = place == 2 ? "RaceGetRewardUI" : "RaceNotRewardUI";
            shot(window), close(window);
        }

        for (int id = 1; id <= 4; ++id)
            challenge(id).status = id == 4 ? ChallengeFail : ChallengeSuccess, challenge(id).success_leftStep = id;
        shot("GameChallengeMenuUI");
        player.Tap("btn_hard"), shot("GameChallengeMenuUI", "-locked");
        for (int id = 1; id <= 12; ++id) challenge(id).status = ChallengeSuccess;
        challenge(1).status_hard = ChallengeSuccess, challenge(1).success_leftStep_hard = 3,
        challenge(1).success_left_time_hard = 21;
        player.Tap("btn_normal"), player.Tap("btn_hard"), shot("GameChallengeMenuUI", "-hard");
        close("GameChallengeMenuUI");
        levels.userDataManager->userData.GuideIntervalLevel = 3;
        levels.userDataManager->userData.isFinishChallengeGuide = false;
        levels.mlevelDatamanager->data.currentid = 32;
        UIModuleHelp::Close("tavik_GamePlayNewUI");
        player.Wait(0.2f);
        shot("tavik_GamePlayNewUI");
        levels.CurrentID = 1;
        shot("BossChalengeUI"), close("BossChalengeUI");
        player.Game().RewardMoney = 60, player.Game().isRePlayedChallenge = false;
        player.Game().SetLevel(player.Levels().gameModeControl->Of(GameMode::ChallengeHard), 1, 12, 75);
        UIModuleHelp::Close("tavik_GamePlayNewUI");
        for (const char* window : {"GameChallengePlayUI", "GameChallengeSuccessUI", "GameChallengeFailUI",
                                   "BossLevelUI", "BossChallengeFailUI"})
            shot(window), close(window);
        UIModuleHelp::Open("tavik_GamePlayNewUI");
        levels.mlevelDatamanager->data.currentid = 30;
        for (int id = 1; id <= 12; ++id) challenge(id) = {.challengeID = id};
    }
    EXPECT_EQ(player.Errors(), "");
}

TEST_P(ParkingPictures, OfTheJourney) {
    const auto [name, size] = GetParam();
    Player player(size);
    ASSERT_TRUE(player.OpenGame());
    auto& levels = player.Levels();
    TravelData& travel = DataManagerPool::GetModel<TravelManager>()->data;
    levels.mlevelDatamanager->data.currentid = 60;
    for (bool chinese : {false, true}) {
        GameFramework::LangModule::I().SetLangType(chinese ? GameFramework::ELangType::ZH_CN
                                                           : GameFramework::ELangType::EN);
        const auto shot = [&](const std::string& window, const std::string& what = {}) {
            if (what.empty()) UIModuleHelp::Open(window);
            player.Wait(2.6f);
            player.Shot(Format("parking-{0}-{1}{2}{3}", name, window, what, chinese ? "-zh" : ""));
            EXPECT_EQ(player.UnderTheNotch(), "") << window << what;
        };
        levels.userDataManager->userData.gold = 80;
        UIModuleHelp::Close("tavik_GamePlayNewUI");
        shot("CarTravelUI");
        for (int passed : {3, 9, 24, 59}) {
            while (travel.passedNum < passed) TravelControl::I().WinStation();
            UIModuleHelp::Close("CarTravelUI"), player.Wait(0.4f);
            UIModuleHelp::Open("CarTravelUI"), shot("CarTravelUI", Format("-{0}", passed));
        }
        for (const char* window : {"TravelSuccessUI", "PostCardGetUI", "TravelToNewCityUI", "PostCardUI"}) {
            UIModuleHelp::Open(window, {1}), shot(window, "-won");
            UIModuleHelp::Close(window), player.Wait(0.4f);
        }
        TravelControl::I().UnLockAllPostcard();
        shot("PostCardUI"), UIModuleHelp::Close("PostCardUI");
        TravelControl::I().WinStation();
        shot("TravelSuccessUI"), UIModuleHelp::Close("TravelSuccessUI");
        UIModuleHelp::Close("CarTravelUI");
        player.Game().SetLevel(player.Levels().gameModeControl->Of(GameMode::TravelModel), 1, 12, 75);
        shot("TravelLevelUI"), UIModuleHelp::Close("TravelLevelUI");
        UIModuleHelp::Open("tavik_GamePlayNewUI");
        DataManagerPool::GetModel<TravelManager>()->UpdateDataCallBack("");
    }
    EXPECT_EQ(player.Errors(), "");
}

INSTANTIATE_TEST_SUITE_P(Sizes, ParkingPictures,
                         testing::Values(std::pair("small", Vec2(360, 640)), std::pair("middle", Vec2(720, 1280)),
                                         std::pair("tall", Vec2(1080, 2400))),
                         [](const auto& which) { return which.param.first; });

}  // namespace
}  // namespace Proj_Tavik
