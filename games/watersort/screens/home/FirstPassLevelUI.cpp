#include "games/watersort/screens/home/FirstPassLevelUI.h"

#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "games/watersort/services/AdControl.h"
#include "shell/widgets/LetRest.h"

namespace DrombPuzzle::UI::MainMenu {

FirstPassLevelUI::FirstPassLevelUI()
    : BaseUI(EUINode::UITip), effect(ProcessControl::I().isOpenIOS_CSK ? 1014 : 1008) {}

void FirstPassLevelUI::InitializeComponent() {
    BaseUI::InitializeComponent();
    UtilityHelper::ChangeFont(gameObject.Get());
    PlayerProgress::I().SetIsHaveShowOncePassPop(true);
    AdControl::I().ShowBanner();
    effect.PlayEffect(gameObject.Get());
}

void FirstPassLevelUI::OpenLater() {
    BaseUI::OpenLater();
    AddClick(imgMask, &FirstPassLevelUI::CloseSelf);
    LetRest(imgMask.Object());  // it comes by itself, where "Play" is tapped
}

void FirstPassLevelUI::CloseBefore() {
    BaseUI::CloseBefore();
    AdControl::I().HideBanner();
    effect.CloseEffect();
}

}  // namespace DrombPuzzle::UI::MainMenu
