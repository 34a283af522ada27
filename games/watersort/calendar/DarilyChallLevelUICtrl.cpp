#include "games/watersort/calendar/DarilyChallLevelUICtrl.h"

#include "games/watersort/calendar/DairlyChallLevelUI.h"
#include "games/watersort/calendar/EveryChallLevelCrtl.h"
#include "games/watersort/data/GameServices.h"

namespace DrombPuzzle {

using UI::MainMenu::DairlyLevelItem;

UI::MainMenu::DairlyChallLevelUI* DarilyChallLevelUICtrl::dairlyChallLevel() const {
    return GameFramework::UIModule::I().GetUI<UI::MainMenu::DairlyChallLevelUI>();
}

void DarilyChallLevelUICtrl::LoadLevelItem(std::function<void(SceneObject*, int)> place) {
    RecycleItems();
    const std::vector<int>& stages = EveryChallLevelCrtl::I().rewardStage;
    const int count = static_cast<int>(stages.size());
    rows.Fill(
        GameServices::I().normalPool, "ui/MainMenu/items/DairlyLevelItem", count,
        [this, &stages, place = std::move(place)](SceneObject* object, int number) {
            const int stage = stages[static_cast<size_t>(number)];
            place(object, stage);
            levelItems.push_back(BindItem<DairlyLevelItem>(object));
            levelItems.back()->SetData(stage, isGameSettle, number + 1);
        },
        {}, count);
}

void DarilyChallLevelUICtrl::RefreshProShow() {
    for (const Ref<DairlyLevelItem>& chest : levelItems)
        if (chest) chest->RefreshProShow();
}

void DarilyChallLevelUICtrl::RefreshOtherPreShow(int stage) {
    for (const Ref<DairlyLevelItem>& chest : levelItems)
        if (chest && chest->levelIndex != stage) chest->ShowRewardInfo(false);
}

void DarilyChallLevelUICtrl::RecycleItems() {
    rows.Stop();
    for (const Ref<DairlyLevelItem>& chest : std::exchange(levelItems, {})) {
        if (!chest || !chest->gameObject) continue;
        chest->Recycle();
        GameServices::I().normalPool.UnSpawn(chest->gameObject.Get());
    }
}

}  // namespace DrombPuzzle
