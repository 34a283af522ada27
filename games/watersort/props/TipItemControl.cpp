#include "games/watersort/props/TipItemControl.h"

#include "framework/tools/CLog.h"
#include "games/watersort/board/Column.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/modes/LevelMode.h"
#include "games/watersort/modes/LevelScreen.h"
#include "games/watersort/props/MainFunUICtrl.h"

namespace DrombPuzzle {

namespace {
bool IsEndless() { return LevelMode::Current().RefillsTubes(); }
}  // namespace

TipItemControl::TipItemControl() : SavedProp(ItemType::TipItem) {
    CupCtrl::Instance().hint = this;
    guideStr = LangConfigHelper::MainFunUI_TipGuide();
    Begin();
}

void TipItemControl::ReadOldPropData(const PropData& old) { SetCurHaveNum(old.tipItemNum); }

bool TipItemControl::IsCanClickItem() const {
    return !(IsEndless() && !CupCtrl::Instance().curInComingCups.empty()) && SavedProp::IsCanClickItem();
}

void TipItemControl::Use(int num, bool) {
    if (curHaveNum() >= num) UseDirect(num, false);
}

bool TipItemControl::PropOperate() {
    UseTip(false);
    return true;
}

void TipItemControl::UseTip(bool isFree) {
    isUsing = true;
    isFreeTip = isFree;
    if (IsEndless()) {
        const auto step = Cups().GetNextStep();
        return OnTipStepResult(step ? &*step : nullptr, step.has_value());
    }
    Tubes board;
    Cups().GetCurCupDatas(board);
    CupCtrl::Instance().levelDataRecoder.UpdateLevelDatas(board);
    calIsOver = false;
    const auto& faucet = Screen().tapItemControl;
    solver.GetSolution(
        std::move(board), CupCtrl::Instance().levelLoader.CurCupWaterNum(),
        [this](const IStep* step, bool found, int) { OnTipStepResult(step, found); }, faucet && faucet->isStartUse);
}

void TipItemControl::OnTipStepResult(const IStep* step, bool found) {
    calIsOver = true;
    LevelScreen* screen = LevelScreen::Shown();
    if (found && step) {
        Column* source = Cups().GetColumnByIndex(step->from);
        Column* target = Cups().GetColumnByIndex(step->to);
        if (!source || !target) return UseOver();
        if (!isFreeTip) {
            Pay();
            if (screen) screen->RefreshLvStateTip(false, "", false);
        }
        CLog::Log(Format("使用提示:{0}->{1}", step->from, step->to));
        source->isOpenTipStep_push = true;
        target->isOpenTipStep_recei = true;
        return;  // the tubes do the rest, and end the hint
    }
    if (found) return UseOver();  // the board is sorted already
    if (Switches().tipItemUsePop) {
        UtilityHelper::ShowTips(LangConfigHelper::NoWay_btnTip());
    } else if (CupCtrl::Instance().levelDataRecoder.cupStepRecoder.empty()) {
        UtilityHelper::ShowTips(LangConfigHelper::EndlessTipNoWay_Tip());
    } else if (Screen().revoItemControl->UseDirect(1, false)) {
        if (!isFreeTip) Pay();
        if (screen) screen->RefreshLvStateTip(true, LangConfigHelper::ClickTip_NoWay(), true);
    }
    UseOver();
    CLog::Log("使用提示：无解——撤回一步");
}

void TipItemControl::Pay() {
    SetCurHaveNum(std::max(curHaveNum() - 1, 0));
    ReportItemCost(-1);
}

void TipItemControl::UseOver() {
    SavedProp::UseOver();
    solver.Cancel();
    calIsOver = true;
    for (const auto& cup : Cups().Columns())
        if (cup) cup->isOpenTipStep_push = cup->isOpenTipStep_recei = false;
}

}  // namespace DrombPuzzle
