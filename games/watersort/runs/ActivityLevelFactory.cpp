#include "games/watersort/runs/ActivityLevelFactory.h"

#include "sdk/managers/ReportManager.h"

namespace DrombPuzzle {

void ActivityLevelFactory::StartActivityLevel() {
    ZephSDK::ReportManager::Instance().StartGameModel(GameFramework::MineGameModel::LevelModel);
}

}  // namespace DrombPuzzle
