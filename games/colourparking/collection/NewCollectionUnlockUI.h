#pragma once
#include "games/colourparking/toolkit/Screen.h"

namespace Proj_Pelk::UI::MainMenu {

/// A new piece of the collection.
class NewCollectionUnlockUI : public Screen {
public:
    void Awake() override;

private:
    Outlet<Image> Icon{this, "Icon"};
    Outlet<Text> txt_name{this, "txt_name"};
    Outlet<Button> btnNext{this, "btnNext"};
};

}  // namespace Proj_Pelk::UI::MainMenu
