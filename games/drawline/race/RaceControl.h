#pragma once
#include "framework/core/games/ControlBase.h"
#include "framework/core/time/DateTime.h"
#include "games/drawline/data/SavedRecords.h"
#include "games/drawline/race/RaceRules.h"

namespace Proj_Quib::Race {

/// What time it is: the server's, or the device's where there is none. They may differ by hours, so a race keeps to the
/// one that it was offered by, also when the server can't be reached later.
struct SerTime {
    static GameFramework::DateTime GetSerTime();
    /// 100 ns since the year 1.
    static int64_t Ticks() { return ToTicks(GetSerTime()); }
    static int64_t ToTicks(GameFramework::DateTime time);
    static GameFramework::DateTime FromTicks(int64_t ticks);
    /// Decides anew which clock counts.
    static void Choose();
};

/// Once a day, who has passed some levels is invited to a race: so many levels more, before four others, who advance by
/// the clock.
class RaceControl : public GameFramework::ControlBase<RaceControl> {
public:
    bool IsOpenRace() const;
    /// The race may be offered now.
    bool CanShowRaceUI() const;
    /// The player was asked, which counts for today; `Start` when he accepts.
    void Offer();
    void Start();
    void CreateAIName();
    Ranking RefreshRaceRank();
    int GetPlayerRank();
    /// The highest level has risen. Who reaches the goal has finished then, however late he goes on.
    void NoteLevelWon();
    /// In time at the end; with `markEnd` the race is over.
    bool IsRaceComplete(bool markEnd);
    bool IsRaceFail(bool markEnd);
    /// Ends a race that is decided, and shows how.
    void CheckRaceVictoryFail();
    void SetRaceDate();
    void EndRaceDirectly();

    int GetAiNameid(const std::string& key) const;
    std::string GetAiNameString(int id) const;
    /// Which to arrive; 0 for who hasn't.
    int GetVictoryRankListDate(const std::string& key) const;
    int TodayCompleteLevelCount() const { return Racedata().todayCompleteLevelCount; }
    RaceData& Racedata() const { return raceManager ? raceManager->data : noRecord; }

    void OnInit() override;

private:
    int64_t EndTicks() const;
    int64_t TicksThatCount() const;
    bool End(bool markEnd);
    void AddFinisher(const std::string& key);
    void Award(int rank);
    Ref<RaceManager> raceManager;
    mutable RaceData noRecord;
};

}  // namespace Proj_Quib::Race
