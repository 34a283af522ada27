#pragma once
#include "games/watersort/runs/ActivityLevel.h"

namespace DrombPuzzle {

/// One who takes part in a race or a championship.
struct RaceJointData {
    std::string infoName;     // "portrait;name"; the player's is asked for, as he may change it meanwhile
    std::string imgFramName;  // of the portrait
    int racePro = 0;          // levels of a race, points of a championship
    int raceSp = 0;           // minutes for a step; 0: doesn't go by the clock
    int raceRunTime = 0;      // seconds that haven't become progress yet
    int raceRank = 0;         // 1 is the first
    bool isPlayer = false;

    std::string Portrait() const;
    std::string Name() const;
    /// Around the portrait. Where the process shows no frames in races it is the plain one; without a name for that,
    /// his own all the same.
    std::string Frame(const char* plain = "") const;
    /// As it is saved: portrait, name, progress, speed, time, frame. Empty without a name.
    std::string DataToStr() const;

private:
    std::string Info() const;
};

struct RaceLevelData : ActivityLevelDataBase {
    std::vector<std::string> raceAiInfos;  // the opponents, the best first
    int64_t lastTimeSpan = 0;              // up to here their time is counted; 0 while nothing runs
    int endRank = 0;                       // the player's once it is over
    FIELDS_OF(ActivityLevelDataBase, raceAiInfos, lastTimeSpan, endRank)
};

/// The player among invented opponents, who get on by the clock, also while the app is closed.
class Competition : public ActivityLevel {
public:
    RaceLevelData& Data() override = 0;
    /// By rank.
    std::vector<RaceJointData> raceJointDatas;
    const RaceJointData& Player() const;
    /// Other opponents, for a new start.
    void UpdateRaceInfo();
    /// After anybody's progress has changed.
    void UpdateRaceRank();
    void StartActivity() override;
    void OnSecond() override;
    /// The result is queued for the home screen and stays as it is until the player has seen it.
    void EndActivity(bool scheduleNext) override;
    /// He has: the next one may come.
    virtual void Finish();

    virtual const std::vector<int>& Rewards() const = 0;  // coins of the first places
    /// Coins for the player's place; 0 for one that wins nothing.
    int PlayerReward() const;
    /// How full a participant's bar is.
    virtual float PartOf(const RaceJointData& one) const = 0;
    virtual std::string ProgressText(const RaceJointData& one) const = 0;

protected:
    using ActivityLevel::ActivityLevel;
    virtual const std::vector<int>& Speeds() const = 0;  // minutes for a step, one of each opponent
    virtual int PlayerProgress() = 0;
    /// What an opponent gains in so many steps.
    virtual void Advance(RaceJointData& opponent, int steps) = 0;
    virtual bool PlayerWinsTie(int progress) const = 0;
    /// He is at the finish line, though that is still to be shown.
    virtual bool HasArrived() { return false; }
    virtual PopUIType ResultPopup(bool isWon) const = 0;
    static bool HasWon(int rank) { return rank <= 3; }

    /// Reads the opponents of the record; draws those that it lacks.
    void ReadRaceInfo();
    /// Into the record.
    void RaceDataToStr();
    void SetPlayerProgress(int progress);

private:
    RaceJointData NewOpponent(size_t place) const;
    std::optional<RaceJointData> ReadOpponent(const std::string& record, size_t place) const;
    RaceJointData ThePlayer();
    void AddTime(int minutes);
};

/// Saves the opponents as they are at that moment.
template <class Record>
class CompetitionManager : public GameFramework::RecordManager<Record> {
public:
    Delegate<> beforeSave;
    void OnSave() override {
        if (beforeSave) beforeSave();
        GameFramework::RecordManager<Record>::OnSave();
    }
};

}  // namespace DrombPuzzle
