#pragma once

namespace Proj_Pelk {

/// What is played now; each has a level-state machine of its own.
enum class Tavik_MineGameModel : int {
    None,
    LevelModel,
    RunningLevelModel,  // the game plays by itself, to find boards that can't be emptied
};

/// The kind of a level. Only normal ones are won and lost.
enum class GameMode : int {
    Normal,
    ChallengeNormal,
    ChallengeHard,
    VChallenge,
    BossChallenge,
    TravelModel,
    BusChallenge
};

/// News that come with the levels.
enum class UnlockNewType : int { None = -1, UnlockCarport, UnlockConveyor, UnlockSpecialCar };
constexpr UnlockNewType AllNews[] = {UnlockNewType::UnlockCarport, UnlockNewType::UnlockConveyor,
                                     UnlockNewType::UnlockSpecialCar};

/// What the player may use in a level; the numbers are the items' ids.
enum class ConsumableItemType : int {
    None = 0,
    RefreshCar = 1004,  // cars of the same size exchange their colours
    RemoveCar = 1005,   // the UFO carries a car to the VIP spot
    SortCar = 1006,     // those who wait change places, so that the parked cars fill up
};

enum class SkinTP : int { Car = 1, Trail, Env, Npc };
/// How a skin is got.
enum class SkinUnlockTP : int { Owned = -1, Coins = 0, Level = 1, LuckyBag = 5 };

/// How a parking spot opens. The saved state of one is this number, and `Unlock` once it is open for good.
enum class ParkingUnlockType : int { Unlock, LevelPassUnlock, WatchAD, VipUnlock };

enum class SceneModelType : int { Car, CarPort };

}  // namespace Proj_Pelk
