#include "games/watersort/runs/RaceLevelCtrl.h"

#include "games/watersort/data/ConfigHelper.h"
#include "games/watersort/data/Lists.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/data/SaveRecords.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "games/watersort/runs/ActivityLevelFactory.h"
#include "games/watersort/services/AdControl.h"
#include "sdk/managers/ReportManager.h"

namespace DrombPuzzle {

RaceLevelCtrl::RaceLevelCtrl() : SavedActivityLevel(ActivityLevelType::RaceLevel, !Switches().isOpenChampionship) {
    if (!isOpenAcitivityFunc) return;
    RaceLevelData& data = Data();
    if (data.startLevelIndex < 1) {
        data.startLevelIndex = Settings().CompeteStart;
        data.endLevelIndex = data.startLevelIndex + Settings().CompeteCount;
    }
    UpdateOldData();
    ReadRaceInfo();
    if (manager) manager.Get()->beforeSave = {this, [this] { RaceDataToStr(); }};
}

const std::vector<int>& RaceLevelCtrl::Rewards() const { return Settings().raceReward; }
const std::vector<int>& RaceLevelCtrl::Speeds() const { return Settings().PlayerRaceProSp; }

void RaceLevelCtrl::UpdateOldData() {
    const auto home = GameFramework::DataManagerPool::GetModel<HomeLevelDataManager>();
    if (!home || !home->data()) return;
    RaceLevelData& data = Data();
    data.startLevelIndex = home->data()->CompeteStartLevel;
    data.endLevelIndex = home->data()->CompeteEndLevel;
    const auto races = GameFramework::DataManagerPool::GetModel<RaceManager>();
    if (!races || !races->raceData()) return;
    const RaceData& old = *races->raceData();
    if (old.racePlayerNameKey.size() != old.racePlayerComPros.size()) return;
    const auto& waiting = home->data()->waitPopUINames;
    const auto waits = [&](int result) { return Contains(waiting, result); };
    data.isInActivity = old.isStartRace || waits(9) || waits(10);
    data.lastTimeSpan = ParseInt64(old.lastTimestampStr).value_or(0);
    data.raceAiInfos.clear();
    for (size_t i = 0; i < old.racePlayerNameKey.size(); ++i)
        data.raceAiInfos.push_back(old.racePlayerNameKey[i] + ";" + std::to_string(old.racePlayerComPros[i]));
}

// --- where it is run ---

/// A race that was missed gives way to the next one of the row.
void RaceLevelCtrl::NormalRaceShowPro() {
    RaceLevelData& data = Data();
    const int reached = ReachedLevel(), first = Settings().CompeteStart;
    const int distance = std::max(1, Settings().CompeteCount + Settings().NextCompete);
    if (data.isInActivity || (reached <= data.startLevelIndex && reached <= data.endLevelIndex)) return;
    const int missed = std::max(0, reached - first + distance - 1) / distance;
    data.startLevelIndex = first + missed * distance;
    data.endLevelIndex = data.startLevelIndex + Settings().CompeteCount;
}

void RaceLevelCtrl::CheckStartActivityLevel() {
    if (isOpenAcitivityFunc) NormalRaceShowPro();
    Competition::CheckStartActivityLevel();
}

void RaceLevelCtrl::ScheduleNextActivity() {
    const int gift = Events().giftLevelCtrl->Data().startLevelIndex;
    RaceLevelData& data = Data();
    AddReservedEvent(*Events().treasureLevelCtrl, 0, 1);
    AddReservedLevel(gift + 1);
    AddReservedDiamondLevels(1);
    data.startLevelIndex = SkipReservedLevels(data.endLevelIndex + Settings().NextCompete);
    AddReservedEvent(*Events().treasureLevelCtrl, -1, 0);
    AddReservedLevel(gift);
    AddReservedDiamondLevels(0);
    data.endLevelIndex = SkipReservedLevels(data.startLevelIndex + Settings().CompeteCount);
}

// --- the run ---

void RaceLevelCtrl::OnActivityReady() { Announce(PopUIType::RaceStartUI, {"RaceStartUI"}); }

void RaceLevelCtrl::OnStartActivityLevel() {
    ZephSDK::ReportManager::Instance().StartGameModel(GameFramework::MineGameModel::LevelModel);
    AdControl::I().ReportActivityStart(activityLevelType, Data().startLevelIndex, Data().endLevelIndex);
}

int RaceLevelCtrl::PlayerProgress() {
    return std::clamp(ReachedLevel() - Data().startLevelIndex, 0, std::max(0, curRaceLen()));
}

void RaceLevelCtrl::UpdateActivityProgress() {
    SetPlayerProgress(PlayerProgress());
    CLog::Log(Format("当前玩家进度：{0}：{1}", Player().racePro, Player().DataToStr()));
}

void RaceLevelCtrl::Advance(RaceJointData& opponent, int steps) {
    opponent.racePro = std::min(Length(), opponent.racePro + std::min(steps, Length()));
}

/// At the finish line those who were there before stay ahead.
bool RaceLevelCtrl::PlayerWinsTie(int progress) const { return progress < Length(); }

/// An ad may lie in front of the last level's result, and the app end there, or the phone lie aside.
bool RaceLevelCtrl::HasArrived() {
    return PlayerProgress::I().WonLevel(LevelModelConst::LevelModelType::NormalModel) == Data().endLevelIndex;
}

void RaceLevelCtrl::Finish() {
    ReportActivityReward(Player().raceRank);
    Competition::Finish();
    if (ReachedLevel() > Data().endLevelIndex) ScheduleNextActivity();
}

float RaceLevelCtrl::PartOf(const RaceJointData& one) const {
    return static_cast<float>(one.racePro) / static_cast<float>(std::max(1, Length()));
}
std::string RaceLevelCtrl::ProgressText(const RaceJointData& one) const {
    return Format("{0} / {1}", one.racePro, Length());
}

}  // namespace DrombPuzzle
