#include "games/watersort/screens/toolkit/UtilityPopUIBase.h"

#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/screens/toolkit/UtilityWays.h"

namespace DrombPuzzle::UI::MainMenu {

void UtilityPopUIBase::InitializeComponent() {
    BaseUI::InitializeComponent();
    UtilityHelper::ChangeFont(gameObject.Get());
    if (obj) obj->SetActive(false);
}

void UtilityPopUIBase::OpenLater() {
    BaseUI::OpenLater();
    UtilityWays::UI_scaleShow(obj.Get(), scope.Guard([this] { RegisterClickEvents(); }), false);
}

}  // namespace DrombPuzzle::UI::MainMenu
