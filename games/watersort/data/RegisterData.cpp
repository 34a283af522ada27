#include "games/watersort/data/RegisterData.h"

#include "engine/base/ClassRegistry.h"
#include "engine/text/Font.h"
#include "games/watersort/data/SaveRecords.h"
#include "games/watersort/services/AdjustToolMono.h"

namespace DrombPuzzle {

void RegisterDataClasses(ClassRegistry& registry) {
    const std::string game = GameFramework::ModelRegister("DrombPuzzle");
    registry.Add<ADManager>({game});
    registry.Add<HomeLevelDataManager>({game});
    registry.Add<PropManager>({game});
    registry.Add<RaceManager>({game});
    registry.Add<SkinManager>({game});
    registry.Add<SkinUIManager>({game});
    registry.Add<AdjustToolMono>();
}

}  // namespace DrombPuzzle
