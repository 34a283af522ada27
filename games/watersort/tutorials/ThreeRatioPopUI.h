#pragma once
#include "framework/components/UIVideoBtn.h"
#include "games/watersort/tutorials/ItemUseGuideUI.h"

namespace DrombPuzzle::UI::MainMenu {

/// Offers faster pours for a video.
class ThreeRatioPopUI : public DemonstrationPopup {
public:
    ThreeRatioPopUI();
    void Refresh() override;
    void CloseBefore() override;

    Outlet<UIVideoBtn> btnOpenThreeRatio{this, "btnOpenThreeRatio"};
    Outlet<Text> texDec{this, "texDec"};

protected:
    void RegisterClickEvents() override;
};

}  // namespace DrombPuzzle::UI::MainMenu
