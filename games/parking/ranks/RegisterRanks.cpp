#include "framework/data/AddClasses.h"
#include "games/parking/ranks/RankUI.h"

namespace Proj_Tavik {

void RegisterRanks(ClassRegistry& registry) {
    using namespace UI::MainMenu;
    GameFramework::AddRecords<RankManager>(registry, "Proj_Tavik");
    GameFramework::AddAll<RankUI, RankItem>(registry);
}

}  // namespace Proj_Tavik
