#pragma once
#include "games/parking/toolkit/ParkingScreen.h"

namespace Proj_Tavik::UI::MainMenu {

/// Over the result of a level: the place that the won levels have earned is there for a video. [skin id]
class NewEnvSkinUI : public ParkingScreen {
public:
    void OpenLater() override;
    void CloseBefore() override;

private:
    Routine PlayRevealSequence();
    void OnNotGetClick();

    int skinId = 0;
    bool isClosing = false;
    Outlet<SceneObject> content{this, "content"};
    Outlet<Image> EnvSkinImage{this, "EnvSkinImage"};
    Outlet<UIVideoBtn> btn_adGetSkin{this, "btn_adGetSkin"};
    Outlet<Button> btn_notGet{this, "btn_notGet"};
};

}  // namespace Proj_Tavik::UI::MainMenu
