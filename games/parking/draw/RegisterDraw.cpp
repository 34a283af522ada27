#include "framework/data/AddClasses.h"
#include "games/parking/draw/LuckyDrawControl.h"
#include "games/parking/draw/LuckyDrawUI.h"

namespace Proj_Tavik {

void RegisterDraw(ClassRegistry& registry) {
    using namespace UI::MainMenu;
    GameFramework::AddRecords<LuckyDrawManager>(registry, "Proj_Tavik");
    GameFramework::AddAll<LuckyDrawUI, LuckyItem, LuckyDrawTipItem>(registry);
}

}  // namespace Proj_Tavik
