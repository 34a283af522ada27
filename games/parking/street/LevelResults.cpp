#include "games/parking/street/LevelResults.h"

#include "common/statistics/GameStatistics.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/audio/UIAudioManager.h"
#include "framework/tools/CLog.h"
#include "games/parking/chest/CollectKeyControl.h"
#include "games/parking/data/Messages.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/helpers/Reports.h"
#include "games/parking/helpers/UIShowHelper.h"
#include "games/parking/race/RaceControl.h"
#include "games/parking/ranks/RankControl.h"
#include "games/parking/seasons/ActControl.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/travel/TravelControl.h"
#include "sdk/bridge/SDKToolManager.h"

using namespace GameFramework;
using Statistics = CommonGameModule::GameStatisticsExpansion;

namespace Proj_Tavik {

namespace {

constexpr int NeverByChallenge = 4007;

std::string EventName() { return ActControl::I().ReportName(Levels().CurrentActivityID); }

Routine Celebrate() {
    auto& phone = ZephSDK::SDKToolManager::Instance();
    UIAudioManager::PlaySound(1009);
    phone.VibrateStatic_Override(100, 1);
    co_await Seconds(0.1);
    phone.VibrateStatic_Override(100, 1);
}

void WinGold(GameManager& game, int reward, const std::string& source) {
    Levels().userDataManager->AddGold(reward);
    ReportMediator::ReportGoldItemAdd(reward, source, false);
    game.RewardMoney = reward;
}

// --- won, mode by mode: what a win gives is the player's before anything is shown ---

void WinNormal(GameManager& game) {
    const int level = Levels().GetlevelID();
    const LevelConfig* row = Levels().GetCurrentLevelConfig();
    WinGold(game, row ? row->reward : 0, "completeNormalLevel");
    if (const auto& earning = Levels().skinDataManager->CurEnvUnlockingGameSkinData) game.EarningSkin = earning;
    Levels().taskDataManager->AddTaskProgress(TaskTp::FinishNormalLevel, 1);
    Statistics::AddEventCount(CommonGameModule::StatisticId::LevelsToday, 1);
    RaceControl::I().CountTodayLevel();
    RankControl::I().AddDailyPassNum(1);
    ActControl::I().AddRoadTripScore(-1);  // as the settings have it
    LevelResults::UnlockSkins(ISkin::Level, level);
    if (CollectKeyControl::I().IsCollecting()) CollectKeyControl::I().CollectKey();
    auto& road = *Levels().mlevelDatamanager;
    road.data.won = true;
    RaceControl::I().RefreshLevelCounter();
    if (row) road.AddUpCumulative(row->skin_value);
    Levels().skinDataManager->OnCumulativeFinish(road.GetCumulativeFinish());
}

void WinChallenge(GameManager& game) {
    const bool hard = game.gameMode() == GameMode::ChallengeHard;
    auto& records = *Levels().m_challengeLevelDataManager;
    ChallengeLevelData& record = records.GetChallengeLevelDataWithID(game.levelID);
    int& status = hard ? record.status_hard : record.status;
    int& bestSteps = hard ? record.success_leftStep_hard : record.success_leftStep;
    bool& played = hard ? record.isPlayedChallenge : record.isPlayedNormal;

    const float factor = status == ChallengeSuccess ? 0.5f : 1.f;
    status = ChallengeSuccess;
    bestSteps = std::max(bestSteps, game.limits.Steps());
    if (hard) record.success_left_time_hard = std::max(record.success_left_time_hard, int(game.limits.Seconds()));
    game.isRePlayedChallenge = played;
    if (!std::exchange(played, true)) RankControl::I().AddChallengePassNum(1);
    records.SaveChallengeData(game.levelID);
    records.OnSave();
    const ChallengeLevelConfig* row = Tables().dicChallengeLevel.Find(game.levelID);
    const int gold = row ? hard ? row->reward_coin_hard : row->reward_coin : 0;
    WinGold(game, int(std::floor(factor * float(gold))), "completeChallengeLevel");

    LevelResults::UnlockSkins(ISkin::Challenges, game.levelID);
    Levels().taskDataManager->AddTaskProgress(TaskTp::FinishCLGLevel, 1);
    Statistics::AddEventCount(hard ? Stat::HardChallengeWon : Stat::ChallengeWon, 1);
}

void WinActivity(GameManager&) {
    const VChallengeLevelConfig* row = Levels().GetCurVChallengeConfig();
    if (!row) return;
    ActControl::I().SetVChallengeState(Levels().CurrentActivityID, row->id);
    Levels().skinDataManager->Give(row->rewardSkinID);
    ReportMediator::ReportActivityReward(EventName(), "EventLevel", row->rewardSkinID);
}

void WinBoss(GameManager& game) {
    Statistics::AddEventCount(Stat::BossWon, 1);
    const HardLevelConfig* row = Levels().GetEasyHardLevelConfig(game.levelID);
    WinGold(game, row ? row->reward_coin : 0, "completeBossChallengeLevel");
}

void WinTravel(GameManager&) {
    Statistics::AddEventCount(Stat::TravelWon, 1);
    TravelControl::I().WinStation();
}

void WinBus(GameManager& game) {
    Statistics::AddEventCount(Stat::BusWon, 1);
    const BusChallengeLevelConfig* row = Tables().dicBusChallengeLevel.Find(game.levelID);
    WinGold(game, row ? row->reward_coin : 0, "completeBusChallengeLevel");
}

struct ModeResults {
    GameMode mode;
    void (*win)(GameManager&);
    bool celebrates;
    const char* keepsOpenWhenWon = "";
    const char* keepsOpenWhenLost = "";
};
constexpr ModeResults modes[] = {
    {GameMode::Normal, WinNormal, true, "", "CollectKeyUI"},
    {GameMode::ChallengeNormal, WinChallenge, true},
    {GameMode::ChallengeHard, WinChallenge, true},
    {GameMode::VChallenge, WinActivity, false},
    {GameMode::BossChallenge, WinBoss, true},
    {GameMode::TravelModel, WinTravel, false, "CarTravelUI", "CarTravelUI"},
    {GameMode::BusChallenge, WinBus, false},
};

const ModeResults* Find(GameMode mode) {
    for (const ModeResults& one : modes)
        if (one.mode == mode) return &one;
    return nullptr;
}

}  // namespace

void LevelResults::Win(GameManager& game) {
    const ModeResults* mode = Find(game.gameMode());
    if (!mode) return;
    if (game.gameMode() == GameMode::TravelModel &&
        (UIModuleHelp::Get("TravelSuccessUI") || UIModuleHelp::Get("TravelToNewCityUI")))
        return;
    if (ActControl::I().isNotHitToFinishLevel) Statistics::AddEventCount(Stat::WonWithoutHit, 1);
    mode->win(game);
    if (mode->celebrates) game.scope.Start(Celebrate());
    UIModuleHelp::CloseAllWithUIWindow(mode->keepsOpenWhenWon);
    MsgDispatcher::SendMessage(Msg::OnActivityOver);
    MsgDispatcher::SendMessage(Msg::LevelSuccess);
}

void LevelResults::Lose(GameManager& game, ChallengeFialReason reason) {
    const ModeResults* mode = Find(game.gameMode());
    if (!mode) return;
    game.limits.StopClock();
    game.PauseGame();
    game.ChallengeFailReason = reason;
    if (game.gameMode() == GameMode::ChallengeNormal || game.gameMode() == GameMode::ChallengeHard) {
        auto& records = *Levels().m_challengeLevelDataManager;
        ChallengeLevelData& record = records.GetChallengeLevelDataWithID(game.levelID);
        int& status = game.gameMode() == GameMode::ChallengeHard ? record.status_hard : record.status;
        if (status != ChallengeSuccess) status = ChallengeFail;
        records.SaveChallengeData(game.levelID);
    }
    UIModuleHelp::CloseAllWithUIWindow(mode->keepsOpenWhenLost);
    if (BaseUI* keys = UIModuleHelp::Get("CollectKeyUI")) keys->SetVisible(false);
    MsgDispatcher::SendMessage(Msg::OnActivityOver);
    MsgDispatcher::SendMessage(Msg::HideMaskView);
    MsgDispatcher::SendMessage(Msg::LevelFail);
    if (game.gameMode() == GameMode::VChallenge) ReportMediator::ReportActivityFail(EventName(), "EventLevel");
}

void LevelResults::UnlockSkins(int unlockType, int reached) {
    for (const auto& [id, row] : Tables().dicSkinMallAfterProcessCheck) {
        if (row.skin_unlock_tp != unlockType || row.skin_unlock_condition > reached) continue;
        if (unlockType == ISkin::Challenges && id == NeverByChallenge) continue;
        if (Levels().skinDataManager->GetGameSkinDataWithID(id).get_status == GameSkinData::Missing)
            Levels().skinDataManager->Give(id);
    }
}

}  // namespace Proj_Tavik
