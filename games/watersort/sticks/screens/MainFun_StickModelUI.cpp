#include "games/watersort/sticks/screens/MainFun_StickModelUI.h"

#include "engine/canvas/Canvas.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/props/MainFunUICtrl.h"
#include "games/watersort/skins/NewSkinUIControl.h"

namespace DrombPuzzle::UI::MainMenu {

void MainFun_StickModelUI::OpenLater() {
    MainFunUI::OpenLater();
    if (objBgEff && imgBg && imgBg->texture)
        objBgEff->SetAnchoredPosition(
            {0, imgBg.Object()->Size().y * 300 / static_cast<float>(imgBg->texture->Height())});
}

void MainFun_StickModelUI::Refresh() {
    MainFunUI::Refresh();
    if (auto* canvas = objBottom->Get<Canvas>()) canvas->SetSorting("UIWindow", canvas->order);
}

void MainFun_StickModelUI::RefreshBgSkin() {
    MainFunUI::RefreshBgSkin();
    if (objScene) {
        objScene->SetPlace(imgBg.Object()->Place() + 1);
        objScene->SetActive(LevelControl::I().hasSticks);
    }
    if (objBgEff) objBgEff->SetActive(NewSkinUIControl::I().bgSkinControl.curResId() == NewSkinConst::stickBackground);
}

LevelClock::Look MainFun_StickModelUI::ClockLook() const {
    const auto& ctrl = MainFunUICtrl::Instance();
    return {.calm = Color::Hex(0xa96d50),
            .late = Color::Hex(0xf45a59),
            .mark = ctrl.timeCountTipT_s,
            .last = ctrl.timeCountTipT_e,
            .isOutlined = true};
}

}  // namespace DrombPuzzle::UI::MainMenu
