#include "games/packing/level/LevelProgress.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/tools/CLog.h"
#include "games/packing/data/ConfigMgr.h"
#include "games/packing/data/Messages.h"
#include "games/packing/data/ProcessControl.h"
#include "sdk/bridge/SDKToolManager.h"
#include "sdk/managers/AdsManager.h"
#include "sdk/managers/AppUserManager.h"

using namespace GameFramework;

namespace Proj_Sarn {

// --- which level ---

int LevelProgress::GetCurrentLevel() const { return levelDataManager ? levelDataManager->CurrentLevel() : 1; }

LevelData& LevelProgress::GetLevelData() { return levelDataManager->GetLevelData(); }

void LevelProgress::SetNextLevel() { levelDataManager->SetNextLevel(); }

/// Those of all levels, as far as this variant of the game has their furniture.
std::vector<const FridgeConfig*> LevelProgress::Layouts() {
    const ConfigMgr& tables = ConfigMgr::Instance();
    std::vector<const FridgeConfig*> fitting;
    for (const auto& [level, row] : tables.dicLevel) {
        const FridgeConfig* layout = tables.dicFridge.Find(row.FridgeID);
        if (!layout) CLog::Error("关卡没有布局:", level);
        if (layout && !ProcessControl::I().Has(layout->InCabinet()))
            layout = layout->InCabinet() ? nullptr : tables.dicFridge.Find(row.FridgeID + FridgeConfig::CabinetTwin);
        if (layout) fitting.push_back(layout);
    }
    return fitting;
}

void LevelProgress::SetLevel() {
    const std::vector<const FridgeConfig*> layouts = Layouts();
    const int count = static_cast<int>(layouts.size());
    int level = GetCurrentLevel();
    if (level > count && ProcessControl::I().ABProcess_IsAddHZP()) {
        level = count > 6 ? (level - 7) % (count - 6) + 7 : (level - 1) % std::max(count, 1) + 1;
    } else if (level > count) {
        std::vector<int> pool;
        for (int id = count > 4 ? 4 : 1; id <= count; ++id)
            if (id != randomLevelId || count < 2) pool.push_back(id);
        if (!pool.empty()) level = randomLevelId = RandomHelper::Random(pool);
    }
    curFridge = level >= 1 && level <= count ? layouts[static_cast<size_t>(level) - 1] : nullptr;
}

bool LevelProgress::IsCabinet() const {
    const ProcessControl& switches = ProcessControl::I();
    return !switches.ABProcess_IsFridge() || (switches.ABProcess_IsAddHZP() && IsHzpLevel);
}

void LevelProgress::OpenEvaluate() {
    if (levelDataManager->IsEvaluate() || GetCurrentLevel() <= 3) return;
    levelDataManager->SetIsEvaluate(true);
    ZephSDK::AppUserManager::Instance().ShowEvaluate_M();
}

int LevelProgress::RecallCount() const { return levelDataManager ? levelDataManager->RecallCount() : 0; }
void LevelProgress::SetRecallCount(int count) { levelDataManager->SetRecallCount(count); }

// --- score ---

void LevelProgress::AddScore() {
    ++InGridBlockCount;
    MsgDispatcher::SendMessage(Msg::ScoreChange, {true});
}

void LevelProgress::ReduceScore() {
    InGridBlockCount = std::max(InGridBlockCount - 1, 0);
    MsgDispatcher::SendMessage(Msg::ScoreChange, {false});
}

float LevelProgress::GetPercentageScore() const {
    return AllBlockCount > 0 ? static_cast<float>(InGridBlockCount) / static_cast<float>(AllBlockCount) : 0;
}

// --- others ---

void LevelProgress::ShowInsert(const std::string& reason) {
    const int pause = ConfigMgr::Instance().settingConfig.InsertCD;
    if (pause < 0 || IsChallenged() || GetCurrentLevel() < 2) return;
    const int strategy = ProcessControl::chapingcelue;
    if ((strategy == 0 || strategy == 3) && std::exchange(skipNextInsert, false)) return;
    if (gameTime < static_cast<float>(pause)) return;
    CLog::LogByColor(1, 0, 0, 1, reason, "gameTime = ", gameTime);
    gameTime = 0;
    ZephSDK::AdsManager::Instance().ShowInterst(true);
}

void LevelProgress::ScreenShake(ShakeType type, int milliseconds) {
    if (GlobalData::Vibration != 1) return;
    ZephSDK::SDKToolManager::Instance().VibrateStatic_Override(
        milliseconds ? milliseconds : PlayerConst::GetShakeTime(type), static_cast<int>(type));
}

}  // namespace Proj_Sarn
