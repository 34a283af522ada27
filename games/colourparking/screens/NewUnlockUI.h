#pragma once
#include "games/colourparking/data/GameTypes.h"
#include "games/colourparking/toolkit/Screen.h"

namespace Proj_Pelk::UI::MainMenu {

/// Something new stands on the board from this level on. Argument: an UnlockNewType.
class NewUnlockUI : public Screen {
public:
    void Awake() override;

    /// What comes next; None when the player knows all.
    static UnlockNewType NextNews();
    /// Of what isn't None, in the atlas "SettleUI".
    static std::string SmallPicture(UnlockNewType news);

private:
    Outlet<Text> txt_des{this, "txt_des"}, txt_tip{this, "txt_tip"};
    Outlet<Image> UnlockIcon{this, "UnlockIcon"};
    Outlet<Button> btnContinue{this, "btnContinue"};
};

}  // namespace Proj_Pelk::UI::MainMenu
