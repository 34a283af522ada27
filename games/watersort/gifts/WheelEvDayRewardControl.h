#pragma once
#include "common/timers/Countdown.h"
#include "framework/core/games/ControlBase.h"
#include "framework/data/SavedRecord.h"
#include "games/watersort/gifts/EvDayRewardCtrl.h"
#include "games/watersort/home/HomeEntries.h"

namespace DrombPuzzle {

struct WheelEvDayRewardData : EvDayRewardData {
    std::vector<int> wheelRewards;  // what lies on the wheel, slot by slot
    int isCanFreeGet = 0;           // free spins that are left
    int canVideoGetCount = 0;       // spins for a video that are left
    int wheelRewardTimeCount = 0;   // seconds for which the home screen still leads to the wheel
    int64_t lastExitTimeSpan = 0;   // when the player left while they ran
    FIELDS_OF(EvDayRewardData, wheelRewards, isCanFreeGet, canVideoGetCount, wheelRewardTimeCount, lastExitTimeSpan)
};

class WheelEvDayRewardManager
    : public CommonGameModule::CountdownManager<WheelEvDayRewardData, &WheelEvDayRewardData::wheelRewardTimeCount,
                                                &WheelEvDayRewardData::lastExitTimeSpan> {
public:
    void UpdateDataCallBack(const std::string& json) override;
};

/// A slot of the wheel.
struct WheelComRewardData : ComRewardData {
    int Level = 0;
};

class WheelEvDayRewardSystem : public RewardSystem<WheelComRewardData> {
public:
    /// A new set for the wheel, of props only those that the player has met.
    std::vector<WheelComRewardData> RefreshRewardDatas(const Args& args) override;
    WheelComRewardData GetDefaultRewardData() override;
    /// The default one for an unknown id.
    WheelComRewardData RewardOf(int awardId);

private:
    void DrawLevel(int level, int count, std::vector<WheelComRewardData>& rewards);
};

/// The daily gift as a wheel: filled anew each day, with free spins and some for a video. The home screen shows it by
/// itself and leads back to it for a while.
class WheelEvDayRewardControl : public GameFramework::ControlBase<WheelEvDayRewardControl> {
public:
    Ref<WheelEvDayRewardSystem> rewardSystem;
    std::vector<WheelComRewardData> curRewardDatas;  // today's slots

    void OnInit() override;
    static void RegisterClasses(ClassRegistry& registry);
    static std::vector<HomeEntry> HomeEntries();

    /// Fills and announces the wheel on a new day, and answers whether one has begun without a spin. Runs each second.
    bool CheckOpenWheelEvDayRewardUI();
    /// Draws the slot at which the wheel will stop.
    int CurCanGetGiftIndex() const;
    /// The slot's prize is the player's from now on, and the spin is used; it shows once the wheel stands.
    void GetCurGift(const WheelComRewardData& reward, bool isFree);

    int IsCanFreeGet() const { return dataManager->isCanFreeGet; }
    int CanVideoGetCount() const { return dataManager->canVideoGetCount; }
    int CurTimeCount() const { return dataManager->wheelRewardTimeCount; }
    int64_t LastTimeSpan() const { return dataManager->lastExitTimeSpan; }
    int64_t GetDayLimitTimeSpam_Min() const { return dataManager->getDayLimitTimeSpam_Min; }
    int64_t GetDayLimitTimeSpam_Max() const { return dataManager->getDayLimitTimeSpam_Max; }
    /// How many spins there still are for videos.
    std::string GetVideoCountTex() const;

protected:
    void OnDestroyed() override { DestroyNow(rewardSystem); }

private:
    void Refill();

    GameFramework::SavedRecord<WheelEvDayRewardManager> dataManager;
    int freeCount = 0, videoCount = 0, showSeconds = 0;
    int64_t refilledAt = 0;  // 0: not since the last free spin
    bool isOverDay = false;  // another day than that of the last free spin
    CommonGameModule::Countdown entryTime{[this] {
        return GameFramework::AwayCountdown{dataManager->wheelRewardTimeCount, dataManager->lastExitTimeSpan};
    }};
    GameFramework::NormalTimeHelper secondTimer{GameFramework::TimeType::EverySec};
};

inline WheelEvDayRewardControl& Gifts() { return WheelEvDayRewardControl::I(); }

}  // namespace DrombPuzzle
