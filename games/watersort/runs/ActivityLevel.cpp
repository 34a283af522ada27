#include "games/watersort/runs/ActivityLevel.h"

#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/modes/LevelMode.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "games/watersort/services/AdControl.h"
#include "games/watersort/toolkit/WindowsByName.h"

namespace DrombPuzzle {

void ActivityLevel::StartActivity() {
    if (isOpenAcitivityFunc) Data().isInActivity = true;
}

void ActivityLevel::Announce(PopUIType popup, std::initializer_list<const char*> told) {
    if (std::none_of(told.begin(), told.end(), IsWindowOpen)) Home::I().AddInPopUI(popup);
}

int ActivityLevel::ReachedLevel() { return PlayerProgress::I().ReachedLevel(); }

void ActivityLevel::CheckStartActivityLevel() {
    if (!isOpenAcitivityFunc) return;
    const int reached = ReachedLevel();
    const ActivityLevelDataBase& data = Data();
    if (data.startLevelIndex <= reached && reached <= data.endLevelIndex)
        data.isInActivity ? StartActivity() : OnActivityReady();
    else if (data.isInActivity)
        EndActivity(false);
}

bool ActivityLevel::CheckActivityLevel() {
    return isOpenAcitivityFunc && LevelMode::Current().IsOnPath() &&
           PlayerProgress::I().CurLevelIndex() >= Data().startLevelIndex;
}

bool ActivityLevel::StartActivityLevel() {
    if (!IsInActivity() || !CheckActivityLevel()) return false;
    OnStartActivityLevel();
    return true;
}

void ActivityLevel::CheckEndActivityLevel() {
    if (!IsInActivity() || !CheckActivityLevel()) return;
    UpdateActivityProgress();
    if (Data().endLevelIndex < PlayerProgress::I().CurLevelIndex()) EndActivity(true);
}

void ActivityLevel::AddReservedLevel(int level) {
    const bool isFirst = !tempList.empty() && level < tempList.back();
    tempList.insert(isFirst ? tempList.begin() : tempList.end(), level);
}

void ActivityLevel::AddReservedEvent(ActivityLevel& other, int besideStart, int besideEnd) {
    if (!other.isOpenAcitivityFunc) return;
    AddReservedLevel(other.Data().startLevelIndex + besideStart);
    AddReservedLevel(other.Data().endLevelIndex + besideEnd);
}

void ActivityLevel::AddReservedDiamondLevels(int offset) {
    if (!Switches().isOpenWorldTraActivity) return;
    for (const auto& [level, puzzle] : ConfigMgr::Instance().diamondPlaxpuzzleUnlockDic)
        AddReservedLevel(level + offset);
}

int ActivityLevel::SkipReservedLevels(int level) {
    for (const int reserved : std::exchange(tempList, {})) level += reserved == level;
    return level;
}

void ActivityLevel::ReportActivityReward(int value) {
    if (isOpenAcitivityFunc) AdControl::I().ReportActivityReward(activityLevelType, value);
}

}  // namespace DrombPuzzle
