#pragma once

namespace Proj_Pelk {

/// Rows of "AudioConfig".
struct Sound {
    static constexpr int Bump = 1001, Drive = 1002, FullCar = 1003, Win = 1004, Click = 1005, Music = 1006, Tip = 1008,
                         Coins = 1009;
    static constexpr int Tap = 3001, OtherHonks = 3002, Refused = 3003, Parked = 3004, Bend = 3005, Gate = 3006,
                         Revealed = 3007, Unlocked = 3008, Lost = 3009;
    static constexpr int Board = 3011;  // and nine more, each a tone higher
};

enum class Haptic : int { Selection, Success, Warning, Failure, LightImpact, MediumImpact, HeavyImpact, None };

struct AudioMediator {
    static int Play(int sound);
    static void PlayBoarding(int freeSeats, int seats);
    static void Stop(int handle);
    static void PlayClickAudio() { Play(Sound::Click); }
    static void Vibrate(Haptic kind);
};

}  // namespace Proj_Pelk
