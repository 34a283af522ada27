#pragma once
#include "games/parking/toolkit/ParkingScreen.h"

namespace Proj_Tavik {
struct DecorateConfig;
}

namespace Proj_Tavik::UI::MainMenu {

/// Offers the building of a place of the city, which stays in sight above it. Its argument is the area.
class BuildUI : public ParkingScreen {
public:
    void InitializeComponent() override;
    void Refresh() override;
    void Dispose() override;

private:
    void Build();
    const DecorateConfig* Building() const;

    Outlet<Button> btnClose{this, "btnClose"};
    Outlet<Text> name{this, "name"};
    Outlet<Button> btnBuild{this, "btnBuild"};
    Outlet<Text> cost{this, "cost"};
    Outlet<RawImage> icon{this, "icon"};
    Outlet<Text> outPut{this, "outPut"};
    Outlet<SceneObject> group{this, "group"};
    Outlet<SceneObject> Free{this, "Free"};
};

}  // namespace Proj_Tavik::UI::MainMenu
