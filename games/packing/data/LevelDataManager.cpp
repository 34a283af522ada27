#include "games/packing/data/LevelDataManager.h"

namespace Proj_Sarn {

void LevelDataManager::UpdateDataCallBack(const std::string& json) {
    RecordManager::UpdateDataCallBack(json);
    data.CurrentLevel = std::clamp(data.CurrentLevel, 1, GameFramework::HighestLevel);
}

void LevelDataManager::GMSkipLevel(int level) {
    data.CurrentLevel = std::max(level, 1);
    OnSave();
}

void TestDataManager::OnInit() {
    Log::Info("TestDataManager->OnInit");
    Log::Info("str:" + ReadLocalData());
}

void TestDataManager::OnSave() {
    Log::Info("TestDataManager->OnSave");
    SaveLocalData(text);
}

void TestDataManager::OnRelease() { Log::Info("TestDataManager->OnRelease"); }

}  // namespace Proj_Sarn
