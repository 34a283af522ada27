#include "games/parking/screens/results/GameLevelFailUI.h"

#include "framework/tools/CLog.h"
#include "games/parking/data/UIShowHelper.h"
#include "games/parking/flow/LevelControl.h"

namespace Proj_Tavik::UI::MainMenu {

GameLevelFailUI::GameLevelFailUI()
    : FailScreen({.revive = "btn_revive",
                  .reviveGroup = "objReviveAD",
                  .addSteps = "btn_levelAdd_step",
                  .addTime = "btn_levelAdd_time",
                  .videoGroup = "videoBtn",
                  .ticketGroup = "TicketBtn",
                  .reason = "Txt_Reason"}) {}

void GameLevelFailUI::OpenLater() {
    FailScreen::OpenLater();
    OnTap(btn_tryAgain, [this] {
        Levels().ReplayLevel(true);
        CloseSelf();
    });
    OnVideo(btn_skipLevel, {&LevelControl::GetlevelID, &LevelControl::SkipLevel}, [this] { CloseSelf(); });
    const bool maySkip = Levels().IsShowSkip();
    Show(btn_skipLevel, maySkip);
    if (btn_skipLevel && !maySkip) MakeLower(btn_skipLevel.Object()->Parent(), btn_skipLevel.Object()->Size().y);
}

void GameLevelFailUI::BackToLevel() {
    UIModuleHelp::Open("tavik_GamePlayNewUI");
    CLog::LogByColor(1, 0, 0, 1, "显示CollectKeyUI");
    if (BaseUI* keys = UIModuleHelp::Get("CollectKeyUI")) keys->SetVisible(true);
}

void GameLevelFailUI::Revive() {
    FailScreen::Revive();
    if (Levels().GetlevelID() >= Setting().UnlockCollisionLimitLevel &&
        User().CollisionLimitInterval() <= Setting().CollisionIntervalLevel)
        UIModuleHelp::Open("CollisionLimitUI", {true});
}

}  // namespace Proj_Tavik::UI::MainMenu
