#include "games/watersort/toolkit/UtilityPopUIBase.h"

#include "games/watersort/data/UtilityHelper.h"

namespace DrombPuzzle::UI::MainMenu {

void UtilityPopUIBase::InitializeComponent() {
    PopupBase::InitializeComponent();
    UtilityHelper::ChangeFont(gameObject.Get());
}

}  // namespace DrombPuzzle::UI::MainMenu
