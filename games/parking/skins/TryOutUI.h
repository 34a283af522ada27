#pragma once
#include "games/parking/toolkit/ParkingScreen.h"

namespace Proj_Tavik {
struct PopUIRegisterEvent;
}

namespace Proj_Tavik::UI::MainMenu {

/// What the offer and the end of a try-out have in common: a picture of the scenery, and a way out that comes late.
class TryOutBase : public ParkingScreen {
protected:
    void ShowSkin(int skinId);
    void ShowCancel();
    /// Puts a scenery into use; the window closes once the street shows it, or after a while.
    void ChangeSkinAndClose(int skinId, SceneObject* otherButton);
    bool acted = false;  // a button was pressed
    Outlet<Image> skinIcon{this, "skinIcon"};
    Outlet<Button> btnCancel{this, "btnCancel"};
};

/// Offers a scenery for some levels.
class TryOutUI : public TryOutBase {
public:
    static std::vector<PopUIRegisterEvent> PopUps();
    void InitializeComponent() override;
    void OpenLater() override;

private:
    Routine ShowCancelLater();
    void TryOut();
    int skin = 0;
    Outlet<Button> btnTryOut{this, "btnTryOut"};
};

/// The try-out is over: the scenery can be kept for a video.
class TryOutOverUI : public TryOutBase {
public:
    void InitializeComponent() override;
    void OpenLater() override;

private:
    void GiveBack();
    int skin = 0;
    Outlet<UIVideoBtn> btnTryGet{this, "btnTryGet"};
};

}  // namespace Proj_Tavik::UI::MainMenu
