/*
 * Turns what happens in the game into report records for the SDK, and keeps the flags that decide
 * whether a level can be paused. A report usually takes one path: `Fresh` gives an empty record,
 * the fields that the event knows are filled, and the matching `ReportManager` call gets it. The
 * level reports share `levelRunning`, `paused` and the clock's `timeScale`, so they also steer the
 * game and their order matters. Level numbers and gold are read from `PlayerRecords` at the moment
 * of the call, so `TakeRecords` has to come first.
 */
#include "games/parking/player/Reports.h"

#include "framework/core/GameFrameEntry.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/data/audio/UIAudioManager.h"
#include "framework/tools/CLog.h"
#include "games/parking/player/PlayerRecords.h"
#include "sdk/managers/AdsManager.h"
#include "sdk/managers/ReportManager.h"

using namespace GameFramework;
using ZephSDK::ReportManager;

namespace Proj_Tavik {

// Attribution events, one for each milestone on the road of levels.
struct level_1 : ZephSDK::AFReportBaseData {};
// The number in the name counts milestones, not levels: by the table in `AFReportGameComplete`
// this one belongs to level 50, and `level_15` to level 2000.
struct level_2 : ZephSDK::AFReportBaseData {};
struct level_3 : ZephSDK::AFReportBaseData {};
struct level_4 : ZephSDK::AFReportBaseData {};
struct level_5 : ZephSDK::AFReportBaseData {};
struct level_6 : ZephSDK::AFReportBaseData {};
struct level_7 : ZephSDK::AFReportBaseData {};
struct level_8 : ZephSDK::AFReportBaseData {};
struct level_9 : ZephSDK::AFReportBaseData {};
struct level_10 : ZephSDK::AFReportBaseData {};
struct level_11 : ZephSDK::AFReportBaseData {};
struct level_12 : ZephSDK::AFReportBaseData {};
struct level_13 : ZephSDK::AFReportBaseData {};
struct level_14 : ZephSDK::AFReportBaseData {};
struct level_15 : ZephSDK::AFReportBaseData {};

namespace {

using namespace ZephSDK::NewReport::JsonProperties;

ReportManager& Sdk() { return ReportManager::Instance(); }

/// An emptied record of that event.
template <class Record>
std::shared_ptr<Record> Fresh() {
    return Sdk().GetNewReportJsonData<Record>(true, false);
}

// The next normal level, whatever mode is played; `LevelId` gives the id within the current mode.
// With normal level 40 up next and a `CurrentID` of 3, the two give "40" and "3".
std::string LevelNumber() { return ToText(PlayerRecords::GetlevelID()); }
std::string LevelId() { return ToText(PlayerRecords::CurrentID); }
int Gold() { return User().GetGold(); }

// Each milestone type gets a function of the same signature, which lets one table of plain
// function pointers hold them all.
template <class Milestone>
void Reached() {
    Milestone milestone;
    Sdk().ReportAttEvent(milestone);
}

}  // namespace

// --- the level ---

void ReportMediator::ReportGameStart(int level, const std::string& param) {
    // From here on `ReportGamePuase` has an effect. The clock goes back to 1 because a pause that
    // ended in `BreakPauseState` leaves it at 0, and the new level would stand still.
    levelRunning = true;
    Clock::I().timeScale = 1;
    auto record = Fresh<game_start>();
    record->mode_level = level;
    record->activity_param = param;
    Sdk().NewReportGameStart(record, level);
}

void ReportMediator::ReportGameComplete(int level) {
    levelRunning = false;
    auto record = Fresh<game_complete>();
    record->mode_level = level;
    Sdk().NewReportGameComplete(record, level);
}

void ReportMediator::ReportGameFail(int level, const std::string& param, const std::string& reason) {
    CLog::LogByColor(0, 1, 0, 1, Format("game_fail:{0}", level));
    levelRunning = false;
    auto record = Fresh<game_fail>();
    record->mode_level = level;
    record->activity_param = param;
    record->activity_name = reason;
    Sdk().NewReportGameFail(record, level);
}

void ReportMediator::ReportGameRelive(int level) {
    CLog::LogByColor(0, 1, 0, 1, Format("game_relive:{0}", level));
    // A fail has cleared the flag; unless it is set again, the revived level can't be paused.
    levelRunning = true;
    auto record = Fresh<game_revive>();
    record->mode_level = level;
    Sdk().NewReportGameRevive(record);
}

void ReportMediator::ReportGameSkip(int level) {
    levelRunning = false;
    auto record = Fresh<game_skip>();
    record->mode_level = level;
    Sdk().NewReportGameSkip(record);
}

// Clearing `levelRunning` makes a second call return at the guard, so a pause is entered once.
// Outside a running level nothing changes, and `IsPaused` keeps its value.
void ReportMediator::ReportGamePuase() {
    if (!levelRunning) return;
    levelRunning = false;
    paused = true;
    Clock::I().timeScale = 0;
    GameFrameEntry::PauseGame(true, true);
}

// The counterpart of a pause that took hold. It marks the level as running without asking what
// came before, so callers need to know that there was a pause; `IsPaused` tells them.
void ReportMediator::ReportGameContinue() {
    levelRunning = true;
    paused = false;
    Clock::I().timeScale = 1;
    GameFrameEntry::PauseGame(false, true);
}

// Ends the pause without resuming the level. `levelRunning` stays false after a pause, and
// `timeScale` isn't touched either; `ReportGameStart` sets both for the next level.
void ReportMediator::BreakPauseState() {
    Sdk().NewReportGameQuit();
    paused = false;
    GameFrameEntry::PauseGame(false, true);
}

void ReportMediator::AFReportGameComplete(int level) {
    levelRunning = false;
    static constexpr struct {
        int level;
        void (*report)();
    } milestones[] = {{30, Reached<level_1>},    {50, Reached<level_2>},    {100, Reached<level_3>},
                      {200, Reached<level_4>},   {300, Reached<level_5>},   {400, Reached<level_6>},
                      {500, Reached<level_7>},   {600, Reached<level_8>},   {700, Reached<level_9>},
                      {800, Reached<level_10>},  {900, Reached<level_11>},  {1000, Reached<level_12>},
                      {1200, Reached<level_13>}, {1500, Reached<level_14>}, {2000, Reached<level_15>}};
    // The comparison is for equality, so a milestone needs its exact number: 50 reports `level_2`,
    // 51 reports nothing. A caller that goes from 49 straight to 51 misses it. The numbers in the
    // table differ, so one call sends at most one milestone.
    for (const auto& milestone : milestones)
        if (milestone.level == level) milestone.report();
}

// --- items ---

void ReportMediator::ReportItemGet(int id, int type1, int type2, int count) {
    // With four ints the second and third are types, and `item_number` isn't set. The number of
    // arguments picks the overload, so leaving one out changes the meaning: `ReportItemGet(7, 1,
    // 5)` reads as id 7, number 1, count 5.
    auto record = Fresh<item_get>();
    record->item_id = id, record->item_type1 = type1, record->item_type2 = type2, record->item_count = count;
    Sdk().NewReport_item_get(record);
}

void ReportMediator::ReportItemGet(int id, int type1, int number, int count, const std::string& activityName) {
    auto record = Fresh<item_get>();
    record->item_id = id, record->item_type1 = type1, record->item_number = number, record->item_count = count;
    record->activity_name = activityName;
    Sdk().NewReport_item_get(record);
}

void ReportMediator::ReportItemGet(int id, int number, int count) {
    auto record = Fresh<item_get>();
    record->item_id = id, record->item_number = number, record->item_count = count;
    Sdk().NewReport_item_get(record);
}

void ReportMediator::ReportItemCost(int id, int number, int count) {
    auto record = Fresh<item_cost>();
    record->item_id = id, record->item_number = number, record->item_count = count;
    Sdk().NewReport_item_cost(record);
}

void ReportMediator::ReportItemCost(int id, int type1, int number, int count, const std::string& activityName) {
    auto record = Fresh<item_cost>();
    record->item_id = id, record->item_type1 = type1, record->item_number = number, record->item_count = count;
    record->activity_name = activityName;
    Sdk().NewReport_item_cost(record);
}

void ReportMediator::ReportItemUse(int id, int type1, int type2) {
    auto record = Fresh<item_use>();
    record->item_id = id, record->item_type1 = type1, record->item_type2 = type2;
    Sdk().NewReport_item_use(record);
}

void ReportMediator::ReportKeyItemUse(int id) {
    auto record = Fresh<item_use>();
    record->item_id = id;
    Sdk().NewReport_item_use(record);
}

// The reported stock has to include the new gold even if the caller reports before paying it out.
// With 100 gold and an `amount` of 50, `notYetAdded` gives 100 + 50 = 150; once it is paid out,
// `Gold()` is 150 by itself.
void ReportMediator::ReportGoldItemAdd(int amount, const std::string& source, bool notYetAdded) {
    ReportItemGet(1, 1, amount, Gold() + (notYetAdded ? amount : 0), source);
}

// `Gold()` is taken as it stands, so the cost has to be booked before this call: 30 paid out of
// 100 then gives a number of 30 and a count of 70.
void ReportMediator::ReportGoldItemCost(int amount, const std::string& source) {
    ReportItemCost(1, 1, amount, Gold(), source);
}

// --- activities ---

void ReportMediator::ReportActivityEnter(const std::string& name, const std::string& value) {
    auto record = Fresh<activity_enter>();
    record->activity_name = name, record->activity_param = value;
    Sdk().NewReport_activity_enter(record);
}

void ReportMediator::ReportKeyActivityEnter(const std::string& name) {
    auto record = Fresh<activity_enter>();
    record->activity_name = name, record->activity_param1 = LevelNumber();
    Sdk().NewReport_activity_enter(record);
}

void ReportMediator::ReportTaskEnter(const std::string& name, const std::string& fatherName) {
    auto record = Fresh<activity_enter>();
    record->activity_name = name, record->activity_father_name = fatherName;
    Sdk().NewReport_activity_enter(record);
}

void ReportMediator::ReportSigninStart(const std::string& name) {
    auto record = Fresh<activity_start>();
    record->activity_name = name;
    Sdk().NewReport_activity_start(record);
}

void ReportMediator::ReportActivity_Start(const std::string& name, int level) {
    auto record = Fresh<activity_start>();
    record->activity_name = name, record->mode_level = level;
    Sdk().NewReport_activity_start(record);
}

// The level isn't a parameter: `CurrentID` must already hold the id of this challenge, or the
// report carries that of the level before it. `ReportActivityFail` depends on it in the same way.
void ReportMediator::ReportActivityChallengeStart(const std::string& name, const std::string& param1) {
    auto record = Fresh<activity_start>();
    record->activity_name = name, record->activity_param1 = param1, record->activity_param2 = LevelId();
    Sdk().NewReport_activity_start(record);
}

void ReportMediator::ReportActivity_Success(const std::string& name, int level, const std::string& param1) {
    auto record = Fresh<activity_success>();
    record->activity_name = name, record->mode_level = level, record->activity_param1 = param1;
    Sdk().NewReport_activity_success(record);
}

void ReportMediator::ReportActivitySuccess(const std::string& name, const std::string& param1, int stepOld,
                                           int stepNew) {
    auto record = Fresh<activity_success>();
    record->activity_name = name, record->activity_param1 = param1;
    record->activity_step_old = stepOld, record->activity_step_new = stepNew;
    Sdk().NewReport_activity_success(record);
}

// Fills `activity_param`, where the overload with steps fills `activity_param1`; changing from one
// to the other moves the value to another field.
void ReportMediator::ReportActivitySuccess(const std::string& name, const std::string& value) {
    auto record = Fresh<activity_success>();
    record->activity_name = name, record->activity_param = value;
    Sdk().NewReport_activity_success(record);
}

void ReportMediator::ReportActivityFail(const std::string& name, const std::string& param1) {
    auto record = Fresh<activity_fail>();
    record->activity_name = name, record->activity_param1 = param1, record->activity_param2 = LevelId();
    Sdk().NewReport_activity_fail(record);
}

void ReportMediator::ReportActivity_Fail(const std::string& name, int level) {
    auto record = Fresh<activity_fail>();
    record->activity_name = name, record->mode_level = level;
    Sdk().NewReport_activity_fail(record);
}

// With a `CurrentID` of 7 and a reward of 50, the second and third parameters become "7" and "50".
void ReportMediator::ReportActivityReward(const std::string& name, const std::string& param1, int reward) {
    auto record = Fresh<activity_reward>();
    record->activity_name = name, record->activity_param1 = param1, record->activity_param2 = LevelId(),
    record->activity_param3 = ToText(reward);
    Sdk().NewReport_activity_reward(record);
}

// The value ends up in `activity_param` and the numbered fields get empty strings, while the
// overload with an int puts its second argument into `activity_param1`.
void ReportMediator::ReportActivityReward(const std::string& name, const std::string& param) {
    ReportActivity_Reward(name, param, {}, {});
}

void ReportMediator::ReportActivity_Reward(const std::string& name, const std::string& value, const std::string& param1,
                                           const std::string& param2) {
    auto record = Fresh<activity_reward>();
    record->activity_name = name, record->activity_param = value, record->activity_param1 = param1,
    record->activity_param2 = param2;
    Sdk().NewReport_activity_reward(record);
}

void ReportMediator::ReportKeyActivityReward(const std::string& name, const std::string& reward) {
    ReportActivity_Reward(name, {}, LevelNumber(), reward);
}

void ReportMediator::ReportActivity_Reset(const std::string& name, const std::string& value,
                                          const std::string& value1) {
    auto record = Fresh<activity_reset>();
    record->activity_name = name, record->activity_param = value, record->activity_param1 = value1;
    Sdk().NewReport_activity_reset(record);
}

void ReportMediator::ReportKeyActivityComplete(const std::string& name) {
    auto record = Fresh<activity_complete>();
    record->activity_name = name, record->activity_param1 = LevelNumber();
    Sdk().NewReport_activity_complete(record);
}

void ReportMediator::ReportDevelopUnlock(const std::string& name, const std::string& type) {
    auto record = Fresh<develop_unlock>();
    record->develop_name = name, record->develop_type = type;
    Sdk().NewReport_develop_unlock(record);
}

void ReportMediator::ReportDevelopTrail(const std::string& economyType, int level, const std::string& type,
                                        const std::string& name) {
    auto record = Fresh<develop_trail>();
    record->economy_type = economyType, record->develop_lv = level, record->develop_type = type,
    record->develop_name = name;
    Sdk().NewReport_develop_trail(record);
}

// --- the rest ---

std::string ReportControl::DayPrefix() {
    // Comes before `Day` is read, so that a change of day it finds is already in the prefix; day 3
    // gives "Day3".
    GlobalData::CheckNewDay();
    return "Day" + ToText(GlobalData::Day.Get());
}

void ReportControl::ReportEvent(std::string eventName, int count, bool perDay) {
    Sdk().ReportEvent(GlobalData::MineAppName, perDay ? DayPrefix() + eventName : eventName, count);
}

// The day becomes part of the name that is handed over, "Day3Login" and then "Day4Login", so with
// `perDay` each day brings a new name that can go out once.
void ReportControl::ReportOnceEvent(std::string eventName, bool perDay) {
    Sdk().OnEvenToOnlyOnce(GlobalData::MineAppName, perDay ? DayPrefix() + eventName : eventName);
}

namespace {
// The next normal level decides, also while another mode is played. The bound is included: with a
// `BannerLevel` of 5 the banner opens as soon as level 5 is next.
bool BannerIsOpen() { return PlayerRecords::GetlevelID() >= Setting().BannerLevel; }
}  // namespace

// Keeps the SDK's scale between 0 and 0.5, so 0.7 becomes 0.5 and a negative one 0. Before the
// banner's level the SDK isn't asked.
float AdMediator::BannerPart() {
    return BannerIsOpen() ? std::clamp(ZephSDK::AdsManager::Instance().GetBannerSizeScale(1), 0.f, 0.5f) : 0;
}

void AdMediator::ShowBanner() {
    if (!BannerIsOpen()) return;
    ZephSDK::AdsManager::Instance().ShowBanner(1, true);
    CLog::Log("ShowBanner");
}

void AdMediator::HideBanner() {
    ZephSDK::AdsManager::Instance().HideBanner();
    CLog::Log("HideBanner");
}

void AudioMediator::PlayClickAudio() { UIAudioManager::PlaySound(1010); }

}  // namespace Proj_Tavik
