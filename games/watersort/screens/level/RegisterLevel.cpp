#include "framework/data/AddClasses.h"
#include "games/watersort/board/views/CupItem.h"
#include "games/watersort/board/views/Shimmer.h"
#include "games/watersort/board/views/WaterItem.h"
#include "games/watersort/screens/level/LevelPopups.h"
#include "games/watersort/start/RegisterGame.h"
#include "games/watersort/sticks/MainFun_StickModelUI.h"

namespace DrombPuzzle {

void RegisterLevelClasses(ClassRegistry& registry) {
    using namespace UI::MainMenu;
    AddLiquidShaders();
    Shimmer::AddShader();
    GameFramework::AddAll<TubeBody, TubeClip, MainFunUI, MainFun_StickModelUI, CupItem, WaterItem, ContinueGameUI,
                          GameContinueUI>(registry);
}

}  // namespace DrombPuzzle
