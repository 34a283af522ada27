#pragma once
#include "framework/core/games/ControlBase.h"
#include "framework/core/messages/Listeners.h"
#include "games/parking/city/CityRecords.h"
#include "games/parking/player/CityRecord.h"

namespace Proj_Tavik {

/// How often each boosting video was used today, and when it is offered again.
class StimulateManager : public CityRecord<StimulateJsonData> {
public:
    /// Null before its first use.
    StimulateData* GetStimulateVideoData(StimulateType kind);
    StimulateData& AddStimulate(StimulateType kind);
    void StartCooling(const StimulateData& record);

protected:
    void AfterLoad() override;
    void BeforeSave() override;

private:
    void CountSecond(StimulateType kind);
    /// On another day all videos can be used anew.
    void CheckDay();
    OrderedMap<int, StimulateData> kinds;
    OrderedMap<int, int> timers;  // by kind
    int64_t day = 0;
};

/// A boosting video was watched to its end: its boost begins.
class StimulateVideoControl : public GameFramework::ControlBase<StimulateVideoControl> {
public:
    StimulateData* GetStimulateVideoData(StimulateType kind) const;
    void OnInit() override;

private:
    void OnStimulateClick(const Args& args);
    Ref<StimulateManager> manager;
    GameFramework::Listeners listeners;
};

}  // namespace Proj_Tavik
