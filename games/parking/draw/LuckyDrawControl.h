#pragma once
#include "framework/core/games/ControlBase.h"
#include "framework/data/DataManagerBase.h"
#include "games/parking/data/SaveRecords.h"
#include "games/parking/toolkit/RewardView.h"

namespace Proj_Tavik {

struct LuckyRewardConfig;
struct PopUIRegisterEvent;

class LuckyDrawManager : public GameFramework::RecordManager<LuckyDrawData> {};

/// A wheel of prizes, filled anew each day. The first turn of a day is free; each prize is won once before all come
/// back.
class LuckyDrawControl : public GameFramework::ControlBase<LuckyDrawControl> {
public:
    static constexpr const char* ReportName = "Fortune Wheel";

    static std::vector<PopUIRegisterEvent> PopUps();
    /// Whether the wheel comes up by itself: once a day. Changes nothing.
    bool CheckLuckyDrawUI() const;
    void SetPopLuckDrawUI();

    bool isCanFreeDraw() const { return Wheel().freeTimesToday > 0; }
    /// All prizes are won.
    bool isNeedRefresh() const;
    /// As many prizes as rows, in their order.
    const std::vector<LuckyDrawItemData>& GetLuckyDrawInfos() const { return Wheel().luckyDrawItemDatas; }

    /// Draws one of the prizes that are left and gives it, in one save with the free turn that it took. Answers its
    /// place on the wheel, or -1 where there is none.
    int Draw(bool free);
    int LastDrawn() const { return lastDrawn; }
    const RewardView& LastPrize() const { return lastPrize; }
    /// What it would give now; once it is taken, what its row says.
    static RewardView Prize(const LuckyDrawItemData& slot);
    /// New amounts, all to be won again.
    void RefreshReward();
    /// The same for a video, which is counted.
    void RefreshForVideo();
    /// Fills it anew where another day has begun. The shared clock calls it, and an open wheel: that clock rests while
    /// the game's time stands still.
    void OnTimeTick();

    void OnInit() override;
    void OnDispose() override;

private:
    LuckyDrawData& Wheel() const { return luckyDrawManager ? luckyDrawManager->data : noRecord; }
    bool IsNewDay() const;

    Ref<LuckyDrawManager> luckyDrawManager;
    mutable LuckyDrawData noRecord;
    int lastDrawn = -1;
    RewardView lastPrize;
};

}  // namespace Proj_Tavik
