#include "games/watersort/sticks/StickPickStrategy.h"

#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/sticks/CupStickControl.h"
#include "games/watersort/sticks/StickItemCtrl.h"

namespace DrombPuzzle {

void StickPickStrategy::CupUp() {
    m_cupItemCtrl->PreOperateBallUp();
    m_cupItemCtrl->StartBallsMove(CupStickControl::Instance().FoodupSpParam());
}

void StickPickStrategy::CupDown() {
    m_cupItemCtrl->PreOperateBallDown();
    m_cupItemCtrl->StartBallsMove(CupStickControl::Instance().FoodDownSpParam());
}

bool StickPickStrategy::Fits(const StickItemCtrl& target) const {
    return target.CurCanReceiveNum() > 0 &&
           (target.IsEmptyCup() || target.pushWaterStrategy.ParePushColorID == ParePushColorID);
}

bool StickPickStrategy::CheckIsCanPushTo(StickItemCtrl* target) const {
    if (!target) return false;
    if (Fits(*target)) return true;
    if (ProcessControl::I().stickModelOpenTip)
        UtilityHelper::ShowTips(target->CurCanReceiveNum() > 0 ? LangConfigHelper::StickModel_DiffTip()
                                                               : LangConfigHelper::StickModel_FillTip());
    return false;
}

void StickPickStrategy::ParePushWater() {
    StickItemCtrl& source = *m_cupItemCtrl;
    Ref<StickItemCtrl>& selected = CupStickControl::Instance().itemControl.CurSelectStickItem;
    const Ref<StickItemCtrl> target = std::exchange(selected, nullptr);
    source.cupItemData.operateWaterNum = std::min(source.CurCanPushNum_Top(), target->CurCanReceiveNum());
    target->AddSortingOrder();
    CupCtrl::Instance().levelDataRecoder.RecodeCupStep(source.cupItemData.index, target->cupItemData.index,
                                                       source.cupItemData.operateWaterNum, ParePushColorID, 0, 0);
    target->pushWaterStrategy.RefreshParePushColorID(ParePushColorID);
    source.GetOperateBall();
    source.OperaBallsToCup(*target);
    LevelControl::I().StepOperate(-1);
}

void StickPickStrategy::PareReceiveWater() { m_cupItemCtrl->CheckCupIsCom(false); }

void StickPickStrategy::RefreshParePushColorID(int kind) {
    ParePushColorID = kind != 0 ? kind : m_cupItemCtrl->GetPareOperateColorID_Top();
}

}  // namespace DrombPuzzle
