#pragma once
#include "games/parking/toolkit/ParkingScreen.h"

namespace Proj_Tavik::UI::MainMenu {

/// In a level with a key: the three places for keys; the key flies there when its car has left.
class CollectKeyUI : public ParkingScreen {
public:
    void OpenLater() override;
    void CloseBefore() override;

    /// A place for a key, with one or empty.
    static void ShowKey(Image* place, bool there);

private:
    void ShowKeys();
    void OnCarOnRoad(const Args& args);
    void OnFlyKey();
    void OnKeyArrived();
    Routine HideKeyTipsLater();

    std::vector<Image*> Slots() const;
    size_t flyKeyIndex = 0;
    Outlet<SceneObject> top{this, "top"};
    Outlet<Image> Img_ShowKey{this, "Img_ShowKey"};
    Outlet<SceneObject> ObjKey{this, "ObjKey"};
    Outlet<SceneObject> KeyTips{this, "KeyTips"};
    Outlet<Text> Txt_KeyTips{this, "Txt_KeyTips"};
};

}  // namespace Proj_Tavik::UI::MainMenu
