#pragma once

namespace DrombPuzzle {

/// Sounds of the game, by their numbers in "AudioConfig".
enum class SoundId : int {
    Music = 1001,  // goes on until it is stopped
    Pour = 1002,   // goes on until it is stopped
    Click = 1101,
    Drop = 1102,
    Lift = 1103,
    Cap = 1104,  // a tube is complete
    Win = 1105,
    Warning = 1106,  // time is running out
    Refuse = 1107,   // that doesn't go
    Coins = 1108,    // in flight to the purse
    Unlock = 1109,   // a level
    Shuffle = 1110,
    NewTube = 1111,
    LastCap = 1112,  // the level is done
    Lose = 1113,
    RaceMusic = 2004,  // goes on, too
    Stamp = 4002,      // something is done, and marked so
    Claimed = 4003,    // a task's star, when it has landed
    Overtaken = 4007,  // somebody in a ranking
    RowLands = 4008,
    WheelTick = 4010,  // an edge passes the pointer
    SlowWheelTick = 4011,
    Chest = 4012,  // opens
    Card = 4013,   // dealt or turned
    Piece = 4014,  // of a picture, when it lies
    Reward = 4015,
    Notice = 4016,    // something new
    Festival = 4017,  // an event begins
};

class AudioCtrl {
public:
    /// Plays beside all others. Answers the playing's own number, for `StopAudio`.
    static int PlayAudio(int soundId);
    static int PlayAudio(SoundId sound) { return PlayAudio(static_cast<int>(sound)); }
    /// Answers the tap on where to pour: the lift's own sound, a third higher. The stream is heard only when the lifted
    /// tube has swung over.
    static void PlayAim();
    /// Each cap sings a note higher than the one before; that of the last tube ends the row with a chord.
    static void PlayCap(int tubesLeft);
    /// The last of those whom the player overtakes sing him up to his place.
    static void PlayOvertaken(int placesLeft);
    static void StopAudio(int playId);
    /// One short vibration of the board; none while a guide plays.
    static void PlayVibrative();
};

/// What a button does, behind its click: `AddClick(btnExit, Clicks([this] { CloseSelf(); }))`.
template <class F>
auto Clicks(F action) {
    return [action = std::move(action)]() mutable {
        AudioCtrl::PlayAudio(SoundId::Click);
        action();
    };
}

}  // namespace DrombPuzzle
