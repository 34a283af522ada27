#include "games/watersort/screens/home/RegisterHome.h"

#include "games/watersort/screens/home/HomeLevelItem.h"
#include "games/watersort/screens/home/HomeMenuUI.h"
#include "games/watersort/screens/home/LoadingUI.h"
#include "games/watersort/screens/toolkit/AutoLayout_M.h"
#include "games/watersort/screens/toolkit/NorSliderScrollRect.h"
#include "games/watersort/screens/toolkit/ScrollBarAutoRaw.h"
#include "games/watersort/screens/toolkit/Sway.h"
#include "games/watersort/screens/toolkit/SwfitNodeMono.h"
#include "games/watersort/screens/toolkit/UIDragEventPass.h"
#include "games/watersort/screens/toolkit/UScrollRectHor.h"
#include "games/watersort/screens/toolkit/VFXClip_M.h"

namespace DrombPuzzle {

namespace {

template <class... Classes>
void AddAll(ClassRegistry& registry) {
    (registry.Add<Classes>(), ...);
}

}  // namespace

void RegisterHomeClasses(ClassRegistry& registry) {
    using namespace UI::MainMenu;
    AddAll<UScrollRect, UScrollRectGrid, UScrollRectHor, NorSliderScrollRect, PageShow, NorSliderHorMono,
           UIDragEventPass, ScrollBarAutoRaw>(registry);
    AddAll<GridLayout_M, VerticalLayout_M, MidLayoutMono, SwfitNodeMono, ActivieCtrlMono, WaitFrameShow, Sway>(
        registry);
    AddAll<VFXClip_M, VFXClip, SetParSystemCol, BgSkinChange, BgMaskDeal>(registry);
    AddAll<HomeLevelItem, HomeMenuUI, LoadingUI>(registry);
    VFXClip_M::AddShader();
}

}  // namespace DrombPuzzle
