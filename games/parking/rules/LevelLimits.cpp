#include "games/parking/rules/LevelLimits.h"

namespace Proj_Tavik {

namespace {
bool IsNormal(GameMode mode) { return mode == GameMode::Normal || mode == GameMode::RunningLevel; }
}  // namespace

void LevelLimits::Begin(GameMode newMode, int newSteps, float newSeconds) {
    mode = newMode;
    steps = newSteps, seconds = newSeconds;
    clockOn = false;
    stepsLimited = mode == GameMode::BusChallenge                    ? false
                   : IsNormal(mode) || mode == GameMode::TravelModel ? steps != 0
                   : mode == GameMode::BossChallenge                 ? steps > 0
                                                                     : true;
    timeLimited = mode == GameMode::ChallengeNormal ? false
                  : IsNormal(mode)                  ? seconds != 0
                  : mode == GameMode::BossChallenge ? seconds >= 1
                                                    : true;
    if (stepsChanged) stepsChanged();
    if (timeChanged) timeChanged();
    if (!IsNormal(mode) && (StepsGone() || TimeGone())) RunOut();
}

void LevelLimits::Await(GameMode newMode) {
    mode = newMode;
    stepsLimited = timeLimited = clockOn = false;
}

void LevelLimits::SetSteps(int left) {
    if (!stepsLimited) return;
    steps = left;
    if (stepsChanged) stepsChanged();
    if (StepsGone()) RunOut();
}

void LevelLimits::SetSeconds(float left) {
    if (!timeLimited) return;
    seconds = left;
    if (timeChanged) timeChanged();
    if (TimeGone()) RunOut();
}

void LevelLimits::RunOut() {
    clockOn = false;
    if (ranOut) ranOut();
}

void LevelLimits::Moved() {
    if (mode == GameMode::RunningLevel) return;
    clockOn = timeLimited;
    SetSteps(steps - 1);
}

void LevelLimits::Tick(float delta) {
    if (!clockOn || TimeGone() || mode == GameMode::RunningLevel) return;
    if (mode == GameMode::BusChallenge) return SetSeconds(seconds - delta);
    carry += delta;
    if (carry < 1) return;
    carry -= 1;
    SetSeconds(seconds - 1);
}

std::optional<ChallengeFialReason> LevelLimits::LostWhenEmpty() const {
    if (mode == GameMode::BusChallenge) return std::nullopt;
    if (stepsLimited && steps < 0) return ChallengeFialReason::OutStep;
    if (IsNormal(mode) && timeLimited && seconds < 0) return ChallengeFialReason::OutTime;
    return std::nullopt;
}

std::optional<ChallengeFialReason> LevelLimits::LostAtRest() const {
    if (mode == GameMode::RunningLevel) return std::nullopt;
    if (TimeGone()) return ChallengeFialReason::OutTime;
    if (StepsGone()) return ChallengeFialReason::OutStep;
    return std::nullopt;  // more was given meanwhile
}

std::optional<ChallengeFialReason> LevelLimits::LostAfterRevive() const {
    if (mode == GameMode::BossChallenge || mode == GameMode::BusChallenge || mode == GameMode::RunningLevel)
        return std::nullopt;
    if (mode == GameMode::TravelModel && TimeGone()) return ChallengeFialReason::OutTime;
    if (StepsGone()) return ChallengeFialReason::OutStep;
    if (TimeGone()) return ChallengeFialReason::OutTime;
    return std::nullopt;
}

}  // namespace Proj_Tavik
