#include "games/parking/travel/TravelModeState.h"

#include "common/statistics/GameStatistics.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/street/BoardOverlay.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/travel/TravelControl.h"

using GameFramework::MsgDispatcher;

namespace Proj_Tavik {

namespace {

constexpr const char* Map = "CarTravelUI";

void ShowStreet() {
    if (GameManager* game = GameManager::Instance()) game->ChangeCamera(false);
}

}  // namespace

TravelModeState::TravelModeState()
    : GameModeStateBase({.mode = Tavik_MineGameModel::TravelModel,
                         .rules = GameMode::TravelModel,
                         .report = "CarTravelMode",
                         .limits = {.time = LimitRules::All, .revived = LimitRules::TimeFirst},
                         .screen = "TravelLevelUI",
                         .stepsChanged = Msg::TravelStep,
                         .timeChanged = Msg::TravelTime,
                         .keeps = Map,
                         .adWithResult = true}) {}

void TravelModeState::OnEnter(Machine* machine) {
    GameModeStateBase::OnEnter(machine);
    Levels().PopInsert(false);
}

/// Also from the middle of a station, to the city: its try is over, and its gold doesn't come back.
void TravelModeState::OnLeave(Machine* machine, bool isShutdown) {
    if (!isShutdown) Travel().EndTry();
    GameModeStateBase::OnLeave(machine, isShutdown);
}

void TravelModeState::BackToRoad() {
    Levels().PopInsert(false);
    ShowStreet();
}

int TravelModeState::GetLoopLevelID(int id) const {
    return LevelLoop::Travel(id, int(Tables().dicTravelLevel.Count()));
}

std::optional<LevelToPlay> TravelModeState::FindLevel() const {
    const TravelLevelConfig* row = Travel().GetTravelConfig(GetLoopLevelID(Levels().CurrentID));
    if (!row) return {};
    return LevelToPlay{row->id, row->load_level_id, row->step_limit, row->limit_time};
}

void TravelModeState::OpenScreens() {
    MsgDispatcher::SendMessage(Msg::HideTravelUI);
    GameModeStateBase::OpenScreens();
    ShowStreet();
}

void TravelModeState::OnWon(GameManager&) {
    CommonGameModule::GameStatisticsExpansion::AddEventCount(Stat::TravelWon, 1);
    Travel().WinStation();
    BoardOverlay::HideFollowers();  // an advertisement may come before the result
}

void TravelModeState::GoOn() {
    MsgDispatcher::SendMessage(Msg::UpdateTravelItemInfo);
    BoardOverlay::HideFollowers();
    // Hasty fingers may have closed the map while the level was loading.
    if (!UIModuleHelp::Get(Map)) UIModuleHelp::Open(Map);
    MsgDispatcher::SendMessage(Msg::ShowTravelUI);
}

void TravelModeState::Quit() { MsgDispatcher::SendMessage(Msg::Complete); }
void TravelModeState::JumpTo(int station) { Travel().GM_SetTravelLevelId(station); }

}  // namespace Proj_Tavik
