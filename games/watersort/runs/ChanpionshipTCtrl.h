#pragma once
#include "common/timers/Countdown.h"
#include "games/watersort/runs/Competition.h"

namespace DrombPuzzle {

struct ChampionshipData : RaceLevelData {
    bool isAlreadyUnlock = false;
    int curShowTimeCount = 0;  // seconds left; while nothing runs, those of the one that can be joined
    int64_t lastEndTimeStamp = 0, lastTimeStampShow = 0;
    int culComLevelAfterCD = 0;  // levels won since the last one
    int playerGetNum = 0;        // the player's points
    FIELDS_OF(RaceLevelData, isAlreadyUnlock, curShowTimeCount, lastEndTimeStamp, lastTimeStampShow, culComLevelAfterCD,
              playerGetNum)
};
class ChampionshipManger : public CompetitionManager<ChampionshipData> {};

/// Two days in which each completed tube is a point. Opponents score by the clock, and at times when the player does.
class ChanpionshipTCtrl : public SavedActivityLevel<Competition, ChampionshipManger> {
public:
    ChanpionshipTCtrl();
    ~ChanpionshipTCtrl() override { RaceDataToStr(); }

    bool IsAlreadyUnlock() override { return isOpenAcitivityFunc && Data().isAlreadyUnlock; }
    void CheckUnlock() override;
    int CurTimeCount() override { return Data().curShowTimeCount; }
    int activityTime() const;  // seconds of a whole one

    void StartActivity() override;
    void CheckStartActivityLevel() override;
    void CheckEndActivityLevel() override;
    void OnActivityReady() override;
    void UpdateActivityProgress() override;
    void OnSecond() override;
    void Finish() override;

    const std::vector<int>& Rewards() const override;
    float PartOf(const RaceJointData& one) const override;
    std::string ProgressText(const RaceJointData& one) const override { return std::to_string(one.racePro); }

protected:
    const std::vector<int>& Speeds() const override;
    int PlayerProgress() override { return Data().playerGetNum; }
    void Advance(RaceJointData& opponent, int steps) override;
    bool PlayerWinsTie(int) const override { return true; }
    PopUIType ResultPopup(bool isWon) const override {
        return isWon ? PopUIType::ChampionshipSucUI : PopUIType::ChampionshipFailUI;
    }

private:
    void RefreshAIScore(int playerPoints);
    bool CanOpenNextActivity();
    CommonGameModule::Countdown time{[this] {
        return GameFramework::AwayCountdown{Data().curShowTimeCount, Data().lastTimeStampShow};
    }};
};

}  // namespace DrombPuzzle
