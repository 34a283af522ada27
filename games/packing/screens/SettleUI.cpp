#include "games/packing/screens/SettleUI.h"

#include "framework/data/DataManagerPool.h"
#include "games/packing/items/ItemManager.h"
#include "games/packing/level/LevelControl.h"

namespace Proj_Sarn::UI::MainMenu {

void SettleUI::Awake() {
    LevelControl& levels = LevelControl::I();
    textLevel->SetText(ToText(levels.GetCurrentLevel()));
    const int gold = ToInt(static_cast<double>(levels.GetPercentageScore() * static_cast<float>(levels.CurLevelGold)));
    levels.SetNextLevel();
    levels.SetLevel();
    Item::ItemManager::AddGoldCount(gold);
    DataManagerPool::SaveData();
    AddClick(btnCommonGold, &SettleUI::Claim);
}

void SettleUI::Claim() {
    LevelControl::I().StartNextLevel();
    CloseSelf();
}

}  // namespace Proj_Sarn::UI::MainMenu
