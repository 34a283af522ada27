#include "games/watersort/screens/level/RegisterLevel.h"

#include "engine/base/ClassRegistry.h"
#include "games/watersort/board/views/CupItem.h"
#include "games/watersort/board/views/Shimmer.h"
#include "games/watersort/board/views/WaterItem.h"
#include "games/watersort/screens/level/LevelPopups.h"
#include "games/watersort/sticks/MainFun_StickModelUI.h"

namespace DrombPuzzle {

void RegisterLevelClasses(ClassRegistry& registry) {
    using namespace UI::MainMenu;
    AddLiquidShaders();
    Shimmer::AddShader();
    registry.Add<TubeBody>();
    registry.Add<TubeClip>();
    registry.Add<MainFunUI>();
    registry.Add<MainFun_StickModelUI>();
    registry.Add<CupItem>();
    registry.Add<WaterItem>();
    registry.Add<ContinueGameUI>();
    registry.Add<GameContinueUI>();
}

}  // namespace DrombPuzzle
