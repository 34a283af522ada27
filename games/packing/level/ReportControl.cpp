#include "games/packing/level/ReportControl.h"

#include "games/packing/level/LevelProgress.h"
#include "sdk/managers/ReportManager.h"

using namespace ZephSDK::NewReport::JsonProperties;
using ZephSDK::ReportManager;

namespace Proj_Sarn {

namespace {

ReportManager& Manager() { return ReportManager::Instance(); }
int Level() { return Levels().GetCurrentLevel(); }

/// Cleared: what the last event said doesn't come along.
template <class T>
std::shared_ptr<T> Record() {
    return Manager().GetNewReportJsonData<T>(true, false);
}
template <class T>
std::shared_ptr<T> LevelRecord() {
    auto record = Record<T>();
    record->mode_level = Level();
    return record;
}
template <class T>
std::shared_ptr<T> ItemRecord(int itemId) {
    auto record = Record<T>();
    record->item_id = itemId;
    return record;
}

}  // namespace

void ReportControl::Report_game_start() { Manager().NewReportGameStart(LevelRecord<game_start>(), Level()); }
void ReportControl::Report_game_complete() { Manager().NewReportGameComplete(LevelRecord<game_complete>(), Level()); }
void ReportControl::Report_item_use() { Manager().NewReport_item_use(LevelRecord<item_use>()); }
void ReportControl::Report_item_cost(int itemId) { Manager().NewReport_item_cost(ItemRecord<item_cost>(itemId)); }
void ReportControl::Report_item_get(int itemId) { Manager().NewReport_item_get(ItemRecord<item_get>(itemId)); }

}  // namespace Proj_Sarn
