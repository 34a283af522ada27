#include "games/watersort/screens/home/RegisterHome.h"

#include "games/watersort/screens/home/HomeLevelItem.h"
#include "games/watersort/screens/home/HomeMenuUI.h"
#include "games/watersort/screens/home/LoadingUI.h"
#include "games/watersort/screens/toolkit/Sway.h"
#include "games/watersort/screens/toolkit/UIDragEventPass.h"

namespace DrombPuzzle {

void RegisterHomeClasses(ClassRegistry& registry) {
    using namespace UI::MainMenu;
    registry.Add<UScrollRect>();
    registry.Add<UScrollRectGrid>();
    registry.Add<PageShow>();
    registry.Add<NorSliderHorMono>();
    registry.Add<UIDragEventPass>();
    registry.Add<MidLayoutMono>();
    registry.Add<ActivieCtrlMono>();
    registry.Add<WaitFrameShow>();
    registry.Add<Sway>();
    registry.Add<BgSkinChange>();
    registry.Add<HomeLevelItem>();
    registry.Add<HomeMenuUI>();
    registry.Add<LoadingUI>();
}

}  // namespace DrombPuzzle
