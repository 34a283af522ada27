#include "games/colourparking/screens/overlays/TipUI.h"

#include "games/colourparking/data/ConfigMgr.h"

namespace Proj_Pelk::UI::MainMenu {

void TipUI::Awake() {
    HideAllTip();
    PushTip(GetArg<std::string>());
}

void TipUI::PushTip(const std::string& text) {
    if (!isInstance) return;  // it comes as the argument
    const SettingConfig& setting = ConfigMgr::Instance().settingConfig;
    Tween::StopAll(tip.Get());
    texTip->SetText(text);
    tip->SetActive(true);
    FadeTo(tip.Get(), 1, static_cast<float>(setting.TipUIAnimaInTime));
    FadeTo(tip.Get(), 0, static_cast<float>(setting.TipUIAnimaInTime)).SetDelay(static_cast<float>(setting.TipUIAnimaInTime + setting.TipUIAnimaStayTime));
}

void TipUI::HideAllTip() {
    if (!isInstance) return;
    Tween::StopAll(tip.Get());
    tip->SetActive(false);
}

}  // namespace Proj_Pelk::UI::MainMenu
