#pragma once
#include "engine/canvas/Groups.h"
#include "framework/components/UIVideoBtn.h"
#include "framework/ui/UI.h"
#include "games/watersort/data/EffectCtrl.h"

namespace DrombPuzzle::UI::MainMenu {

/// The wheel of the day. It can't be left while a free spin waits.
class WheelRewardUI : public BaseUI {
public:
    WheelRewardUI() : BaseUI(EUINode::UIAlert) {}
    void InitializeComponent() override;
    void CloseBefore() override;

    Outlet<Button> btnStart{this, "btnStart"};
    Outlet<Button> btnStarADGray{this, "btnStarADGray"};  // no videos are left
    Outlet<SceneObject> objBtnStartAD{this, "objBtnStartAD"};
    Outlet<UIVideoBtn> btnStarAD{this, "btnStarAD"};
    Outlet<Button> btnClose{this, "btnClose"};
    Outlet<Text> texCount{this, "texCount"};
    Outlet<Image> imgPoint{this, "imgPoint"};
    Outlet<Image> imgPointGray{this, "imgPointGray"};
    Outlet<SceneObject> imgWeelContent{this, "imgWeelContent"};
    Outlet<AlphaGroup> obj{this, "obj"};
    Outlet<Text> texTip{this, "texTip"};

private:
    void BindButtons();
    void RefreshBtnShow();
    void Spin();
    NormalEffect lights{1024};
};

}  // namespace DrombPuzzle::UI::MainMenu
