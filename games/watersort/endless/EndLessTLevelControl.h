#pragma once
#include "common/timers/Countdown.h"
#include "framework/data/SavedRecord.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/endless/EndlessLevelCtrlBase.h"

namespace engine {
class ClassRegistry;
}

namespace DrombPuzzle {

struct EndLessTLevelData {
    bool isAlreadyUnlock = false;
    int64_t lastEndTimeStamp = 0;  // when it closed last
    int64_t lastTimeStamp = 0;     // when the player left while it was open
    int curTimeCount = 0;          // seconds for which it is still open
    int culComCupNum = 0;          // tubes of all runs meanwhile, until they are paid
    int maxComCupNum = 0;          // the best run
    FIELDS(isAlreadyUnlock, lastEndTimeStamp, lastTimeStamp, curTimeCount, culComCupNum, maxComCupNum)
};
class EndLessTLevelManager
    : public CommonGameModule::CountdownManager<EndLessTLevelData, &EndLessTLevelData::curTimeCount,
                                                &EndLessTLevelData::lastTimeStamp> {};

/// Against the clock: as many tubes as one can in a few minutes. The mode is open for some hours, then closed for some;
/// when it closes, the tubes of all runs are paid once more. A run isn't kept.
class EndLessTLevelControl : public EndlessLevelCtrlBase<EndLessTLevelControl> {
public:
    static void RegisterClasses(ClassRegistry& registry);
    void OnInit() override;
    void Updata(float elapseSeconds, float realElapseSeconds) override;

    bool IsAlreadyUnlock() const override { return record->isAlreadyUnlock; }
    void SetIsAlreadyUnlock(bool on) override;
    int MaxComCupNum() const override { return record->maxComCupNum; }
    int CulComCupNum() const override { return record->culComCupNum; }
    int curLevelTimeCount() const override { return runSeconds; }
    int CurShowTimeCount() const override { return record->curTimeCount; }

    void AddComCupNum(int tubes) override;
    void ResetRank() override;
    bool DealsWithNoWay(bool isOver) override;
    void AddLevelTimeCount() override;
    void ShowModelEnd() override;
    int GetInitRewardCoin(bool window) override;
    int GetRewardCoinRatio(bool window) const override;

    bool KeepsSteps() const override { return false; }
    std::optional<LevelHeader> Header() override { return LevelHeader{.first = "", .secondsLeft = runSeconds}; }
    std::string NoWayText() const override { return GameFramework::LangText("EndlessTip_NoWayAutoReset"); }
    void EnterModel() override;
    void ExitModel(bool backHome, bool isPassLevelBack) override;

private:
    void Unlock() override;
    void OpenWindowOfTime();
    void OnWindowClosed();
    void OnLevelSecond();

    GameFramework::SavedRecord<EndLessTLevelManager> record;
    int runSeconds = 0;      // left in the run
    int64_t pauseStamp = 0;  // since then the player is away from it
    CommonGameModule::Countdown openTime{[this] {
        return GameFramework::AwayCountdown{record->curTimeCount, record->lastTimeStamp};
    }};
    CommonGameModule::Countdown runTime{[this] { return GameFramework::AwayCountdown{runSeconds, pauseStamp}; }};
};

}  // namespace DrombPuzzle
