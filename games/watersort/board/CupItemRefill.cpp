// How a completed tube is filled anew, where the mode does so.
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/board/CupItemCtrl.h"
#include "games/watersort/modes/LevelMode.h"

namespace DrombPuzzle {
namespace {

/// All others are back. Of several that wait for a second tube the first goes on, or they would wait for each other.
bool IsNextToGrow(const CupItemCtrl& cup) {
    const CupCtrl& board = CupCtrl::Instance();
    const std::vector<int>& coming = board.curInComingCups;
    return coming.size() < 2 ||
           (coming.front() == cup.cupItemData.index && std::all_of(coming.begin(), coming.end(), [&](int index) {
                const CupItemCtrl* other = board.itemControl.GetCupItemCtrlByIndex(index);
                return !other || (other->isRefreshDou && !other->isLeaving);
            }));
}

}  // namespace

void CupItemCtrl::TakeNextLayers() {
    LevelMode& mode = LevelMode::Current();
    isLeaving = true;
    isNextMasked = mode.IsMaskLevel();
    CupCtrl::Instance().levelDataRecoder.RefreshCupData(cupItemData.index, mode.GetNextLevelData());
    secondTube = isRefreshDou ? mode.GetNextLevelData() : "";
}

void CupItemCtrl::RefreshEndlessModelWater() {
    if (!m_cupItem) return;
    isLeaving = false;
    ResetCup(false, false);
    RefreshData(CupCtrl::Instance().levelDataRecoder.GetCupData(cupItemData.index), false);
    if (!secondTube.empty()) scope.Start(AddSecondTube(std::exchange(secondTube, "")));
}

void CupItemCtrl::RefreshData(const Tube& layers, bool isUndo) {
    isRev = isUndo;
    cupItemData.waterInfo = layers;
    if (!layers.empty()) cupItemData.waterNum = static_cast<int>(layers.size());
    waterItemCtrl.RefreshData(layers, cupItemData.waterNum, isNextMasked && !isUndo,
                              scope.Guard([this] { OnWatersRefreshed(); }));
}

void CupItemCtrl::OnWatersRefreshed() {
    OnWatersLoaded();
    if (std::exchange(isRev, false)) return;
    m_cupItem->PlayShowEff();
    LevelMode::Current().AddComCupNum(1);
    if (isRefreshDou) return;  // the second tube is still to come
    CupCtrl::Instance().RemoveCoimingCups(cupItemData.index);
    CupCtrl::Instance().TellRest();
    LevelMode::Current().SaveCurLevelCups();
}

Routine CupItemCtrl::AddSecondTube(std::string waters) {
    // tubes that pour keep their places until they are back
    co_await Until([this] { return IsNextToGrow(*this) && CupCtrl::Instance().itemControl.CheckWaterOperateIsOver(); });
    isRefreshDou = false;
    CupCtrl::Instance().itemControl.InsertBehind(*this, std::move(waters));
}

void CupItemCtrl::RevocCup() { CupCtrl::Instance().itemControl.TakeOut(*this); }

}  // namespace DrombPuzzle
