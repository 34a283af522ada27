#pragma once
#include "games/watersort/runs/Competition.h"

namespace DrombPuzzle {

class RaceLevelManager : public CompetitionManager<RaceLevelData> {};

/// A race over a few levels: the player gets on by winning them.
class RaceLevelCtrl : public SavedActivityLevel<Competition, RaceLevelManager> {
public:
    RaceLevelCtrl();
    ~RaceLevelCtrl() override { RaceDataToStr(); }
    int curRaceLen() { return Data().endLevelIndex - Data().startLevelIndex + 1; }

    void UpdateOldData() override;
    void CheckStartActivityLevel() override;
    void ScheduleNextActivity() override;
    void OnStartActivityLevel() override;
    void OnActivityReady() override;
    void UpdateActivityProgress() override;
    void Finish() override;

    const std::vector<int>& Rewards() const override;
    float PartOf(const RaceJointData& one) const override;
    std::string ProgressText(const RaceJointData& one) const override;

protected:
    const std::vector<int>& Speeds() const override;
    int PlayerProgress() override;
    void Advance(RaceJointData& opponent, int steps) override;
    bool PlayerWinsTie(int progress) const override;
    bool HasArrived() override;
    PopUIType ResultPopup(bool isWon) const override { return isWon ? PopUIType::RaceSucUI : PopUIType::RaceFailUI; }

private:
    int Length() const { return const_cast<RaceLevelCtrl*>(this)->curRaceLen(); }
    void NormalRaceShowPro();
};

}  // namespace DrombPuzzle
