#pragma once
#include "games/drawline/line/OverLevelUI.h"

namespace Proj_Quib::UI::MainMenu {

/// The race is lost. Opened with -5 when it was broken off, which counts as the last place.
class RaceFailUI : public OverLevelUI {
public:
    RaceFailUI() : OverLevelUI(EUINode::UIPopup) {}
    void Awake() override;
    void Dispose() override;

    Outlet<Image> imgAwardIcon{this, "imgAwardIcon"};
    Outlet<Text> txtRank{this, "txtRank"};
    Outlet<Button> btnOK{this, "btnOK"};
    Outlet<Text> txt_moneyValue{this, "txt_moneyValue"};

private:
    void OnOkButton();
};

}  // namespace Proj_Quib::UI::MainMenu
