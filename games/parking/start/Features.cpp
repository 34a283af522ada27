// What the levels are told of: modes of play, and features that come between them. Whoever builds one fills its room
// and gets a line here.
#include "games/parking/challenges/BossModeState.h"
#include "games/parking/challenges/BusChallengeState.h"
#include "games/parking/challenges/ChallengeModeState.h"
#include "games/parking/chest/CollectKeyControl.h"
#include "games/parking/city/WeskelModeState.h"
#include "games/parking/days/GameTaskC.h"
#include "games/parking/draw/LuckyDrawControl.h"
#include "games/parking/flow/LevelEvents.h"
#include "games/parking/flow/NormalModeState.h"
#include "games/parking/flow/PopUIManger.h"
#include "games/parking/flow/RunningLevelModeState.h"
#include "games/parking/race/RaceControl.h"
#include "games/parking/ranks/RankControl.h"
#include "games/parking/seasons/ActControl.h"
#include "games/parking/seasons/ActivityModeState.h"
#include "games/parking/skins/TryOutUI.h"
#include "games/parking/travel/TravelModeState.h"

namespace Proj_Tavik {

std::vector<GameModeStateBase*> GameModeController::NewModes() {
    return {New<NormalModeState>(), New<ChallengeModeState>(), New<HardChallengeModeState>(),
            New<BossModeState>(),   New<ActivityModeState>(),  New<WeskelModeState>(),
            New<TravelModeState>(), New<BusChallengeState>(),  New<RunningLevelModeState>()};
}

namespace {

struct Feature {
    LevelEvents* (*listener)();
    std::vector<PopUIRegisterEvent> (*popUps)();
};

/// By a class that hears of levels, or has
///     static std::vector<PopUIRegisterEvent> PopUps();   its windows that come up between levels
template <class T>
Feature Of() {
    return {[]() -> LevelEvents* {
                if constexpr (std::is_base_of_v<LevelEvents, T>) return &T::I();
                return nullptr;
            },
            []() -> std::vector<PopUIRegisterEvent> {
                if constexpr (requires { T::PopUps(); }) return T::PopUps();
                return {};
            }};
}

/// In the order in which they are told, and their windows come.
const Feature features[] = {Of<GameTaskC>(),   Of<BossModeState>(),     Of<LuckyDrawControl>(),
                            Of<ActControl>(),  Of<RaceControl>(),       Of<CollectKeyControl>(),
                            Of<RankControl>(), Of<BusChallengeState>(), Of<UI::MainMenu::TryOutUI>()};

}  // namespace

void LevelEvents::TellAll(void (LevelEvents::*event)()) {
    for (const Feature& feature : features)
        if (LevelEvents* hears = feature.listener())
            Guarded("a feature that hears of levels", [&] { (hears->*event)(); });
}

void PopUIManger::RegisterEvents() {
    for (const Feature& feature : features)
        for (PopUIRegisterEvent& event : feature.popUps()) RegisterEvent(std::move(event));
}

}  // namespace Proj_Tavik
