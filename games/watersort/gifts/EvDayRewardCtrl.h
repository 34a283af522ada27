#pragma once
#include "common/timers/DayWindow.h"
#include "framework/core/games/ControlBase.h"
#include "framework/core/time/NormalTimeHelper.h"
#include "framework/data/SavedRecord.h"
#include "games/watersort/rewards/RewardSystem.h"

namespace engine {
class ClassRegistry;
}

namespace DrombPuzzle {

struct NormalAwardConfig;

/// The day on which the gift was last taken.
struct EvDayRewardData : CommonGameModule::DayWindow {
    int paidPicks = 0;  // cards that a video has paid for and that aren't turned yet
    FIELDS(getDayLimitTimeSpam_Max, getDayLimitTimeSpam_Min, paidPicks)
};

class EvDayRewardMgr : public GameFramework::RecordManager<EvDayRewardData> {
public:
    void UpdateDataCallBack(const std::string& json) override;
    void UpdateLimTimeSpan();
};

/// Draws what the cards hold.
class EvDayRewardSystem : public RewardSystem<ComRewardData> {
public:
    std::string infoContent;  // the chances of a card that a video pays for

    void InitConfig();
    /// Arguments: whether a video pays for them, and how many.
    std::vector<ComRewardData> RefreshRewardDatas(const Args& args) override;

private:
    const NormalAwardConfig* PickAwardConfig();
    void BuildInfoContent();
    std::vector<int> rewardIDs;
};

/// The daily gift as cards: one to be turned a day, from the second day on. It waits on the home screen.
class EvDayRewardCtrl : public GameFramework::ControlBase<EvDayRewardCtrl> {
public:
    Ref<EvDayRewardSystem> rewardSystem;

    void OnInit() override;
    static void RegisterClasses(ClassRegistry& registry);

    /// Queues the cards where they are due, and answers whether they are. Runs each second.
    bool CheckOpenEvDayRewardUI();
    bool IsTakenToday() const { return rewardMgr->IsSameDay(); }
    /// The cards are laid out now. The free one is that day's, also if midnight passes before it is turned.
    void Deal();
    int PaidPicks() const { return rewardMgr->paidPicks; }
    void AddPaidPick(int by);
    /// They are the player's from now on. With the free one the day's gift is taken.
    void GetCurGifts(std::vector<ComRewardData>& gifts, bool isFree);
    int64_t GetDayLimitTimeSpam_Min() const { return rewardMgr->getDayLimitTimeSpam_Min; }
    int64_t GetDayLimitTimeSpam_Max() const { return rewardMgr->getDayLimitTimeSpam_Max; }

protected:
    void OnDestroyed() override { DestroyNow(rewardSystem); }

private:
    GameFramework::SavedRecord<EvDayRewardMgr> rewardMgr;
    int64_t dealtAt = 0;
    GameFramework::NormalTimeHelper secondTimer{GameFramework::TimeType::EverySec};
};

}  // namespace DrombPuzzle
