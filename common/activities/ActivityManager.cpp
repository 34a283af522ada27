/*
 * Loads, reconciles and saves the record of all activities. InitStrategy starts the reading;
 * UpdateDataCallBack takes the text, fits it to the table and stores it in activityData before it
 * calls OnDataLoaded, which reads it from there. ActivityConfigMgr must have its rows by then.
 */
#include "common/activities/ActivityManager.h"

#include "common/activities/ActivityConditions.h"
#include "common/activities/ActivityConfigMgr.h"
#include "common/activities/ActivityControl.h"
#include "common/statistics/StatistUtils.h"
#include "framework/core/time/TimeModule.h"
#include "framework/tools/CLog.h"

namespace CommonGameModule {

void CommonModuleManagerBase::KeepAside(const std::string& text) {
    CLog::Error("A saved record can't be read and is kept aside", DataKey(), text.size());
    TextIsDamaged();
}

void ActivityManager::InitStrategy() {
    UpdataData(true);
    if (!activityData) UpdateDataCallBack({});  // nothing on the device can be read
}

void ActivityManager::UpdateDataCallBack(const std::string& text) {
    ActivityData record;
    // Empty text gives a record with default values; unreadable text leaves activityData as it
    // was.
    if (!text.empty() && !ActivityUtils::ReadRecord(text, record)) return KeepAside(text);
    if (record.firstLoginDay == 0)
        record.firstLoginDay = GameFramework::GameFrameEntry::GetModule<GameFramework::TimeModule>()->GetNowTimeInt();
    Reconcile(record);
    activityData = std::move(record);
    ActivityControl::I().OnDataLoaded();
}

void ActivityManager::Reconcile(ActivityData& record) {
    OrderedMap<int, ActivityItemData*> known;
    // Points at the entries themselves, not at places in the list, so emplace_back below can't
    // invalidate the pointers.
    for (const auto& each : record.datas) known.Add(each->id, each.get());
    for (const auto& [id, row] : ActivityConfigMgr::I().activityDic) {
        const auto* found = known.Find(id);
        if (!found) {
            ActivityItemData& added = *record.datas.emplace_back();
            added.id = id;
            added.uniqueId = row.uniqueId;
            isDirty = true;
            continue;
        }
        ActivityItemData& data = **found;
        const auto reached = [&row = row](ActivityState state) { return ConditionTexts::Of(row, state).Reached(); };
        const bool isLaunched = reached(ActivityState::Launch);
        // The table has moved its dates: such an activity goes through its states from the start.
        const bool isStale = (data.state == ActivityState::Over && !reached(ActivityState::Over) &&
                              (isLaunched || reached(ActivityState::Notice))) ||
                             (data.state == ActivityState::Launch && !isLaunched && reached(ActivityState::Notice));
        // A saved state outside the range from Close to Over, such as 0 or 7, starts from Close as
        // well.
        if (!isStale && data.state > ActivityState::None && data.state <= ActivityState::Over) continue;
        data.state = ActivityState::Close;
        isDirty = true;
    }
}

void ActivityManager::OnSave() {
    // Without a record nothing is written, so an empty one can't replace what is stored.
    if (activityData) SaveText(ActivityUtils::GZipCompressString(ToJson(*activityData)));
}

}  // namespace CommonGameModule
