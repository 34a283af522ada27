#include "games/drawline/outage/NetOutageUI.h"

#include "games/drawline/outage/NetOutageControl.h"

namespace Proj_Quib::UI::MainMenu {

void NetOutageUI::Awake() { AddClick(btnTryAgain, &NetOutageUI::OnTryAgain); }

void NetOutageUI::OnTryAgain() {
    SceneObject* button = btnTryAgain->Owner();
    ScaleTo(button, 0.8f, 0.1f).Under(this).OnComplete([button = Ref(button)] {
        if (button) ScaleTo(button.Get(), 1, 0.1f);
    });
    NetOutage::NetOutageControl::CheckNetOutage();
}

}  // namespace Proj_Quib::UI::MainMenu
