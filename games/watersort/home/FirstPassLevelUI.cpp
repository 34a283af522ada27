#include "games/watersort/home/FirstPassLevelUI.h"

#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "games/watersort/services/AdControl.h"

namespace DrombPuzzle::UI::MainMenu {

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
}

void FirstPassLevelUI::CloseBefore() {
    BaseUI::CloseBefore();
    AdControl::I().HideBanner();
    effect.CloseEffect();
}

}  // namespace DrombPuzzle::UI::MainMenu
