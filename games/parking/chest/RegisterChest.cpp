#include "framework/data/AddClasses.h"
#include "games/parking/chest/ChestUI.h"
#include "games/parking/chest/CollectKeyUI.h"

namespace Proj_Tavik {

void RegisterChest(ClassRegistry& registry) {
    using namespace UI::MainMenu;
    GameFramework::AddAll<CollectKeyUI, ChestUI, ChestItem>(registry);
}

}  // namespace Proj_Tavik
