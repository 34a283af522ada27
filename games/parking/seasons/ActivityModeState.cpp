#include "games/parking/seasons/ActivityModeState.h"

#include "games/parking/flow/LevelControl.h"
#include "games/parking/player/Reports.h"
#include "games/parking/seasons/ActControl.h"

namespace Proj_Tavik {

namespace {

const VChallengeLevelConfig* LevelOfActivity() { return Tables().dicVChallengeLevel.Find(Levels().CurrentID); }
std::string ActivityName() { return ActControl::I().ReportName(Levels().CurrentActivityID); }
void ReportGivenUp() { ReportMediator::ReportActivityFail(ActivityName(), "EventLevel"); }

}  // namespace

std::optional<LevelToPlay> ActivityModeState::FindLevel() const {
    const auto* row = LevelOfActivity();
    if (!row) return {};
    return LevelToPlay{row->id, row->loadLevelId, row->step_limit, row->hard_limit_time};
}

std::string ActivityModeState::Title() const {
    const auto* row = LevelOfActivity();
    return row ? row->titlelang.Value() : GameModeStateBase::Title();
}

void ActivityModeState::OnWon(GameManager&) {
    const auto* row = LevelOfActivity();
    if (!row) return;
    ActControl::I().SetVChallengeState(Levels().CurrentActivityID, row->id);
    Skins().Give(row->rewardSkinID);
    ReportMediator::ReportActivityReward(ActivityName(), "EventLevel", row->rewardSkinID);
}

void ActivityModeState::OnLost(GameManager&) { ReportGivenUp(); }
std::string ActivityModeState::LossDetail() const { return ToText(Levels().CurrentActivityID); }

UI_Name ActivityModeState::ShowWon() {
    const auto* row = LevelOfActivity();
    UIShowHelper::ShowUI(UI_Name::VActivityEndUI, "Proj_Tavik.UI.ActivityMenu", {row ? row->rewardSkinID : 0});
    return UI_Name::VActivityEndUI;
}

void ActivityModeState::Quit() {
    ReportGivenUp();
    GameModeStateBase::Quit();
}

}  // namespace Proj_Tavik
