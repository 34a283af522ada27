#include "games/watersort/endgames/EndgameLevelContrl.h"

#include "framework/data/AddClasses.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/endgames/Endgame_GameSettleUI.h"
#include "games/watersort/endgames/EndgameLevelItem.h"
#include "games/watersort/endgames/EndgameLevelUnlockPopUI.h"
#include "games/watersort/endgames/EndgameSelectUI.h"
#include "games/watersort/guides/ForceGuideCtrl.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/modes/LevelScreen.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "sdk/managers/ReportManager.h"

namespace DrombPuzzle {

void EndgameLevelContrl::RegisterClasses(ClassRegistry& registry) {
    using namespace UI::MainMenu;
    GameFramework::AddRecords<EndgameLevelManager>(registry, "DrombPuzzle");
    GameFramework::AddAll<EndgameLevelUnlockPopUI, EndgameSelectUI, EndgameLevelItem, Endgame_GameSettleUI>(registry);
}

std::vector<HomeEntry> EndgameLevelContrl::HomeEntries() {
    return {{.button = "btnEndgameLevelModel",
             .isShown = [] { return I().IsAlreadyUnlock(); },
             .window = "EndgameSelectUI",
             .guide =
                 [](SceneObject& button) {
                     return I().isInGuiding && ForceGuideCtrl::PointAt(button, LangConfigHelper::EndgameGuideT());
                 }}};
}

void EndgameLevelManager::UpdateDataCallBack(const std::string& json) {
    RecordManager::UpdateDataCallBack(json);
    data.curSelectLevelIndex = std::max(1, data.curSelectLevelIndex);
}

bool EndgameLevelContrl::IsAlreadyUnlock() const {
    return Switches().isOpenEndgameLevelModel && levelManager->isAreadyUnlock;
}

void EndgameLevelContrl::OnInit() {
    levelManager.Find();
    levelModelType = LevelModelType::EndgameLevel;
    LevelModelName = Settings().EndgameModelName;
    restartTipDelay = InSeconds(Settings().showRestartTipT);
    if (Switches().isOpenEndgameLevelModel) ReadLevels(LevelConfigType::EndgameLevelConfig);
}

// --- unlocking ---

void EndgameLevelContrl::OnNewLevel() {
    if (!Switches().isOpenEndgameLevelModel) return;
    CheckAlreadyUnlockLv();
    CheckModelUnlock();
}
void EndgameLevelContrl::OnHome() { CheckModelUnlock(); }

void EndgameLevelContrl::CheckModelUnlock() {
    if (!Switches().isOpenEndgameLevelModel) return;
    if (!IsAlreadyUnlock() && Settings().endgameUnlockLv < PlayerProgress::I().ReachedLevel()) {
        Home::I().AddInPopUI(PopUIType::EndgameLevelUnlockPopUI);
        CheckAlreadyUnlockLv();
    } else if (IsAlreadyUnlock() && !IsComGuide()) {
        isInGuiding = true;
    }
}

void EndgameLevelContrl::CheckAlreadyUnlockLv() {
    for (const auto& [id, level] : dicLevel()) {
        if (level.unlockLvCon >= PlayerProgress::I().ReachedLevel() || IsWon(id) || IsUnlocked(id)) continue;
        levelManager->alreadyUnlockLevelIndexs.push_back(id);
        AddOnce(levelManager->unlockButNotStartIndexs, id);
    }
}

void EndgameLevelContrl::RefreshSelectIndex() {
    for (int level = 1; level <= LevelCount(); ++level)
        if (!IsWon(level)) return SetCurSelectLevelIndex(level);
}

// --- the mode ---

const LevelConfig* EndgameLevelContrl::GetModelLevelConfig() {
    const LevelConfig* row = dicLevel().Find(CurSelectLevelIndex());
    if (!row) row = dicLevel().Find(RandomHelper::Random(1, std::max(1, LevelCount())));
    if (!row) return nullptr;
    board = *row;
    if (!board.waters_endgame.empty()) board.waters = board.waters_endgame;
    return &board;
}

void EndgameLevelContrl::OnModelLevelStart() { ZephSDK::ReportManager::Instance().StartGameModel(LevelModelName); }

void EndgameLevelContrl::EnterModel() {
    LevelModelControl::EnterModel();
    std::erase(levelManager->unlockButNotStartIndexs, CurSelectLevelIndex());
}

void EndgameLevelContrl::ComOneLevel() {
    if (!IsAlreadyUnlock()) return;
    AddOnce(levelManager->alreadyComLevelIndexs, CurSelectLevelIndex());
    std::erase(levelManager->alreadyUnlockLevelIndexs, CurSelectLevelIndex());
    PlayerProgress::I().SaveSoon();
}

void EndgameLevelContrl::ExitModel(bool backHome, bool isPassLevelBack) {
    if (backHome) Home::I().AddInPopUI(PopUIType::EndgameLevelSelectUI);
    LevelModelControl::ExitModel(backHome, isPassLevelBack);
}

/// While nothing can be poured: there for two seconds, gone for a while, and again.
void EndgameLevelContrl::Updata(float elapse, float) {
    constexpr float shownSeconds = 2, atOnce = 10;
    if (!isInModelState) return;
    const auto show = [this](bool on) {
        if (std::exchange(restartTipShown, on) == on) return;
        restartTipTimer = 0;
        if (auto* screen = LevelScreen::Shown()) screen->RefreshRestartGuideTipShow(on);
    };
    if (!noWayIsShow) {
        show(false);
        restartTipTimer = atOnce;
        return;
    }
    restartTipTimer += elapse;
    if (restartTipTimer >= (restartTipShown ? shownSeconds : restartTipDelay)) show(!restartTipShown);
}

}  // namespace DrombPuzzle
