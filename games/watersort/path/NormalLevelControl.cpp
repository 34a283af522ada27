#include "games/watersort/path/NormalLevelControl.h"

#include "framework/tools/CLog.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/modes/LevelRules.h"
#include "games/watersort/runs/ActivityLevelFactory.h"

namespace DrombPuzzle {

void NormalLevelControl::OnInit() {
    haveRecord = false;
    CLog::Log(Format("haveRecord:{0}", haveRecord));
    const auto file = static_cast<LevelConfigType>(ProcessControl::I().curLevelConfigType());
    ReadLevels(file);
    levelModelType = LevelModelType::NormalModel;
    CLog::Log(Format("普通关卡模式使用：{0}", file));
    isInModelState = false;
}

void NormalLevelControl::OnLevelsRead() { LevelEvents::TellAll(&LevelEvents::OnPathRead); }

// --- which level ---

const LevelConfig* NormalLevelControl::GetModelLevelConfig() {
    CLog::Log(ToText(LevelControl::I().CurLevelIndex()));
    return GetRealLvConfig(LevelControl::I().CurLevelIndex());
}

int NormalLevelControl::GetLevelReportIndex() { return LevelControl::I().CurLevelIndex(); }

bool NormalLevelControl::IsMaskLevel() const {
    constexpr int covered = 3;
    const LevelConfig* row = LevelControl::I().curLevelConfig;
    return row && row->Difficult == covered;
}

/// It also answers while no mode runs.
bool NormalLevelControl::IsOnPath() const {
    return LevelControl::I().CurLevelModelType() == LevelModelType::NormalModel;
}

std::string NormalLevelControl::Title() const {
    return IsOnPath() ? Format(LangConfigHelper::MainFunUI_Level(), LevelControl::I().CurLevelIndex()) : "";
}

SoundId NormalLevelControl::Music() const {
    RaceLevelCtrl& race = *Events().raceLevelCtrl;
    return race.IsInActivity() && race.CheckActivityLevel() ? SoundId::RaceMusic : SoundId::Music;
}

std::vector<std::string> NormalLevelControl::LevelStrings() {
    // a board that was left half played comes back as it was: only after the lipstick mode
    LevelModelType& last = CupCtrl::Instance().levelLoader.lastLevelModel;
    if (IsOnPath() && std::exchange(last, LevelModelType::NormalModel) != LevelModelType::LipstickLevel)
        haveRecord = false;
    return IsBoardKept() ? levelDataStr : LevelMode::LevelStrings();
}

const LevelConfig* NormalLevelControl::GetRealLvConfig(int levelIndex) const {
    const int row = CycleRow(levelIndex, static_cast<int>(dicLevel().Count()), Settings().cirStartLevel);
    CLog::Log(Format("当前真实关卡：{0}", row));
    return GetCurLevelConfig(row);
}

const LevelConfig* NormalLevelControl::GetCurLevelConfig(int id) const {
    const LevelTable& levels = dicLevel();
    const int count = static_cast<int>(levels.Count());
    const LevelConfig* row = levels.Find(id);
    if (!row) {
        CLog::Error("默认关卡表中不存在关卡配置:Error-" + ToText(id));
        row = levels.Find(count);
    }
    return NearestPlayable(levels, row ? row->id : id);
}

void NormalLevelControl::OnLevelDataMixed() {
    curCirMixParam =
        CycleNumber(LevelControl::I().CurLevelIndex(), static_cast<int>(dicLevel().Count()), Settings().cirStartLevel);
}

// --- entering and leaving ---

void NormalLevelControl::EnterModel() {
    if (haveRecord) CupCtrl::Instance().levelDataRecoder.cupStepRecoder = stepRecords;
    LevelModelControl::EnterModel();
}

void NormalLevelControl::OnModelLevelStart() {
    constexpr int stickLevel = 7;
    const LevelConfig* row = LevelControl::I().curLevelConfig;
    if (Switches().isAddStickModelInL && row->Difficult == stickLevel) LevelControl::I().hasSticks = true;
    Events().StartActivityLevel();
}

void NormalLevelControl::LeaveResult(bool backHome, bool isLevelUp, bool toRankPage) {
    if (toRankPage) return ExitModel_BackHomePage(PageType::RankPage, true);
    ExitModel(backHome, isLevelUp);
}

void NormalLevelControl::ExitModel(bool backHome, bool isPassLevelBack) {
    haveRecord = false;
    LevelModelControl::ExitModel(backHome, isPassLevelBack);
    LevelControl::I().StopTimeLevelCount();
}

void NormalLevelControl::RecordCurLevelData() {
    if (!isInModelState || !CupCtrl::Instance().cupAreaRect) return;  // nothing is on the screen that could be kept
    levelDataStr = CupCtrl::Instance().itemControl.GetCurCupStrA();
    stepRecords = CupCtrl::Instance().levelDataRecoder.cupStepRecoder;
    haveRecord = true;
}

}  // namespace DrombPuzzle
