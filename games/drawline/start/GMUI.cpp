#include "games/drawline/start/GMUI.h"

#include "engine/device/Device.h"
#include "games/drawline/data/DovTool.h"
#include "games/drawline/flow/LevelControl.h"
#include "games/drawline/skin/SkinControl.h"

namespace Proj_Quib::UI::MainMenu {

void GMUI::Awake() {
    AddClick(btn_skip, &GMUI::OnJumpButton);
    AddClick(btn_clsoe, &GMUI::OnCloseButton);
    AddClick(btn_TestSkin, &GMUI::OnTestButton);
    AddClick(btn_AddMoney, &GMUI::OnAddMoneyButton);
}

void GMUI::OnJumpButton() {
    if (const auto level = InputField ? ParseInt(InputField->value) : std::nullopt)
        Level::LevelControl::I().SelectLevel_Skip(*level);
}

void GMUI::OnCloseButton() { CloseSelf(); }

void GMUI::OnTestButton() {
    const Vec2 size = Device::ScreenSize();
    DovTool::LogDov(Format("Height:{0}", size.y));
    DovTool::LogDov(Format("width:{0}", size.x));
}

void GMUI::OnAddMoneyButton() {
    auto& skins = Skin::SkinControl::I();
    skins.AddMoney(121);
    DovTool::LogDov(Format("curSkinCar:{0}", skins.curSkinCar.Count()));
}

}  // namespace Proj_Quib::UI::MainMenu
