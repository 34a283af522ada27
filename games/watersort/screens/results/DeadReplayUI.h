#pragma once
#include "framework/components/UIVideoBtn.h"
#include "games/watersort/rewards/ComRewardData.h"
#include "games/watersort/toolkit/UtilityPopUIBase.h"

namespace DrombPuzzle::UI::MainMenu {

/// Nothing can be poured any more: a prop that helps, for coins or a video, or the level anew.
class DeadReplayUI : public UtilityPopUIBase {
public:
    DeadReplayUI() : UtilityPopUIBase(EUINode::UITip) {}
    void OpenLater() override;

    Outlet<Text> texCoinNum{this, "texCoinNum"};
    Outlet<Image> imgIcon{this, "imgIcon"};
    Outlet<Button> btnCoinGet{this, "btnCoinGet"};
    Outlet<Image> ImageCoin{this, "ImageCoin"};
    Outlet<Text> coinNum{this, "coinNum"};
    Outlet<UIVideoBtn> btnAdGet{this, "btnAdGet"};
    Outlet<Text> replayText{this, "replayText"};
    Outlet<Button> btnExit{this, "btnExit"};

protected:
    void RegisterClickEvents() override;

private:
    void Buy();
    void Grant();
    void Replay();
    void AfterReplay();

    ItemType replayProp = ItemType::AddCup;
};

}  // namespace DrombPuzzle::UI::MainMenu
