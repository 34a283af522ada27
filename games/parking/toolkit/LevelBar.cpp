#include "games/parking/toolkit/LevelBar.h"

#include "common/game/BoardHold.h"
#include "engine/canvas/Groups.h"
#include "framework/data/lang/CountTexts.h"
#include "framework/data/lang/LangModule.h"
#include "games/parking/flow/GameModeStates.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/toolkit/LowCounter.h"

namespace Proj_Tavik::UI::MainMenu {

namespace {
const LevelLimits* Limits() {
    const GameManager* game = GameManager::Instance();
    return game ? &game->limits : nullptr;
}
}  // namespace

LevelBar::LevelBar(const Names& names)
    : names(names),
      title{this, names.title},
      steps{this, names.steps},
      time{this, names.time},
      quit{this, names.quit} {}

void LevelBar::OpenLater() {
    ParkingScreen::OpenLater();
    SetText(title, Title());
    const LevelLimits* limits = Limits();
    // Each stands on a plate of its own.
    if (steps) Show(steps.Object()->Parent(), limits && limits->HasSteps());
    if (time) Show(time.Object()->Parent(), limits && limits->HasTime());
    RefreshSteps();
    RefreshTime();
    Listen(names.stepsChanged, Bind<&LevelBar::RefreshSteps>(this));
    Listen(names.timeChanged, Bind<&LevelBar::RefreshTime>(this));
    OnTap(quit, [this] { Quit(); });
    OnTap(btn_pause, [] {
        if (GameManager* game = GameManager::Instance()) game->PauseGameShowPauseUI();
    });
    MsgDispatcher::SendMessage(Msg::OnActivityOver);
    scope.Start(GiveWay());
}

/// Of two quick taps the first counts: its window is about to come.
Routine LevelBar::GiveWay() {
    for (; gameObject; co_await NextFrame())
        gameObject->GetOrAdd<AlphaGroup>()->SetTouchable(!CommonGameModule::BoardHold::Any() || HoldsLevel());
}

std::string LevelBar::StepsText(int left) const { return LangText("TAVIK.BossLevelUI.Moves", left); }

void LevelBar::RefreshSteps() {
    const LevelLimits* limits = Limits();
    if (!limits || !limits->HasSteps()) return;
    SetText(steps, StepsText(limits->Steps()));
    LowCounter::WarnOfSteps(steps.Get(), limits->Steps());
}

void LevelBar::RefreshTime() {
    const LevelLimits* limits = Limits();
    if (!limits || !limits->HasTime()) return;
    const int seconds = int(limits->Seconds());
    SetText(time, CountTexts::GetMinSecStr(seconds));
    LowCounter::WarnOfTime(time.Get(), seconds);
}

void LevelBar::Quit() {
    CloseSelf();
    Levels().Mode().Quit();
}

}  // namespace Proj_Tavik::UI::MainMenu
