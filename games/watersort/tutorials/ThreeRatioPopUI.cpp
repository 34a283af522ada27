#include "games/watersort/tutorials/ThreeRatioPopUI.h"

#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/services/AdControl.h"
#include "games/watersort/services/VideoReward.h"
#include "games/watersort/speed/ThreeRatioUIControl.h"

namespace DrombPuzzle::UI::MainMenu {

ThreeRatioPopUI::ThreeRatioPopUI()
    : DemonstrationPopup(&SettingConfig::threeRatioAnimDataID, GuideAnimType::ThreeRatioGuide) {}

void ThreeRatioPopUI::Refresh() {
    texDec->SetText(Format(LangConfigHelper::ThreeRatioPop_Desc(), ThreeRatioUIControl::I().timeCountStartT() / 60));
}

void ThreeRatioPopUI::RegisterClickEvents() {
    DemonstrationPopup::RegisterClickEvents();
    const auto speedUp = [] { ThreeRatioUIControl::I().AddTimeCount(ThreeRatioUIControl::I().timeCountStartT()); };
    BindVideoReward(btnOpenThreeRatio.Get(), this, speedUp, [this] { CloseSelf(); });
}

void ThreeRatioPopUI::CloseBefore() {
    DemonstrationPopup::CloseBefore();
    AdControl::I().HideBanner();
}

}  // namespace DrombPuzzle::UI::MainMenu
