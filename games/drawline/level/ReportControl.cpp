#include "games/drawline/level/ReportControl.h"

#include "games/drawline/data/DovTool.h"
#include "games/drawline/level/LevelProgress.h"
#include "sdk/managers/ReportManager.h"

using namespace ZephSDK::NewReport::JsonProperties;
using ZephSDK::ReportManager;

namespace Proj_Quib {

namespace {

constexpr const char* sources[] = {"0_free", "1_game", "2_shop", "3_ad", "4_pay"};
constexpr const char* race = "car race";

std::string SourceText(int source) {
    return source >= 0 && source < static_cast<int>(std::size(sources)) ? sources[source] : "";
}

ReportManager& Manager() { return ReportManager::Instance(); }

template <class T>
std::shared_ptr<T> Record() {
    return Manager().GetNewReportJsonData<T>(true, false);
}

void SetMode() {
    if (Levels().curlevelisSpecial)
        Manager().StartGameModel("SpecialLevelModel");
    else
        Manager().StartGameModel(GameFramework::MineGameModel::LevelModel);
}

/// The number that reports name; a special level has its own.
int LevelNumber(int normal) { return Levels().curlevelisSpecial ? Levels().SpecialNumber() : normal; }

template <class T>
std::shared_ptr<T> LevelRecord(int normal) {
    SetMode();
    auto record = Record<T>();
    record->mode_level = LevelNumber(normal);
    return record;
}

int CurLevel() { return Levels().CurLevelId(); }

}  // namespace

ReportControl& ReportControl::Instance() {
    if (!instance) instance = New<ReportControl>();
    return *instance;
}

// --- levels ---

void ReportControl::Report_game_start() {
    if (!IsCanReport) return;
    IsGameLvStart = true;
    startedLevel = CurLevel();
    Manager().NewReportGameStart(LevelRecord<game_start>(startedLevel), startedLevel);
}

void ReportControl::Report_game_quit() {
    if (!IsCanReport) return;
    LevelRecord<game_quit>(CurLevel());
    Manager().NewReportGameQuit();
}

void ReportControl::Report_game_fail() {
    if (IsCanReport) Manager().NewReportGameFail(LevelRecord<game_fail>(CurLevel()), CurLevel());
}

void ReportControl::Report_game_complete() {
    if (!IsCanReport || !std::exchange(IsGameLvStart, false)) return;
    Manager().NewReportGameComplete(LevelRecord<game_complete>(startedLevel), 0);  // the number has moved on already
}

void ReportControl::Report_game_skip(int level) {
    if (IsCanReport) Manager().NewReportGameSkip(LevelRecord<game_skip>(level));
}

void ReportControl::Report_game_revive() {
    if (IsCanReport) Manager().NewReportGameRevive(LevelRecord<game_revive>(CurLevel()));
}

// --- items ---

void ReportControl::Report_item_get(int itemId, int number, int count, int source, int type1, int type2) {
    if (!IsCanReport) return;
    SetMode();
    auto record = Record<item_get>();
    record->item_id = itemId, record->item_number = number, record->item_count = count;
    record->economy_type = SourceText(source);
    record->item_type1 = type1;
    if (type1 != 0) record->item_type2 = type2;
    Manager().NewReport_item_get(record);
    DovTool::LogDov("上报物品获得");
}

void ReportControl::Report_item_cost(int itemId, int number, int count, int type1, int type2) {
    if (!IsCanReport) return;
    SetMode();
    auto record = Record<item_cost>();
    record->item_id = itemId, record->item_number = number, record->item_count = count;
    record->item_type1 = type1, record->item_type2 = type2;
    Manager().NewReport_item_cost(record);
    DovTool::LogDov("上报物品消耗");
}

void ReportControl::Report_item_use(int itemId, int source, int type1, int type2) {
    if (!IsCanReport) return;
    SetMode();
    auto record = Record<item_use>();
    record->item_id = itemId;
    record->economy_type = SourceText(source);
    record->item_type1 = type1;
    if (type1 != 0) record->item_type2 = type2;
    Manager().NewReport_item_use(record);
    DovTool::LogDov("上报物品使用");
}

// --- race ---

void ReportControl::Report_Activity_Start(int level) {
    auto record = Record<activity_start>();
    record->activity_name = race;
    record->mode_level = level;
    Manager().NewReport_activity_start(record);
}

void ReportControl::Report_Activity_Success(int level, int step) {
    auto record = Record<activity_success>();
    record->activity_name = race;
    record->mode_level = level, record->activity_step_new = step;
    Manager().NewReport_activity_success(record);
}

void ReportControl::Report_Activity_Fail(int level) {
    auto record = Record<activity_fail>();
    record->activity_name = race;
    record->mode_level = level;
    Manager().NewReport_activity_fail(record);
}

void ReportControl::Report_Activity_Reward(int a, int b, int c) {
    auto record = Record<activity_reward>();
    record->activity_name = race;
    record->activity_param = ToText(a), record->activity_param1 = ToText(b), record->activity_param2 = ToText(c);
    Manager().NewReport_activity_reward(record);
}

}  // namespace Proj_Quib
