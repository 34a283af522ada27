#include "games/parking/city/screens/WESKELSettingUI.h"

#include "framework/core/settings/GlobalData.h"
#include "framework/core/settings/SDKExtension.h"
#include "framework/data/audio/AudioManager.h"

using namespace GameFramework;

namespace Proj_Tavik::UI::MainMenu {

namespace {
bool SoundIsOn() { return GlobalData::SoundGameVolume > 0.1f; }

void ShowSwitch(const Outlet<Button>& on, const Outlet<Button>& off, bool isOn) {
    if (on) on.Object()->SetLocalScale({float(isOn), float(isOn), 0});
    if (off) off.Object()->SetLocalScale({float(!isOn), float(!isOn), 0});
}
}  // namespace

void WESKELSettingUI::InitializeComponent() {
    ParkingScreen::InitializeComponent();
    RefreshSound();
    RefreshVibration();
    if (btnUserProtocol) SDKExtension::BindFunctionBtn(SDKOpenFunction::ShowUserProtocol, {btnUserProtocol.Get()});
    if (btnPolicy) SDKExtension::BindFunctionBtn(SDKOpenFunction::ShowPolicy, {btnPolicy.Get()});
    OnTap(btnClose, [this] { CloseSelf(); });
    for (const auto* button : {&openSoundObj, &closeSoundObj}) OnTap(*button, [this] { OnSoundClick(); });
    for (const auto* button : {&openShakeObj, &closeShakeObj}) OnTap(*button, [this] { OnVibrationClick(); });
}

void WESKELSettingUI::OnSoundClick() {
    AudioManager::Instance().SetGameVolume(SoundIsOn() ? 0.f : 1.f);
    RefreshSound();
}

void WESKELSettingUI::OnVibrationClick() {
    GlobalData::Vibration = GlobalData::Vibration == 0 ? 1 : 0;
    RefreshVibration();
}

void WESKELSettingUI::RefreshSound() { ShowSwitch(openSoundObj, closeSoundObj, SoundIsOn()); }
void WESKELSettingUI::RefreshVibration() { ShowSwitch(openShakeObj, closeShakeObj, GlobalData::Vibration != 0); }

}  // namespace Proj_Tavik::UI::MainMenu
