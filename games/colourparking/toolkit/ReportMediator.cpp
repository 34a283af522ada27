#include "games/colourparking/toolkit/ReportMediator.h"

#include "common/items/ItemConfigMgr.h"
#include "sdk/managers/ReportManager.h"

using namespace ZephSDK::NewReport::JsonProperties;
using ZephSDK::ReportManager;

namespace Proj_Pelk {

namespace {

ReportManager& Manager() { return ReportManager::Instance(); }

template <class T>
std::shared_ptr<T> Record() {
    return Manager().GetNewReportJsonData<T>(true, false);
}

template <class T>
std::shared_ptr<T> LevelRecord(int levelId) {
    auto record = Record<T>();
    record->mode_level = levelId;
    return record;
}

}  // namespace

void ReportMediator::ReportGameStart(int levelId, const std::string& text) {
    Clock::I().timeScale = 1;
    paused = false;
    auto record = LevelRecord<game_start>(levelId);
    if (!text.empty()) record->activity_param = text;
    Manager().NewReportGameStart(record, levelId);
}

void ReportMediator::ReportGameComplete(int levelId) {
    Manager().NewReportGameComplete(LevelRecord<game_complete>(levelId), levelId);
}

void ReportMediator::ReportGameFail(int levelId, const std::string& param, const std::string& name) {
    auto record = LevelRecord<game_fail>(levelId);
    if (!param.empty()) record->activity_param = param;
    if (!name.empty()) record->activity_name = name;
    Manager().NewReportGameFail(record, levelId);
}

void ReportMediator::ReportGameRelive(int levelId) { Manager().NewReportGameRevive(LevelRecord<game_revive>(levelId)); }
void ReportMediator::ReportGameSkip(int levelId) { Manager().NewReportGameSkip(LevelRecord<game_skip>(levelId)); }

void ReportMediator::ReportGamePuase(int levelId) {
    if (!std::exchange(paused, true)) Manager().NewReportGamePause(LevelRecord<game_pause>(levelId));
}

void ReportMediator::ReportGameContinue(int levelId) {
    if (std::exchange(paused, false)) Manager().NewReportGameContinue(LevelRecord<game_continue>(levelId));
    Clock::I().timeScale = 1;
}

void ReportMediator::ReportItemGet(int itemId, int number, int count) {
    auto record = Record<item_get>();
    record->item_id = itemId, record->item_number = number, record->item_count = count;
    Manager().NewReport_item_get(record);
}

void ReportMediator::ReportItemUse(int itemId, int skinId) {
    const auto* row = CommonGameModule::ItemConfigMgr::Instance().GetGameItemConfig(itemId);
    if (!row) return;
    auto record = Record<item_use>();
    record->item_id = row->id, record->item_game = row->item_game;
    record->item_type1 = row->type1, record->item_type2 = row->type2, record->item_type3 = skinId;
    Manager().NewReport_item_use(record);
}

}  // namespace Proj_Pelk
