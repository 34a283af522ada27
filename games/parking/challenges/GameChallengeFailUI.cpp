#include "games/parking/challenges/GameChallengeFailUI.h"

#include "games/parking/flow/LevelControl.h"
#include "games/parking/helpers/UIShowHelper.h"
#include "games/parking/skins/TryOut.h"
#include "games/parking/street/GameManager.h"

namespace Proj_Tavik::UI::MainMenu {

namespace {

constexpr float GiveUpAfter = 2;  // seconds; the chance is looked at first

GameMode Mode() {
    const GameManager* game = GameManager::Instance();
    return game ? game->gameMode() : GameMode::ChallengeNormal;
}

}  // namespace

ModeFailUI::ModeFailUI(const char* addTime)
    : FailScreen({.revive = "btn_tryAgain",
                  .reviveGroup = "Go_normalBtn",
                  .addSteps = "btn_challengeAdd_step",
                  .addTime = addTime,
                  .videoGroup = "Go_normalBtn",
                  .ticketGroup = "Go_TicketBtn",
                  .reason = "FailTitle"}) {}

void ModeFailUI::InitializeComponent() {
    FailScreen::InitializeComponent();
    levelID = LevelControl::I().CurrentID;
    if (Mode() != GameMode::VChallenge) CountTryOutUse();
}

void ModeFailUI::OpenLater() {
    FailScreen::OpenLater();
    OnTap(btn_Con, [this] {
        CloseSelf();
        MsgDispatcher::SendMessage(Msg::Complete);
    });
    Show(btn_Con, false);
    Tween::Call([this] { Show(btn_Con, true); }, GiveUpAfter).SetUnscaled().Under(this);
}

FailScreen::Chance ModeFailUI::Offered() const {
    const SettingConfig& setting = ConfigMgr::Instance().settingConfig;
    constexpr int busSeconds = 10, busTicketSeconds = 15;
    switch (Mode()) {
        case GameMode::BossChallenge:
            return {setting.AddEasyHardStep, setting.AddEasyHardTime, setting.AddEasyHardStep, setting.AddEasyHardTime};
        case GameMode::BusChallenge:
            return {setting.AddEasyHardStep, busSeconds, setting.AddEasyHardStep, busTicketSeconds};
        default:
            return {setting.AddChallengeLevelStep, setting.AddChallengeLevelTime, setting.AddChallengeLevelStep,
                    setting.AddChallengeLevelTime};
    }
}

void ModeFailUI::BackToLevel() {
    switch (Mode()) {
        case GameMode::TravelModel: UIModuleHelp::Open("TravelLevelUI"); break;
        case GameMode::BossChallenge: UIModuleHelp::Open("BossLevelUI"); break;
        case GameMode::BusChallenge: UIModuleHelp::Open("BusLevelUI", {}, "Proj_Tavik.UI.BusMenu"); break;
        default: UIModuleHelp::Open("GameChallengePlayUI");
    }
}

}  // namespace Proj_Tavik::UI::MainMenu
