#include "games/parking/rules/LevelLimits.h"

namespace Proj_Tavik {

namespace {
bool IsLimit(LimitRules::Numbers which, float number) {
    switch (which) {
        case LimitRules::NotZero: return number != 0;
        case LimitRules::OverZero: return number >= 1;
        case LimitRules::All: return true;
        case LimitRules::None: break;
    }
    return false;
}
}  // namespace

void LevelLimits::Begin(const LimitRules& newRules, int newSteps, float newSeconds) {
    rules = newRules;
    steps = newSteps, seconds = newSeconds;
    clockOn = false;
    stepsLimited = IsLimit(rules.steps, float(steps));
    timeLimited = IsLimit(rules.time, seconds);
    if (stepsChanged) stepsChanged();
    if (timeChanged) timeChanged();
    const bool mayBeOver = rules.steps == LimitRules::All || rules.time == LimitRules::All;
    if (mayBeOver && (StepsGone() || TimeGone())) RunOut();
}

void LevelLimits::Await() { stepsLimited = timeLimited = clockOn = false; }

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
    if (rules.onlyShown) return;
    clockOn = timeLimited;
    SetSteps(steps - 1);
}

void LevelLimits::Tick(float delta) {
    if (!clockOn || TimeGone()) return;
    if (rules.evenClock) return SetSeconds(seconds - delta);
    carry += delta;
    if (carry < 1) return;
    carry -= 1;
    SetSeconds(seconds - 1);
}

std::optional<ChallengeFialReason> LevelLimits::LostWhenEmpty() const {
    if (stepsLimited && steps < 0) return ChallengeFialReason::OutStep;
    if (timeLimited && rules.time == LimitRules::NotZero && seconds < 0) return ChallengeFialReason::OutTime;
    return std::nullopt;
}

std::optional<ChallengeFialReason> LevelLimits::LostAtRest() const {
    if (rules.onlyShown) return std::nullopt;
    if (TimeGone()) return ChallengeFialReason::OutTime;
    if (StepsGone()) return ChallengeFialReason::OutStep;
    return std::nullopt;  // more was given meanwhile
}

std::optional<ChallengeFialReason> LevelLimits::LostAfterRevive() const {
    if (rules.revived == LimitRules::Spared) return std::nullopt;
    if (rules.revived == LimitRules::StepsFirst && StepsGone()) return ChallengeFialReason::OutStep;
    return LostAtRest();
}

}  // namespace Proj_Tavik
