#include "framework/data/AddClasses.h"
#include "games/parking/skins/NewEnvSkinUI.h"
#include "games/parking/skins/SkinMall_NewUI.h"
#include "games/parking/skins/TryOutUI.h"

namespace Proj_Tavik {

void RegisterSkins(ClassRegistry& registry) {
    using namespace UI::MainMenu;
    GameFramework::AddAll<SkinMall_01UI, SkinMall_NewUI, SkinMallNewItem, NewEnvSkinUI, TryOutUI, TryOutOverUI>(
        registry);
}

}  // namespace Proj_Tavik
