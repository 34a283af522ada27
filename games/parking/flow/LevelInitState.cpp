#include "games/parking/flow/LevelInitState.h"

#include "framework/tools/CLog.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/flow/LevelEvents.h"
#include "games/parking/player/Reports.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/GuideFinger.h"
#include "games/parking/street/LevelLoader.h"

using namespace GameFramework;

namespace Proj_Tavik {

namespace {

Routine LeaveEmptyBoard() {
    co_await NextFrame();
    Levels().BackToNormalLevels();
}

}  // namespace

void LevelInitState::OnEnter(Machine* entered) {
    LevelStateBase::OnEnter(entered);
    // Cars drive as soon as the board stands, and what is due is shown only then: it may be over before.
    GoOn(Msg::LevelSuccess, LevelState::SuccessState);
    GoOn(Msg::LevelFail, LevelState::FailuerState);
    GoOn(Msg::Replay, LevelState::ReadyState);
    ReportMediator::ReportGameStart(Levels().CurrentID);
    if (GameManager* game = GameManager::Instance()) game->Guide().StopGuide();
    LevelEvents::TellAll(&LevelEvents::OnLevelBegins);
    CLog::LogByColor(1, 0, 0, 1, Format("当前跑关关卡为:{0}", EnumName(mode.facts.mode)));
    Begin();
}

void LevelInitState::Begin() {
    if (!GameManager::Instance()) return Log::Error("There is no board to play on");
    LevelControl& levels = Levels();
    const std::optional<LevelToPlay> level = mode.FindLevel();
    if (!level) {
        Log::Error(Format("{0} has no level {1}", EnumName(mode.facts.mode), levels.CurrentID));
        levels.scope.Start(LeaveEmptyBoard());  // the player isn't left before an empty board
        return;
    }
    BeforeLoad(*level);
    levels.levelLoader->LoadLevel(level->file, {}, stay.Guard([this, level = *level] { OnLoaded(level); }));
}

void LevelInitState::BeforeLoad(const LevelToPlay&) {
    UIModuleHelp::CloseAllWithUIWindow(mode.facts.keeps);  // or "Play" would seem dead while the street fades
    GameManager::Instance()->SetGameMode(mode);
}

void LevelInitState::OnLoaded(const LevelToPlay& level) {
    SetLevel(level);
    mode.OpenScreens();
    GameManager::Instance()->ContinueGame(false);
    GoTo(LevelState::StartState);
}

void LevelInitState::SetLevel(const LevelToPlay& level) {
    GameManager::Instance()->SetLevel(mode, level.id, level.steps, float(level.seconds));
}

}  // namespace Proj_Tavik
