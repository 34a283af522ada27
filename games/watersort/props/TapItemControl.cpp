#include "games/watersort/props/TapItemControl.h"

#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/board/CupItemCtrl.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/props/MainFunUICtrl.h"
#include "games/watersort/toolkit/WindowsByName.h"

namespace DrombPuzzle {

TapItemControl::TapItemControl() : SavedProp(ItemType::AddTap) {
    CupCtrl::Instance().faucet = this;
    isNeedGray = true;
    guideStr = GameFramework::LangText("Guide_Tap");
    grayTipStr = LangConfigHelper::ItemAlreadyUse_Tip();
    Begin();
}

void TapItemControl::ReadOldPropData(const PropData& old) {
    SetCurHaveNum(old.curHaveTapItemNum);
    Record().showGuideTime = old.tapGuideShowT;
}

bool TapItemControl::IsCanClickItem() const { return Cups().CheckWaterOperateIsOver(); }

void TapItemControl::Use(int num, bool fromButton) {
    int& tutorials = Record().showGuideTime;
    if (fromButton && tutorials > 0 && OpenWindow("ItemUseGuideUI")) return;
    if (!fromButton && tutorials > 0) --tutorials;  // the tutorial's own button
    SavedProp::Use(num, true);
}

bool TapItemControl::PropOperate() {
    SetTapState();
    isUsing = true;
    haveTapOpera = false;
    Screen().CheckCurLevelIsHaveWay();
    return true;
}

void TapItemControl::SetTapState() {
    for (const auto& cup : Cups().cupItemCtrls) {
        if (!cup) continue;
        cup->SetTapState(false, true);
        if (!cup->IsEmptyCup() && cup->waterItemCtrl.waterOpAccessor)
            cup->waterItemCtrl.waterOpAccessor->GetPareOperateColorID(false);
    }
}

void TapItemControl::UseOver() {
    SavedProp::UseOver();
    haveTapOpera = false;
}

}  // namespace DrombPuzzle
