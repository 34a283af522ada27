#pragma once
#include "games/watersort/toolkit/PooledItems.h"
#include "shell/widgets/AutoLayout_M.h"

namespace DrombPuzzle::UI::MainMenu {

/// A food of the collection: not found yet, new, or looked at last. A tap shows it large.
class FoodItem : public PooledItem {
public:
    std::function<void()> onShown;

    void Awake() override;
    void SetData(int food);
    void RefreshStateShow();
    void RefreshSelect(int selected);

    Outlet<Image> imgIcon{this, "imgIcon"};
    Outlet<SceneObject> imgNew{this, "imgNew"};
    Outlet<SceneObject> imgLock{this, "imgLock"};
    Outlet<SceneObject> imgSelect{this, "imgSelect"};

private:
    void OnFoodClick();
    int food = 0;
};

/// The shop's page of foods. They are collected on the stick mode's home, and nothing is sold here.
class FoodShelf {
public:
    /// Once; `looked` runs whenever the player has looked at one.
    void StartLoadFoodItems(GridLayout_M* grid, std::function<void()> looked);
    void SelectFoodIndex(int food);
    void RecycleFoodItems() { foodItems.Recycle(); }

private:
    PooledItems<FoodItem> foodItems;
};

}  // namespace DrombPuzzle::UI::MainMenu
