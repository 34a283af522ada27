#include "games/drawline/screens/OverLevel.h"

#include "games/drawline/screens/CarSkinUI.h"
#include "games/drawline/screens/GMUI.h"
#include "games/drawline/screens/PauseUI.h"
#include "games/drawline/screens/race/RaceAwardUI.h"
#include "games/drawline/screens/race/RaceFailUI.h"
#include "games/drawline/screens/race/RaceInfoUI.h"
#include "games/drawline/screens/race/RaceOpenUI.h"
#include "games/drawline/screens/SelectLevelUI.h"
#include "games/drawline/screens/SpecialLevelUI.h"
#include "games/drawline/screens/TipUI.h"

namespace Proj_Quib::UI::MainMenu {

namespace {
template <class... Windows>
bool AnyOpen() {
    return (UIModule::I().GetUI<Windows>() || ...);
}
}  // namespace

bool WindowOverLevel() {
    return AnyOpen<RaceOpenUI, RaceInfoUI, RaceAwardUI, RaceFailUI, SpecialLevelUI, SelectLevelUI, PauseUI, CarSkinUI,
                   GMUI, TipUI>();
}

}  // namespace Proj_Quib::UI::MainMenu
