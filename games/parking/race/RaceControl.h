#pragma once
#include "framework/core/games/ControlBase.h"
#include "games/parking/flow/LevelEvents.h"
#include "games/parking/race/RaceManager.h"

namespace Proj_Tavik {

struct CountryConfig;
struct PopUIRegisterEvent;

/// Once a day the player is asked to a race to a level some way ahead. He comes nearer by winning levels, four others
/// by the clock alone. It is over when he has won the level at the end: the first three places pay.
class RaceControl : public GameFramework::ControlBase<RaceControl>, public LevelEvents {
public:
    static constexpr const char* RaceProgressRefresh = "RaceProgressRefresh";  // [the racers], once a second
    static constexpr const char* ReportName = "car race";

    enum class State : int { Wait, Racing, Success, Fail };
    State RaceState() const;
    /// In the last race, until its result was shown; else 0.
    int Rank() const { return Race().place; }

    static std::vector<PopUIRegisterEvent> PopUps();
    void OnRoadLevelStarts() override;
    void OnRoadLevelWon() override;
    void OnRoadLevelNext() override { RefreshLevelCounter(); }

    /// The street's own, or the one in a hurry while the player races. Call it whenever that changes.
    void PlayMusic() const;

    // --- asking ---
    /// Whether to ask now. Those who would race are drawn then, and it isn't asked again today.
    bool CheckPopRaceUI();
    bool HasPopRaceUIToday() const;
    /// A normal level was won: only who plays today is asked.
    void CountTodayLevel();
    void BeginToRace();

    // --- racing ---
    /// After the player has won a level or come to another. True when that has ended the race.
    bool RefreshLevelCounter();
    const std::vector<RaceProgressData>& RaceProgressDatas() const { return Race().countryData; }
    /// The leader first; of equals the player comes last.
    std::vector<RaceProgressData> GetSortCountryDataList() const;
    int BeginLevel() const { return Race().raceBeginLevel; }
    int RaceTargetLevel() const { return Race().raceTargetLevel; }
    /// Null, with an error line, for one that the table lacks.
    const CountryConfig* GetCountryConfig(int id) const;

    // --- the end ---
    static int PrizeOf(int place);
    /// The result is being shown: a prize is the player's now. Answers how much it was.
    int TakeResult();

    // for testers
    void GMSetRaceFailure();

    void OnInit() override;
    void Updata(float elapseSeconds, float realElapseSeconds) override;

private:
    RaceData& Race() const { return raceManager ? raceManager->data : noRecord; }
    bool DrawRacers();
    void Advance();
    void EndRace();
    void ClearRaceData();

    Ref<RaceManager> raceManager;
    mutable RaceData noRecord;
    bool raceEnabled = true;  // the online switch
    float secondTimer = 0;
};

}  // namespace Proj_Tavik
