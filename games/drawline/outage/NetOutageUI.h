#pragma once
#include "framework/ui/UI.h"

namespace Proj_Quib::UI::MainMenu {

/// The phone has no network; the watch closes it when it is back.
class NetOutageUI : public BaseUI {
public:
    NetOutageUI() : BaseUI(EUINode::UITip) {}
    void Awake() override;

    Outlet<Button> btnTryAgain{this, "btnTryAgain"};

private:
    void OnTryAgain();
};

}  // namespace Proj_Quib::UI::MainMenu
