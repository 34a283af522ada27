#pragma once
#include "games/colourparking/data/ConfigRows.h"
#include "games/colourparking/screens/toolkit/Screen.h"

// What the player is told between two levels; see `PopUIManger`.
namespace Proj_Pelk::UI::MainMenu {

/// Something new stands on the board from this level on. Argument: an UnlockNewType.
class NewUnlockUI : public Screen {
public:
    void Awake() override;

    /// What comes next; None when the player knows all.
    static UnlockNewType NextNews();
    /// In the atlas "SettleUI".
    static std::string SmallPicture(UnlockNewType news);

private:
    Outlet<Text> txt_des{this, "txt_des"}, txt_tip{this, "txt_tip"};
    Outlet<Image> UnlockIcon{this, "UnlockIcon"};
    Outlet<Button> btnContinue{this, "btnContinue"};
};

/// A new skin. Without arguments the one that a level brought; else [skin id, whether it is put on at once].
class NewSkinUI : public Screen {
public:
    NewSkinUI() : Screen(EUINode::UIPopup) {}
    void Awake() override;

private:
    void Use(const ISkin* skin, bool putOn);
    Outlet<Image> SkinIcon{this, "SkinIcon"};
    Outlet<Button> Btn_Use{this, "Btn_Use"};
};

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
