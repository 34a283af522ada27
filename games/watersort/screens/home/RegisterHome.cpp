#include "games/watersort/screens/home/RegisterHome.h"

#include "games/watersort/screens/home/HomeLevelItem.h"
#include "games/watersort/screens/home/HomeMenuUI.h"
#include "games/watersort/screens/home/LoadingUI.h"
#include "games/watersort/screens/toolkit/BgSkinChange.h"

namespace DrombPuzzle {

namespace {

template <class... Classes>
void AddAll(ClassRegistry& registry) {
    (registry.Add<Classes>(), ...);
}

}  // namespace

void RegisterHomeClasses(ClassRegistry& registry) {
    using namespace UI::MainMenu;
    AddAll<HomeLevelItem, HomeMenuUI, LoadingUI, BgSkinChange>(registry);
}

}  // namespace DrombPuzzle
