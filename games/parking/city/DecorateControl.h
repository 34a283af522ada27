#pragma once
#include "framework/core/games/ControlBase.h"
#include "framework/core/messages/Listeners.h"
#include "games/parking/city/CityRecords.h"
#include "games/parking/city/PausedSpan.h"
#include "games/parking/player/CityRecord.h"

namespace Proj_Tavik {

/// What each area's shop offers. Other things come after a while; what was bought goes at once.
class DecorateManager : public CityRecord<DecorateData> {
public:
    /// The guide's present: it costs nothing and is never offered for a video.
    static constexpr int GuideDecoration = 10103;

    const DecorateItemData& GetDecorateItemData(int areaId);
    int GetLastTime() const { return data.lastTime; }
    void ReductLastTime(int64_t seconds);
    /// Other things come now.
    void RestLastTime();
    /// Takes off the time away.
    void InitLastTime();
    void RefreshShowItem();
    void BuyRefreshData(int areaId, int decorateId);

protected:
    void AfterLoad() override;
    void BeforeSave() override;

private:
    std::vector<DecorateSingData> Draw(int areaId, int videoChance) const;
    void OfferGuidePresent();
    OrderedMap<int, DecorateItemData> decorateShowDic;
};

class DecorateControl : public GameFramework::ControlBase<DecorateControl> {
public:
    int lastTime() const { return manager->GetLastTime(); }
    const DecorateItemData& GetDecorateItemData(int areaId) const { return manager->GetDecorateItemData(areaId); }
    void RestLastTime() { manager->RestLastTime(); }
    void InitLastTime() { manager->InitLastTime(); }

    void OnInit() override;
    void Updata(float elapseSeconds, float realElapseSeconds) override;

private:
    void OnGamePause(const Args& args);
    void OnBought(const Args& args) { manager->BuyRefreshData(args[0].As<int>(), args[1].As<int>()); }
    Ref<DecorateManager> manager;
    GameFramework::Listeners listeners;
    PausedSpan pause;
    float counted = 0;
};

}  // namespace Proj_Tavik
