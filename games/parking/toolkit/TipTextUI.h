#pragma once
#include "games/parking/toolkit/ParkingScreen.h"
#include "games/parking/toolkit/TipControl.h"

namespace Proj_Tavik::UI::MainMenu {

/// Shows what `TipControl` is told. Arguments: how tips come and go, and the first one.
class TipTextUI : public ParkingScreen {
public:
    TipTextUI() : ParkingScreen(EUINode::UITip) {}
    void InitializeComponent() override;

    void PushTip(const std::string& text);
    void PushTipInTavik(const std::string& text);
    void PopTipInTavik();

private:
    Routine ShowWhilePlaying();
    Outlet<Image> objTip{this, "objTip"};
    Outlet<Text> textTip{this, "textTip"};
    Outlet<SceneObject> objTipNormal{this, "objTipNormal"};
    Outlet<Text> textTipNormal{this, "textTipNormal"};
    CommonGameModule::TipStack tips;  // that come and go
    Ref<SceneObject> stayingTip;
    RoutineHandle showing;
};

}  // namespace Proj_Tavik::UI::MainMenu
