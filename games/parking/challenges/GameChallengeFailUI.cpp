#include "games/parking/challenges/GameChallengeFailUI.h"

#include "games/parking/flow/GameModeStates.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/player/TryOut.h"
#include "games/parking/street/GameManager.h"

namespace Proj_Tavik::UI::MainMenu {

namespace {

constexpr float GiveUpAfter = 2;  // seconds; the chance is looked at first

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
    levelID = Levels().CurrentID;
    const GameManager* game = GameManager::Instance();
    if (!game || game->Mode().facts.usesUpTrial) CountTryOutUse();
}

void ModeFailUI::OpenLater() {
    FailScreen::OpenLater();
    if (GameManager::Instance()) ShowFace();
    OnTap(btn_Con, [this] {
        CloseSelf();
        MsgDispatcher::SendMessage(Msg::Complete);
    });
    Show(btn_Con, false);
    Tween::Call([this] { Show(btn_Con, true); }, GiveUpAfter).SetUnscaled().Under(this);
}

void ModeFailUI::ShowFace() {
    const auto face = [this](const char* sprite) { UIExtension::SetSprite(emoji.Get(), sprite, "GameSceneNew"); };
    switch (GameManager::Instance()->ChallengeFailReason) {
        case ChallengeFialReason::HitNPC: return face("emj_Fail1");
        case ChallengeFialReason::OutStep: return face("emj_Fail2");
        case ChallengeFialReason::OutTime: return face("emj_Fail4");
        case ChallengeFialReason::OutLimitCount: return;
    }
}

void ModeFailUI::BackToLevel() { GameManager::Instance()->Mode().OpenScreen(); }

}  // namespace Proj_Tavik::UI::MainMenu
