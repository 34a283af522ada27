#include "games/watersort/modes/ActivityLevelFactory.h"

#include "sdk/managers/ReportManager.h"

namespace DrombPuzzle {

void ActivityLevelFactory::StartActivityLevel() {
    ZephSDK::ReportManager::Instance().StartGameModel(GameFramework::MineGameModel::LevelModel);
}

}  // namespace DrombPuzzle
