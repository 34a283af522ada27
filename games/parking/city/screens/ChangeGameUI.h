#pragma once
#include "engine/anim/ClipPlayer.h"
#include "games/parking/data/GameTypes.h"
#include "games/parking/toolkit/ParkingScreen.h"

namespace Proj_Tavik {

/// Makes what is laid out on 720 x 1280 units cover its rectangle: the canvas changes its units behind the clouds.
class CloudCover : public Component {
public:
    void OnFirstFrame() override { OnResized(); }
    void OnResized() override {
        const Vec2 size = Owner()->Size();
        for (SceneObject* child : Owner()->Children()) child->SetLocalScale(std::max(size.x / 720, size.y / 1280));
    }
};

}  // namespace Proj_Tavik

namespace Proj_Tavik::UI::MainMenu {

/// Clouds close over the screen, the game changes between street and city behind them, and they open again. Open from
/// the first level on.
class ChangeGameUI : public ParkingScreen {
public:
    ChangeGameUI() : ParkingScreen(EUINode::UIAlert) {}

    void InitializeComponent() override;
    void OpenLater() override;

private:
    void OnGlobalChangeGame(const Args& args);
    Routine Change(GameNameEnum game);

    RoutineHandle changing;
    Outlet<SceneObject> qelv_Effect_yun{this, "qelv_Effect_yun"};
    Outlet<ClipPlayer> DH{this, "DH"};
};

}  // namespace Proj_Tavik::UI::MainMenu
