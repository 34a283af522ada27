#include "games/parking/city/StimulateVideoControl.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/time/TimeHelper.h"
#include "framework/data/DataManagerPool.h"
#include "framework/data/lang/LangModule.h"
#include "games/parking/city/GlobalDataManager.h"
#include "games/parking/city/PausedSpan.h"
#include "games/parking/data/CityMessages.h"
#include "games/parking/data/ConfigMgr.h"
#include "games/parking/toolkit/TipControl.h"

using namespace GameFramework;

namespace Proj_Tavik {

namespace {

struct Kind {
    int SettingConfig::*cooling;
    int SettingConfig::*most;
    const char* coolingEnd;
};
const Kind& Of(StimulateType kind) {
    static constexpr Kind kinds[] = {
        {&SettingConfig::GainVideoClickCD, &SettingConfig::GainVideoClickMax, CityMsg::GainCoolingEnd},
        {&SettingConfig::CoolingVideoClickCD, &SettingConfig::CoolingVideoClickMax, CityMsg::ReduceCoolingEnd},
        {&SettingConfig::GoldAddVideoClickCD, &SettingConfig::GoldAddVideoClickMax, CityMsg::GoldCoolingEnd}};
    return kinds[std::clamp(int(kind), 0, 2)];
}

/// A date without its time: the same day of another month is another day.
int64_t DayOf(int64_t seconds) { return TimeHelper::ToDateTime(seconds * 1000).Date().Ms(); }

}  // namespace

// --- records ---

void StimulateManager::AfterLoad() {
    kinds.Clear();
    const int64_t now = Now();
    day = DayOf(now);
    data.exitTime = std::max<int64_t>(0, data.exitTime);
    for (StimulateData saved : data.datas) {
        if (data.exitTime < now) {
            if (DayOf(data.exitTime) != day) saved.curClickCount = 0;
            saved.curCoolingTime = int(std::max<int64_t>(data.exitTime + saved.curCoolingTime - now, 0));
        }
        saved.curCoolingTime =
            std::clamp(saved.curCoolingTime, 0, std::max(0, Setting().*Of(saved.stimulateType).cooling));
        if (kinds.Add(int(saved.stimulateType), saved)) StartCooling(saved);
    }
}

void StimulateManager::BeforeSave() {
    data.datas.clear();
    for (const auto& [kind, record] : kinds) data.datas.push_back(record);
    data.exitTime = Now();
}

void StimulateManager::CheckDay() {
    const int64_t today = DayOf(Now());
    if (std::exchange(day, today) >= today) return;
    for (auto& [kind, record] : kinds) record.curClickCount = 0;
}

StimulateData* StimulateManager::GetStimulateVideoData(StimulateType kind) {
    CheckDay();
    return kinds.Find(int(kind));
}

StimulateData& StimulateManager::AddStimulate(StimulateType kind) {
    const int cooling = Setting().*Of(kind).cooling;
    StimulateData& record = kinds[int(kind)];
    record = {kind, Setting().*Of(kind).most, cooling, 1, cooling};
    StartCooling(record);
    return record;
}

/// One timer of a kind: the record may be read again, from the server.
void StimulateManager::StartCooling(const StimulateData& record) {
    const StimulateType kind = record.stimulateType;
    auto* time = GameFrameEntry::GetModule<TimeModule>();
    int& timer = timers[int(kind)];
    time->RemoveEngineTimer(timer);
    timer = time->AddEngineTimer(float(record.curCoolingTime), true,
                                 Delegate<>(this, [kind] { MsgDispatcher::SendMessage(Of(kind).coolingEnd); }), {},
                                 Delegate<>(this, [this, kind] { CountSecond(kind); }));
}

void StimulateManager::CountSecond(StimulateType kind) {
    if (StimulateData* record = kinds.Find(int(kind)); record && record->curCoolingTime > 0) --record->curCoolingTime;
}

// --- the controller ---

void StimulateVideoControl::OnInit() {
    manager = DataManagerPool::GetModel<StimulateManager>();
    listeners.Add(CityMsg::StimulateVideo, Bind<&StimulateVideoControl::OnStimulateClick>(this));
}

StimulateData* StimulateVideoControl::GetStimulateVideoData(StimulateType kind) const {
    return manager ? manager->GetStimulateVideoData(kind) : nullptr;
}

void StimulateVideoControl::OnStimulateClick(const Args& args) {
    const auto kind = args[0].As<StimulateType>();
    StimulateData* record = manager->GetStimulateVideoData(kind);
    if (!record) {
        manager->AddStimulate(kind);
    } else if (record->curCoolingTime > 0) {
        return TipControl::I().ShowTip(LangText("WESKAL_MainUI_VideoClickCD"));
    } else {
        record->curCoolingTime = Setting().*Of(kind).cooling;
        manager->StartCooling(*record);
        ++record->curClickCount;
    }
    // Paid once for each video that was accepted, and never by a boost that still runs.
    if (kind == StimulateType::GoldAdd) GlobalDataManager::GetGoldBuffAdd(args[1].As<int>());
    MsgDispatcher::SendMessage(CityMsg::AddBuff, {BuffType(int(kind))});
}

}  // namespace Proj_Tavik
