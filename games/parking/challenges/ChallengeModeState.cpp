#include "games/parking/challenges/ChallengeModeState.h"

#include "common/statistics/GameStatistics.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/ranks/RankControl.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/LevelResults.h"

namespace Proj_Tavik {

int ChallengeModeState::GetLoopLevelID(int id) const {
    return LevelLoop::HalfTable(id, int(Tables().dicChallengeLevel.Count()));
}

std::optional<LevelToPlay> ChallengeModeState::FindLevel() const {
    const auto* row = Tables().dicChallengeLevel.Find(GetLoopLevelID(Levels().CurrentID));
    if (!row) return {};
    return LevelToPlay{row->id, row->load_level_id, row->step_limit, hard ? row->hard_limit_time : 0};
}

void ChallengeModeState::OnWon(GameManager& game) {
    auto& records = *Levels().m_challengeLevelDataManager;
    ChallengeLevelData& record = records.GetChallengeLevelDataWithID(game.levelID);
    int& status = record.Status(hard);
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
    LevelResults::PayGold(game, int(std::floor(factor * float(gold))), "completeChallengeLevel");

    LevelResults::UnlockSkins(ISkin::Challenges, game.levelID);
    Tasks().AddTaskProgress(TaskTp::FinishCLGLevel, 1);
    CommonGameModule::GameStatisticsExpansion::AddEventCount(hard ? Stat::HardChallengeWon : Stat::ChallengeWon, 1);
    LevelResults::Celebrate(game);
}

void ChallengeModeState::OnLost(GameManager& game) {
    auto& records = *Levels().m_challengeLevelDataManager;
    int& status = records.GetChallengeLevelDataWithID(game.levelID).Status(hard);
    if (status != ChallengeSuccess) status = ChallengeFail;
    records.SaveChallengeData(game.levelID);
}

}  // namespace Proj_Tavik
