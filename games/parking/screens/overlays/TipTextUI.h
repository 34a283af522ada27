#pragma once
#include "games/parking/screens/overlays/TipControl.h"
#include "games/parking/screens/toolkit/ParkingScreen.h"

namespace Proj_Tavik::UI::MainMenu {

/// Shows what `TipControl` is told. Arguments: how tips come and go, and the first one.
class TipTextUI : public ParkingScreen {
public:
    TipTextUI() : ParkingScreen(EUINode::UITip) {}
    void InitializeComponent() override;
    void Dispose() override;

    void PushTip(const std::string& text);
    void PushTipInTavik(const std::string& text);
    void PopTipInTavik();

private:
    static SceneObject* Write(SceneObject* copied, const std::string& text);
    Routine Live(Ref<SceneObject> tip);
    Routine Remove(Ref<SceneObject> tip);
    void MoveUp();

    Outlet<Image> objTip{this, "objTip"};
    Outlet<Text> textTip{this, "textTip"};
    Outlet<SceneObject> objTipNormal{this, "objTipNormal"};
    Outlet<Text> textTipNormal{this, "textTipNormal"};
    TipAnima in = TipAnima::TipAnima_None, out = TipAnima::TipAnima_None;
    std::deque<Ref<SceneObject>> tips;  // that come and go; the oldest first
    Ref<SceneObject> stayingTip;
};

}  // namespace Proj_Tavik::UI::MainMenu
