#pragma once

namespace Proj_Tavik {

/// The noises of the street and of what it pays, by their numbers in "AudioConfig".
struct StreetSound {
    enum Id : int {
        Tock = 1001,
        Start = 1002,
        HappyHonk = 1003,
        Bump = 1004,
        Sigh = 1005,
        Honk = 1006,
        Road = 1007,
        Gate = 1008,
        Won = 1009,
        Click = 1010,
        Out = 1011,
        Lift = 1012,
        Landing = 1013,
        GateShuts = 1014,
        Stamp = 4002,
        Claimed = 4003,  // a task's reward
        Star = 4004,     // and the two that follow
        Chest = 4012,    // its lid springs open after 0.6 seconds
        Earned = 4015,
        Unlocked = 4016,
        Countdown = 4019  // one of the last seconds, or of a surprise's steps
    };
    /// To stop it by; 0 where there is none.
    static int Play(Id sound);
    /// A tenth of a second; 1 is light.
    static void Vibrate(int strength);
};

}  // namespace Proj_Tavik
