#include "games/watersort/skins/FoodShelf.h"

#include "framework/ui/UIExtension.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/Lists.h"
#include "games/watersort/skins/NewSkinUIControl.h"
#include "games/watersort/toolkit/WindowsByName.h"

namespace DrombPuzzle::UI::MainMenu {

// --- a food ---

void FoodItem::Awake() { AddClick(gameObject, &FoodItem::OnFoodClick); }

void FoodItem::SetData(int shown) {
    food = shown;
    GameFramework::UIExtension::SetSpriteNow(imgIcon.Get(), "pickItem" + ExtesionMethod::IntToString(food, true),
                                             "PickItem");
    imgSelect->SetActive(false);
    RefreshStateShow();
}

void FoodItem::RefreshStateShow() {
    const bool isFound = Contains(Shop().UnlockFoods(), food);
    imgLock->SetActive(!isFound);
    imgNew->SetActive(isFound && !Contains(Shop().AlreadyShowFoods(), food));
    imgIcon->SetColor(isFound ? Color::White() : Color::Hex(0x3a2a5a).WithAlpha(0.35f));
}

void FoodItem::RefreshSelect(int selected) {
    imgSelect->SetActive(food == selected && Contains(Shop().UnlockFoods(), food));
}

void FoodItem::OnFoodClick() {
    if (!Contains(Shop().UnlockFoods(), food)) return;
    AudioCtrl::PlayAudio(SoundId::Click);
    Shop().curSelectFoodIndex = food;
    OpenWindow("GetFoodShowUI", Args::Of(food, imgNew->ActiveSelf()));
    AddOnce(Shop().AlreadyShowFoods(), food);
    RefreshStateShow();
    onShown();
}

// --- all of them ---

void FoodShelf::StartLoadFoodItems(GridLayout_M* grid, std::function<void()> looked) {
    Shop().curSelectFoodIndex = -1;
    const auto show = [this, grid, looked = std::move(looked)](FoodItem& item, int place) {
        item.SetData(place + 1);
        item.onShown = [this, looked] {
            SelectFoodIndex(Shop().curSelectFoodIndex);
            looked();
        };
        grid->RefreshOneChildLayout(item.gameObject.Get());
    };
    foodItems.Fill("ui/MainMenu/items/FoodItem", grid->Owner(), NewSkinUIControl::foods, show);
}

void FoodShelf::SelectFoodIndex(int food) {
    for (const Ref<FoodItem>& item : foodItems)
        if (item) item->RefreshSelect(food);
}

}  // namespace DrombPuzzle::UI::MainMenu
