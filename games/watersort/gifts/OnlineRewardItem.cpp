#include "games/watersort/gifts/OnlineRewardItem.h"

#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/gifts/OnlineRewardControl.h"
#include "games/watersort/rewards/RewardIcon.h"

namespace DrombPuzzle::UI::MainMenu {

void OnlineRewardItem::SetData(int stage) {
    stageIndex = stage;
    const int seconds = OnlineRewardControl::I().stageTimes[static_cast<size_t>(stage)];
    TargetValueText->SetText(Format(LangConfigHelper::OnlineRewardUI_BoxT(), seconds / 60));
    ShowNextGift();
    RefreshStateShow();
}

void OnlineRewardItem::RefreshStateShow() {
    const OnlineRewardControl& time = OnlineRewardControl::I();
    const int reached = time.GetCurStage();
    const bool isOpen = stageIndex <= reached && time.IsTaken(stageIndex);
    OpenBoxImage.Object()->SetActive(isOpen);
    CloseBoxImage.Object()->SetActive(!isOpen);
    LigEffObj->SetActive(stageIndex <= reached && !isOpen);
    objTip->SetActive(stageIndex == reached + 1);
}

void OnlineRewardItem::ShowNextGift() {
    const ComRewardData gift = OnlineRewardControl::I().GetCurGiftInfo(stageIndex);
    texItemNum->SetText(ExtesionMethod::GetMulSignCoinStr(gift.RewardNum));
    ShowRewardIcon(imgItem.Get(), gift.RewardType);
}

}  // namespace DrombPuzzle::UI::MainMenu
