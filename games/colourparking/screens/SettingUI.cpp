#include "games/colourparking/screens/SettingUI.h"

#include "framework/core/GameFrameEntry.h"
#include "framework/core/settings/SDKExtension.h"
#include "games/colourparking/flow/InsertControl.h"
#include "games/colourparking/flow/LevelControl.h"
#include "games/colourparking/screens/GameUI.h"
#include "games/colourparking/toolkit/UIShowHelper.h"
#include "sdk/managers/AppUserManager.h"

namespace Proj_Pelk::UI::MainMenu {

namespace {

/// The street is still there while the screen is covered, and reads its tables; they go with the game.
void BackToGameMenu() {
    InsertControl::I().HideBanner();
    UIModuleHelp::CloseAllWithUIWindow();
    GameFrameEntry::BackToGameGameMenu();
}

}  // namespace

void SettingUI::Awake() {
    sound.ShowVolume(VoiceType::Sound);
    music.ShowVolume(VoiceType::Music);
    vibration.ShowVibration();
    OnTap(sound.GetButton(), [this] { sound.ToggleVolume({VoiceType::Sound}); });
    OnTap(music.GetButton(), [this] { music.ToggleVolume({VoiceType::Music}); });
    OnTap(vibration.GetButton(), [this] { vibration.ToggleVibration(); });
    OnTap(btn_cancel, [this] { CloseSelf(); });
    OnTap(btn_backHome, &BackToGameMenu);
    const std::pair<SDKOpenFunction, const Outlet<Button>*> pages[] = {
        {SDKOpenFunction::ShowShare, &btn_share},
        {SDKOpenFunction::ShowFeedback, &btn_feedBack},
        {SDKOpenFunction::ShowPolicy, &btn_privacy},
        {SDKOpenFunction::GDPRUser, &btn_GDPR},
        {SDKOpenFunction::ShowUserProtocol, &btn_userAgreement}};
    for (const auto& [function, button] : pages) {
        SDKExtension::BindFunctionBtn(function, {button->Get()});
        OnTap(*button, [share = function == SDKOpenFunction::ShowShare] {
            if (share) ZephSDK::AppUserManager::Instance().ShowShareApp(0, "", "");
        });
    }
}

void SettingUI::OpenLater() {
    Screen::OpenLater();
    LevelControl::I().ReportCovered(true);
}

void SettingUI::Dispose() {
    LevelControl::I().ReportCovered(false);
    Screen::Dispose();
}

void PauseUI::Awake() {
    sound.ShowVolume(VoiceType::Sound);
    vibration.ShowVibration();
    OnTap(sound.GetButton(), [this] { sound.ToggleVolume({VoiceType::Sound, VoiceType::Music}); });
    OnTap(vibration.GetButton(), [this] { vibration.ToggleVibration(); });
    OnTap(btn_cancel, [this] { CloseSelf(); });
    OnTap(btn_BackHome, &BackToGameMenu);
    AddClick(btnReplay, [this] {
        if (GameUI* level = UIModule::I().GetUI<GameUI>()) level->Restart_Click(true);
        CloseSelf();
    });
}

}  // namespace Proj_Pelk::UI::MainMenu
