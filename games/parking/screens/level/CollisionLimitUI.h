#pragma once
#include "engine/canvas/Groups.h"
#include "games/parking/toolkit/ParkingScreen.h"

namespace Proj_Tavik {
class PlayerControl;
}

namespace Proj_Tavik::UI::MainMenu {

/// The ring over a car that stands only a few more hits.
class CollisionLimitItem : public ParkingItem {
public:
    /// `overlay`: in whose units it is placed.
    void SetData(PlayerControl& car, SceneObject& overlay);
    void Dispose() override;

private:
    void ShowAllowance(int left);
    void OnCollisionCountUpdate(const Args& args);
    void HideRing();
    Routine Follow();
    void Place();
    void ShowWarning(int effect);

    Ref<PlayerControl> player;
    Ref<SceneObject> overlay;
    int id = 0;
    int warning = 0;  // effect
    Tween fade;       // of the ring
    Outlet<Image> Img_Limit{this, "Img_Limit"};
    Outlet<Text> Txt_Left{this, "Txt_Left"};
    Outlet<AlphaGroup> limitCircle{this, "limitCircle"};
};

/// Chooses some cars that stand only one to three hits, and marks them. With a true argument it keeps those of this
/// level.
class CollisionLimitUI : public ParkingScreen {
public:
    void OpenLater() override;
    void CloseBefore() override;

private:
    void PointAt(PlayerControl& car);
    std::vector<Ref<CollisionLimitItem>> items;
    Outlet<SceneObject> itemTemplate{this, "CollisionLimitItem"};
    Outlet<SceneObject> Content{this, "Content"};
    Outlet<SceneObject> Tip{this, "Tip"};
};

}  // namespace Proj_Tavik::UI::MainMenu
