#pragma once

namespace Proj_Tavik {

/// What is played now. Each mode has a table of levels and a level-state machine of its own.
enum class Tavik_MineGameModel : int {
    None,
    LevelModel,
    ChallengeLevelModel,
    ChallengeHardLevelModel,
    WeskelGameModel,  // the city
    VChallengeLevelModel,
    BossChallengeLevelModel,
    TravelModel,
    BusChallengeModel,
    RunningLevelModel,  // a level that plays itself
};

/// The same as the rules of a level see it.
enum class GameMode : int {
    Normal,
    ChallengeNormal,
    ChallengeHard,
    VChallenge,
    BossChallenge,
    TravelModel,
    BusChallenge,
    RunningLevel
};

enum class GameNameEnum : int { tavik, weskal };  // cars, city

/// Why a level was lost; its names are reported.
enum class ChallengeFialReason : int { OutLimitCount, OutStep, HitNPC, OutTime };

/// What the player may use on a car.
enum class ItemType : int { None, RemoveCar, TransparentCar, ShortCar, AddSetp, AddTime };

enum class SkinTP : int { Car = 1, Trail, Env, Npc };

/// Daily tasks; a task's id is its type.
enum class TaskTp : int {
    GetGold = 1,
    OutCar,
    ImpactOBS,
    FinishNormalLevel,
    OutBigCar,
    FinishCLGLevel,
    UnlockNewSkin,
    ImpactCar
};

/// What has been reached and brings something once.
enum class GetRewardStatus : int { Lock, UnlockAndNotGet, UnlockAndGet };

/// How often interstitials come, by country.
enum class CountryProcessType : int { Other, ULMO, KORV };

/// Statistics of the parking game.
struct Stat {
    static constexpr int ImpactCar = 100001, ImpactObstacle = 100002, CarOut = 100003, CarOutBySize = 100004;
    static constexpr int ChallengeWon = 100006, HardChallengeWon = 100007, SkinGot = 100008;
    static constexpr int StepTickets = 100010, TimeTickets = 100009;
    static constexpr int DailyTaskTaken = 100011, DailyBoxTaken = 100012, TownTaskGold = 100015, ChestOpened = 100016;
    static constexpr int WonWithoutHit = 100013, BusWon = 100014, BossWon = 100017, TravelWon = 100018,
                         LoginDays = 100019;
};

}  // namespace Proj_Tavik
