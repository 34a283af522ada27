#pragma once
#include "games/drawline/line/OverLevelUI.h"

namespace Proj_Quib::UI::MainMenu {

/// A message. Opened with title, text and the button's caption.
class TipUI : public OverLevelUI {
public:
    void Awake() override;

    Outlet<Button> btn_exit{this, "btn_exit"};
    Outlet<Button> btn_Iknow{this, "btn_Iknow"};
    Outlet<Text> txt_title{this, "txt_title"};
    Outlet<Text> txt_content{this, "txt_content"};
    Outlet<Text> txt_Iknow{this, "txt_Iknow"};
};

/// An empty cover.
class LoadingUI : public BaseUI {
public:
    Outlet<Image> Mark{this, "Mark"};
};

}  // namespace Proj_Quib::UI::MainMenu
