#pragma once
#include "framework/ui/UI.h"
#include "games/watersort/rewards/ComRewardData.h"

namespace DrombPuzzle::UI::MainMenu {

/// Shows one thing that the player has just been given. Opened with its kind, how many (of a skin: its kind), the
/// skin's number, and whether a point flies to the achievements afterwards. The next one that waits follows it.
class GetTaskRewardUI : public BaseUI {
public:
    GetTaskRewardUI() : BaseUI(EUINode::UIStory) {}
    void Awake() override;
    void OpenLater() override;
    void CloseBefore() override;
    void Dispose() override;

    Outlet<SceneObject> LigObj{this, "LigObj"};
    Outlet<Image> BGIconImg{this, "BGIconImg"};  // behind a skin
    Outlet<Image> BGItemImg{this, "BGItemImg"};  // behind a prop
    Outlet<Image> RewardIconImg{this, "RewardIconImg"};
    Outlet<Text> TextItemNum{this, "TextItemNum"};
    Outlet<Image> RewardCoinImg{this, "RewardCoinImg"};
    Outlet<Image> CoinImg{this, "CoinImg"};
    Outlet<Text> TextCoinNum{this, "TextCoinNum"};
    Outlet<Button> GetButton{this, "GetButton"};

private:
    void ShowSkin(int kind, int number);
    void FlyCoins();
};

}  // namespace DrombPuzzle::UI::MainMenu
