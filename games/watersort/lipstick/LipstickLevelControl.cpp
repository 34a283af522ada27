#include "games/watersort/lipstick/LipstickLevelControl.h"

#include "framework/data/AddClasses.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"
#include "framework/tools/RandomHelper.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/Lists.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/lipstick/GameSettle_LipstickUI.h"
#include "games/watersort/lipstick/LipStickCupItem.h"
#include "games/watersort/lipstick/LipstickStartPopUI.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/modes/LevelRules.h"
#include "games/watersort/modes/LevelScreen.h"
#include "games/watersort/path/NormalLevelControl.h"
#include "sdk/managers/ReportManager.h"

namespace DrombPuzzle {

namespace {

/// Layers of each colour, out of texts with or without the marks of hidden layers.
std::map<int, int> LayersOf(const std::vector<std::string>& tubes) {
    std::map<int, int> layers;
    for (const std::string& tube : tubes)
        for (const std::string& layer : Split(tube, '/'))
            if (const int colour = ParseInt(Split(layer + "_", '_')[0]).value_or(0); colour > 0) ++layers[colour];
    return layers;
}

}  // namespace

void LipstickLevelManager::OnSave() {
    if (auto* mode = LipstickLevelControl::TryGet()) mode->SaveCurLevelCups();
    RecordManager::OnSave();
}

void LipstickLevelControl::RegisterClasses(ClassRegistry& registry) {
    using namespace UI::MainMenu;
    GameFramework::AddRecords<LipstickLevelManager>(registry, "DrombPuzzle");
    GameFramework::AddAll<LipStickCupItem, LipstickStartPopUI, GameSettle_LipstickUI>(registry);
}

void LipstickLevelControl::OnInit() {
    levelManager.Find();
    levelModelType = LevelModelType::LipstickLevel;
    isInModelState = false;
    if (!Switches().isOpenLipstickM) return;
    ReadLevels(LevelConfigType::LipstickLevelConfig);
    LevelModelName = Settings().LipstickLevelModelName;
    if (!levelManager->HasDay()) levelManager->SetDay();
}

void LipstickLevelControl::Updata(float elapseSeconds, float) {
    if (!IsAreadyUnlock() || isInModelState) return;
    dayCheckTimer += elapseSeconds;
    if (dayCheckTimer <= 1) return;
    dayCheckTimer = 0;
    if (!levelManager->IsSameDay()) ResetTodayData();
}

// --- the set of the day ---

bool LipstickLevelControl::IsAreadyUnlock() const { return Switches().isOpenLipstickM && levelManager->isAreadyUnlock; }
int LipstickLevelControl::needLevelNum() const { return Settings().lipstickLevelNum; }

void LipstickLevelControl::OnLevel() {
    LevelControl& level = LevelControl::I();
    level.quickPassDelay = levelManager->quickPassShowOff;
    if (!Switches().isOpenLipstickM) return;
    CLog::Log(Format("CheckModelUnlock:{0}:{1}", IsAlreadyStart(), IsAreadyUnlock()));
    if (!IsAreadyUnlock() && level.ReachedLevel() >= Settings().lipstickLevelUnlockLv) {
        ResetTodayData();
        levelManager->todayComLevelNum = Settings().lipstickLevelShowR;  // the first offer waits for no wins
        levelManager->isAreadyUnlock = true;
    }
    const int cap = Settings().lipstickLevelStartCom;
    const int steps = level.curLevelConfig ? level.curLevelConfig->comStepNum : 0;  // beyond the shortest way
    if (IsAreadyUnlock() && !IsAlreadyStart()) startNeedStepNum = steps < cap ? steps / 2 : cap;
}

void LipstickLevelControl::OnPour(int pours) {
    if (!IsAreadyUnlock() || IsAlreadyStart()) return;
    curStepNum += pours;
    CheckModelStart();
}

void LipstickLevelControl::OnLevelWon() {
    if (Mode().IsOnPath()) AddLevelGap();
}

void LipstickLevelControl::AddLevelGap() {
    if (IsAreadyUnlock() && !IsAlreadyStart()) ++levelManager->todayComLevelNum;
}

bool LipstickLevelControl::CheckModelStart() {
    if (const auto* screen = LevelScreen::Shown(); screen && !screen->LeadsToLipsticks()) return false;
    LipstickLevelData& data = *levelManager;
    const int level = LevelControl::I().CurLevelIndex();
    const auto test = [](auto one, auto other, bool passed) {
        CLog::Log(Format("CheckModelStart:{0}:{1}", one, other));
        return passed;
    };
    const bool isNew = !Contains(data.normalLevelIndex_today, level);
    const int starts = Settings().lipstickLevelShowD, wins = Settings().lipstickLevelShowR;
    if (!test(IsAreadyUnlock(), IsAlreadyStart(), IsAreadyUnlock() && !IsAlreadyStart()) ||
        !test(isNew, level, isNew) || !test(data.todayStartNum, starts, data.todayStartNum < starts) ||
        !test(data.todayComLevelNum, wins, data.todayComLevelNum >= wins) ||
        !test(curStepNum, startNeedStepNum, curStepNum >= startNeedStepNum))
        return false;
    if (data.curLevelIndex > needLevelNum()) RandomTodayLevels();  // the set before is done
    data.isAlreadyStart = true;
    ++data.todayStartNum;
    curStepNum = data.todayComLevelNum = 0;
    data.normalLevelIndex_today.push_back(level);
    LevelControl::I().SaveSoon();
    GameFramework::UIModule::I().Show<UI::MainMenu::LipstickStartPopUI>();
    return true;
}

void LipstickLevelControl::ResetTodayData() {
    LipstickLevelData& data = *levelManager;
    data.normalLevelIndex_today.clear();
    data.isAlreadyStart = false;
    curStepNum = data.todayComLevelNum = data.todayStartNum = 0;
    data.SetDay();
    RandomTodayLevels();
    LevelControl::I().SaveSoon();
    if (auto* screen = LevelScreen::Shown()) screen->HideBtnEnterLipModelShow();
}

void LipstickLevelControl::RandomTodayLevels() {
    const int rows = static_cast<int>(dicLevel().Count()), count = std::min(rows, needLevelNum());
    levelManager->curLevelIndex = 1;
    levelManager->curLevelIndexs = RandomHelper::Randoms(count, 1, rows + 1).value_or(std::vector<int>());
    std::vector<int>& withTube = PlayerProgress::I().UseAddCupLevels();
    for (int place = 1; place <= count; ++place) std::erase(withTube, GetLevelReportIndex(place));
    ForgetBoard();
}

void LipstickLevelControl::ForgetBoard() {
    levelManager->levelDataStr.clear();
    levelManager->stepRecoder.clear();
}

// --- its levels ---

const LevelConfig* LipstickLevelControl::GetModelLevelConfig() {
    LipstickLevelData& data = *levelManager;
    const LevelTable& levels = dicLevel();
    if (levels.Empty()) return nullptr;
    const auto place = static_cast<size_t>(std::max(data.curLevelIndex, 1)) - 1;
    if (place >= data.curLevelIndexs.size()) data.curLevelIndexs.resize(place + 1);
    int& id = data.curLevelIndexs[place];
    if (!levels.Find(id)) id = RandomHelper::Random(1, static_cast<int>(levels.Count()));
    const LevelConfig* row = NearestPlayable(levels, id);
    if (!row) return nullptr;
    id = row->id;
    CLog::Log(Format("口红模式真实关卡：GetModelLevelConfig:{0}", id));
    if (LayersOf(data.levelDataStr) != LayersOf(row->waters)) {  // a fresh one, or kept from another table
        ForgetBoard();
        data.levelDataStr = row->waters;
    }
    return row;
}

std::string LipstickLevelControl::Title() const {
    return Format(GameFramework::LangText("Lipstick_Name"), CurLevelIndex(), needLevelNum());
}

int LipstickLevelControl::curLevelCoinNum() const { return LevelControl::I().curPassLvCoin(); }
int LipstickLevelControl::levelCoinRatio() const { return Settings().lipstickLevelCoinR; }
int LipstickLevelControl::comCoinNum() const { return Settings().lipsticklevelComCoin; }

CupItemCtrl* LipstickLevelControl::BindTube(SceneObject* object, const CupItemData& data) const {
    return BindItem<UI::MainMenu::LipStickCupItem>(object)->SetData(data);
}

void LipstickLevelControl::SaveCurLevelCups() {
    const CupCtrl* board = CupCtrl::TryGet();
    // half a board or a finished one would be the next one's
    if (!isInModelState || !IsAlreadyStart() || !board || !LevelControl::I().levelLoadCom ||
        !board->itemControl.IsLoaded() || LevelControl::I().levelCom)
        return;
    CLog::Log("数据存档！！！");
    levelManager->levelDataStr = board->itemControl.GetCurCupStrA();
    levelManager->stepRecoder = CupCtrl::Instance().levelDataRecoder.cupStepRecoder;
}

void LipstickLevelControl::ComOneLevel() {
    LipstickLevelData& data = *levelManager;
    const LevelControl& level = LevelControl::I();
    if (level.IsAlreadyUnlockPassLv() && !level.IsComQucikPassGuide()) ++data.quickPassShowOff;
    std::erase(PlayerProgress::I().UseAddCupLevels(), GetLevelReportIndex());
    ForgetBoard();
    if (++data.curLevelIndex > needLevelNum()) data.isAlreadyStart = false;
}

// --- entering and leaving ---

void LipstickLevelControl::EnterModel() {
    CLog::Log("清除步骤：ReadSaveRecode！！！");
    LevelControl::I().levelLoadCom = false;          // what stands on the screen isn't its board
    const LevelConfig* row = GetModelLevelConfig();  // may find that the kept board is none
    CupCtrl::Instance().levelDataRecoder.cupStepRecoder = row ? levelManager->stepRecoder : std::vector<std::string>();
    LevelModelControl::EnterModel();
}

void LipstickLevelControl::OnModelLevelStart() { ZephSDK::ReportManager::Instance().StartGameModel(LevelModelName); }

void LipstickLevelControl::ExitModel(bool backHome, bool) {
    CupCtrl::Instance().levelLoader.lastLevelModel = LevelModelType::LipstickLevel;
    SaveCurLevelCups();
    if (const auto& level = LevelControl::I(); level.curLvStep() > 0 && level.curStep < 0) ForgetBoard();  // lost
    LevelControl::I().SaveSoon();
    LevelControl::I().hasSticks = false;
    isInModelState = false;
    LevelControl::I().StopQuickPass();
    if (!backHome) {
        ForgetBoard();
        return EnterModel();
    }
    LevelControl::I().SetCurLevelModelType(LevelModelType::None);
    ZephSDK::ReportManager::Instance().StartGameModel(GameFramework::MineGameModel::None);
    NormalLevelControl::I().EnterModel();
}

}  // namespace DrombPuzzle
