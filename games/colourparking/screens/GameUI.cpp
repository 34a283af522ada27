#include "games/colourparking/screens/GameUI.h"

#include "framework/core/GameFrameEntry.h"
#include "framework/data/lang/LangModule.h"
#include "games/colourparking/flow/LevelControl.h"
#include "games/colourparking/items/ItemManager.h"
#include "games/colourparking/street/WaitCarPensonGenerate.h"

namespace Proj_Pelk::UI::MainMenu {

void GameUI::Awake() {
    AddClick(btnExit, &GameFrameEntry::BackToGameGameMenu);
    AddClick(btnReplay, [] { LevelControl::I().ReplayLevel(); });
    const auto use = [](ConsumableItemType prop) {
        return [prop] { ItemControl::I().UseItem(static_cast<int>(prop), 1); };
    };
    AddClick(Btn_Sort, use(ConsumableItemType::SortCar));
    AddClick(Btn_Remove, use(ConsumableItemType::RemoveCar));
    AddClick(Btn_Refresh, use(ConsumableItemType::RefreshCar));
}

void GameUI::Refresh() {
    texLevel->SetText(LangText("GameUI.Level", LevelControl::I().GetlevelID()));
    if (const auto* line = WaitCarPensonGenerate::Instance()) UpdateCollectionProgress(line->RemainingCount(), line->TotalCount());
}

void GameUI::UpdateCollectionProgress(int remaining, int total) {
    if (isInstance) texProgress->SetText(ToText(total == 0 ? 0 : (total - remaining) * 100 / total) + "%");
}

}  // namespace Proj_Pelk::UI::MainMenu
