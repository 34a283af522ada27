#pragma once
#include "framework/core/games/ControlBase.h"
#include "games/colourparking/luckybag/TimerDataManager.h"

namespace Proj_Pelk {

/// The game's day, the time played on it, and the bag that comes once a day after some play.
class TimerControl : public GameFramework::ControlBase<TimerControl> {
public:
    bool CheckCanClaimLuckyBagToday() const;
    bool CheckCanClaimLuckyBagNow() const;
    /// 0: nothing, 1: coins, else the id of the skin that it held.
    int ClaimLuckyBagReward();
    int64_t GetPreLuckyBagClaimDT() const { return records->preLuckyBagClaimDT(); }
    /// Seconds. A new run of the app begins anew, a visit to another game doesn't.
    static inline float todayOnlineTime = 0;
    /// Seconds until the bag can be claimed; 0 or less once it can.
    int LuckyBagLeftSeconds() const;

    void OnInit() override;
    void Updata(float, float realElapseSeconds) override { todayOnlineTime += realElapseSeconds; }
    void OnDispose() override;

private:
    void OnDayPassed(int64_t stamp);
    static int64_t Today();
    Ref<TimerDataManager> records;
    static inline int64_t todayDT = 0;  // midnight
};

struct MathDefine {
    static std::string ToMMSS(int seconds);             // 2:05
    static std::string ToHHMMSS(int64_t milliseconds);  // 1:02:05
};

}  // namespace Proj_Pelk
