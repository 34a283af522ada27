#pragma once
#include "games/watersort/screens/results/GameSettleUI.h"

namespace DrombPuzzle::UI::MainMenu {

/// A won level of the day: what it pays, and how far the next chest is.
class GameSettle_DairlyModeUI : public GameSettleUI {
public:
    GameSettle_DairlyModeUI() { UINode = EUINode::UIPopup; }
    void Awake() override;
    void Refresh() override;
    void CloseBefore() override;

    Outlet<SceneObject> objItems{this, "objItems"};
    Outlet<Image> imgProValue{this, "imgProValue"};
    Outlet<Image> imgMask{this, "imgMask"};

protected:
    void ShowCoinReward() override { GrantPassCoins(); }
    void ShowRatioButton() override { InitRatioNeedle(); }
    void RegisterClickEvents() override;
};

}  // namespace DrombPuzzle::UI::MainMenu
