#include "games/watersort/modes/PlayerProgress.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/DataManagerPool.h"
#include "framework/tools/Utils.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/Lists.h"
#include "games/watersort/data/MainFunPropManagers.h"
#include "games/watersort/data/Messages.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/data/SaveRecords.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/modes/LevelMode.h"

namespace DrombPuzzle {

using GameFramework::DataManagerPool, GameFramework::Utils;

// --- the record ---

void PlayerProgress::LoadProgress() {
    levelManager.Find();
    if (levelManager) levelManager.Get()->Repair();  // the coins to begin with, now that the tables are there
    TakeOverOldRecords();
    ReadRestartNumRecode();
}

void PlayerProgress::TakeOverOldRecords() {
    const auto home = DataManagerPool::GetModel<HomeLevelDataManager>();
    if (home && home->data()) {
        LevelEvents::TellAll(&LevelEvents::OnOldRecords);
        for (const int level : home->data()->HaveOnceComplete) AddInOnceComLv(level);
        SetIsHaveShowOncePassPop(home->data()->isHasPopFirstPassUI);
        SetIsUnlockSavePort(home->data()->isUnlockSavePort);
    }
}

void PlayerProgress::SaveIfChanged() {
    if (std::exchange(unsaved, false)) DataManagerPool::SaveSoon();
}

// --- normal levels ---

void PlayerProgress::SetCurLevelIndex(int level) {
    levelManager->curleveIndex = level;
    SaveSoon();
}

void PlayerProgress::SetCurMaxLevelIndex(int level) {
    if (levelManager->curMaxLevelIndex == level) return;
    levelManager->curMaxLevelIndex = level;
    SaveSoon();
}

int PlayerProgress::WonLevel(LevelModelConst::LevelModelType mode) const {
    const auto place = static_cast<size_t>(mode);
    return place < levelManager->wonLevels.size() ? levelManager->wonLevels[place] : 0;
}

void PlayerProgress::SetWonLevel(int level) {
    const auto place = static_cast<size_t>(Mode().levelModelType);
    if (place >= levelManager->wonLevels.size()) levelManager->wonLevels.resize(place + 1);
    levelManager->wonLevels[place] = level;
    SaveSoon();
}

// --- coins and piggy bank ---

void PlayerProgress::SetCurCoinNum(int coins) {
    levelManager->coinNum = coins;
    SaveSoon();
    LevelEvents::TellAll(&LevelEvents::OnCoins);
}

void PlayerProgress::AddCoin(int coins) {
    SetCurCoinNum(Utils::Sum(CurCoinNum(), coins));
    LevelEvents::TellAll(&LevelEvents::OnPaid, coins);
}

bool PlayerProgress::UseCoin(int coins) {
    if (CurCoinNum() < coins) return false;
    SetCurCoinNum(CurCoinNum() - coins);
    // gains are shown by whoever lets the coins fly
    GameFramework::MsgDispatcher::SendMessage(Msg::RefreshCoinShow);
    LevelEvents::TellAll(&LevelEvents::OnPaid, -coins);
    return true;
}

int PlayerProgress::savePortFillCoin() const { return Settings().savePortFillV; }

void PlayerProgress::SetCurSavePortCoinNum(int coins) {
    levelManager->savePortCoin = std::min(coins, savePortFillCoin());
    SaveSoon();
}

bool PlayerProgress::AddSavePortCoin(int coins) {
    SetCurSavePortCoinNum(Utils::Sum(CurSavePortCoinNum(), coins));
    return savePortIsFill();
}

void PlayerProgress::CheckUnlockSavePort() {
    if (IsUnlockSavePort() || CurLevelIndex() <= Settings().SavePortUnlockLevel) return;
    Home::I().AddInPopUI(PopUIType::SavePortUnlockUI);
}

// --- first tries and restarts ---

void PlayerProgress::AddInOnceComLv(int level) {
    if (!Contains(oncePassLv(), level)) levelManager->oncePassLvs.push_back(level);
}

bool PlayerProgress::shouldShowOnceFlag() const {
    return CurMaxLevelIndex() >= Settings().oncePassFlagShow && IsOncePassLv();
}
bool PlayerProgress::isNeedOnceFlagAnim() const { return Contains(oncePassLv(), CurMaxLevelIndex()); }

void PlayerProgress::RecodeCurRestartNum() {
    if (Switches().isOpenSkipLevel) ++restartNumDic[CurLevelIndex()];
}

void PlayerProgress::ReadRestartNumRecode() {
    restartNumDic.Clear();
    for (const std::string& record : levelManager->restartNumRecod) {
        const std::vector<std::string> parts = Split(record, '_');
        restartNumDic.Add(NumberAt(parts, 0), NumberAt(parts, 1));
    }
}

void PlayerProgress::SaveRestartNumRecode() {
    levelManager->restartNumRecod.clear();
    for (const auto& [level, restarts] : restartNumDic)
        levelManager->restartNumRecod.push_back(Format("{0}_{1}", level, restarts));
}

std::vector<int>& PlayerProgress::UseAddCupLevels() {
    const auto manager = DataManagerPool::GetModel<AddCupManager>();
    return manager ? manager->data.useAddCupLevels : spareAddCupLevels;
}

// --- quick pass ---

bool PlayerProgress::IsAlreadyUnlockPassLv() const {
    return Switches().openQuickPassLv && levelManager->isAlreadyUnlockPassLv;
}

void PlayerProgress::CheckIsUnlockQuickPass() {
    if (!Switches().openQuickPassLv || IsAlreadyUnlockPassLv()) return;
    SetIsAlreadyUnlockPassLv(CurLevelIndex() > Settings().QuickPassUnlockLevel);
    SetIsFirstUnlockQucikPass(true);  // read once it is unlocked
}

}  // namespace DrombPuzzle
