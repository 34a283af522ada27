#include "engine/text/Font.h"
#include "framework/data/AddClasses.h"
#include "games/watersort/data/SaveRecords.h"
#include "games/watersort/services/AdjustToolMono.h"
#include "games/watersort/start/RegisterGame.h"

namespace DrombPuzzle {

void RegisterDataClasses(ClassRegistry& registry) {
    GameFramework::AddRecords<ADManager, HomeLevelDataManager, PropManager, RaceManager, SkinManager, SkinUIManager>(
        registry, "DrombPuzzle");
    registry.Add<AdjustToolMono>();
    registry.Add<BannerTest>();
}

}  // namespace DrombPuzzle
