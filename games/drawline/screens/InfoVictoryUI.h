#pragma once
#include "framework/ui/UI.h"

namespace Proj_Quib::UI::MainMenu {

/// A feed ad over the victory screen of a level that was won before.
class InfoVictoryUI : public BaseUI {
public:
    InfoVictoryUI() : BaseUI(EUINode::UIPopup) {}
    void Awake() override;
    void OpenLater() override;
    void CloseBefore() override;

    Outlet<SceneObject> InformationFlowRoot{this, "InformationFlowRoot"};

private:
    int feedAdId = -1;
};

}  // namespace Proj_Quib::UI::MainMenu
