#include "games/drawline/screens/OverLevel.h"

#include "games/drawline/screens/GMUI.h"
#include "games/drawline/screens/race/RaceAwardUI.h"
#include "games/drawline/screens/race/RaceFailUI.h"
#include "games/drawline/screens/race/RaceOpenUI.h"

namespace Proj_Quib::UI::MainMenu {

namespace {
template <class... Windows>
bool AnyOpen() { return (UIModule::I().GetUI<Windows>() || ...); }
}  // namespace

bool WindowOverLevel() { return AnyOpen<RaceOpenUI, RaceAwardUI, RaceFailUI, GMUI>(); }

}  // namespace Proj_Quib::UI::MainMenu
