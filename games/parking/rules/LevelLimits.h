#pragma once
#include "games/parking/data/GameTypes.h"

namespace Proj_Tavik {

/// What the steps and seconds in a level's row mean; each mode says its own.
struct LimitRules {
    /// Which of them are a limit.
    enum Numbers {
        NotZero,  // below 0 the level can be played, but not won
        OverZero,
        All,  // 0 has run out before the first move
        None
    };
    Numbers steps = NotZero, time = NotZero;
    bool evenClock = false;  // else it goes by whole seconds
    bool onlyShown = false;  // nothing is counted

    /// What is looked at first after a revive, or whether nothing is.
    enum Revived { StepsFirst, TimeFirst, Spared } revived = StepsFirst;
};

/// The moves and seconds that a level leaves. The clock starts with the first move. What runs out doesn't lose the
/// level yet: cars may still be on their way out.
class LevelLimits {
public:
    std::function<void()> stepsChanged, timeChanged, ranOut;

    void Begin(const LimitRules& rules, int steps, float seconds);
    /// While the board is built, which depends on the mode: nothing is limited yet.
    void Await();
    int Steps() const { return steps; }
    float Seconds() const { return seconds; }
    bool HasSteps() const { return stepsLimited; }
    bool HasTime() const { return timeLimited; }
    /// Bought or set. Ignored where there is no such limit.
    void SetSteps(int left);
    void SetSeconds(float left);

    void Moved();
    void Tick(float delta);
    void StopClock() { clockOn = false; }

    /// When the board is empty: the last move may have been the last that was left.
    std::optional<ChallengeFialReason> LostWhenEmpty() const;
    /// When all cars have come to rest with something run out.
    std::optional<ChallengeFialReason> LostAtRest() const;
    /// After a revive, which gives back neither steps nor time.
    std::optional<ChallengeFialReason> LostAfterRevive() const;

private:
    bool StepsGone() const { return stepsLimited && steps < 1; }
    bool TimeGone() const { return timeLimited && (rules.evenClock ? seconds <= 0 : seconds < 1); }
    void RunOut();

    LimitRules rules;
    int steps = 0;
    float seconds = 0;
    float carry = 0;  // toward the next whole second
    bool stepsLimited = false, timeLimited = false, clockOn = false;
};

}  // namespace Proj_Tavik
