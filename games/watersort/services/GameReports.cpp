#include "games/watersort/services/GameReports.h"

#include "framework/core/GameFrameEntry.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/tools/CLog.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/Messages.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/services/AdControl.h"
#include "sdk/managers/ReportManager.h"

namespace DrombPuzzle {

using GameFramework::GameFrameEntry;
using namespace ZephSDK::NewReport::JsonProperties;

namespace {

ZephSDK::ReportManager& Reports() { return ZephSDK::ReportManager::Instance(); }
std::string Number(int number) { return ExtesionMethod::IntToString(number, false); }

template <class Record>
std::shared_ptr<Record> Fresh() {
    return Reports().GetNewReportJsonData<Record>(true, false);
}

template <class Record>
std::shared_ptr<Record> OfLevel(const char* what = nullptr) {
    auto record = Fresh<Record>();
    const int level = LevelControl::I().CurModelLevelIndex();
    record->mode_level = level;
    if (what) CLog::LogByColor(LogTAG::GameTAG1, "00FF00", Format("{0}{1}", what, level));
    return record;
}

/// Its name in reports; empty for those that have none.
std::string ActivityTypeToStr(ActivityLevelType type) {
    const SettingConfig& names = Settings();
    switch (type) {
        case ActivityLevelType::RaceLevel: return names.RaceLvActivityName;
        case ActivityLevelType::TreasureBoxLevel:
        case ActivityLevelType::NTreasureBoxLevel: return names.TresureActivityName;
        case ActivityLevelType::NewYearActivity: return names.NewYearActivityName;
        case ActivityLevelType::ValentineActivity: return names.ValentineActivityName;
        case ActivityLevelType::ArchiActivity: return names.ArchiActivityName;
        case ActivityLevelType::ChampionshipLevel: return names.ChampionshipName;
        case ActivityLevelType::SpecialGift: return names.SpecialGiftName;
        case ActivityLevelType::DeadReplay: return names.DeadReplayName;
        case ActivityLevelType::H5GameGuidance: return names.H5GameGuidance;
        case ActivityLevelType::EnterH5GameByGuide: return names.EnterH5GameByGuide;
        case ActivityLevelType::EnterH5Game: return names.EnterH5Game;
        case ActivityLevelType::OnlineTimeActivity: return names.TimeLimitedActivityName;
        default: return "";
    }
}

template <class Record>
std::shared_ptr<Record> OfActivity(ActivityLevelType type) {
    auto record = Fresh<Record>();
    record->activity_name = ActivityTypeToStr(type);
    return record;
}

/// Its id in reports; null for props, which have theirs in a table.
const int* IdOf(int itemType) {
    const SettingConfig& ids = Settings();
    switch (static_cast<ItemType>(itemType)) {
        case ItemType::Coin: return &ids.CoinItem;
        case ItemType::RemoveAD: return &ids.RemoveAD;
        case ItemType::Diamond: return &ids.Diamond;
        default: return nullptr;
    }
}

template <class Record>
std::shared_ptr<Record> OfItem(const char* what, int id, int itemType, int amount, int balance) {
    auto record = OfLevel<Record>();
    record->item_id = id;
    record->item_type1 = itemType;
    record->item_number = amount;
    record->item_count = balance;
    CLog::LogByColor(LogTAG::GameTAG1, "00FF00", Format("{0}{1}_{2}_{3}_{4}", what, id, itemType, amount, balance));
    return record;
}

constexpr const char *got = "上报获得道具：", *used = "上报消耗道具：";

}  // namespace

// --- the level ---

void GameReports::ReportStartLeve(bool) {
    AdControl::I().isShowJyvGamingInsertControlInsertAD = false;  // of a board that was left
    const auto record = OfLevel<game_start>("上报关卡开始：");
    Reports().NewReportGameStart(record, record->mode_level);
}

void GameReports::ReportLevelSucceed() {
    const auto record = OfLevel<game_complete>("上报关卡结束：");
    Reports().NewReportGameComplete(record, record->mode_level);
}

void GameReports::ReportLevelFail() { Reports().NewReportGameFail(OfLevel<game_fail>("上报关卡失败："), 0); }
void GameReports::ReportLevelRelive() { Reports().NewReportGameRevive(OfLevel<game_revive>()); }

void GameReports::ReportLevelPause() {
    OfLevel<game_pause>("上报关卡暂停：");  // the report manager sends it when it hears of the pause
    GameFrameEntry::PauseGame(true, true);
    GameFramework::MsgDispatcher::SendMessage(Msg::BoardSounds, Args::Of(false));
}

void GameReports::ReportLevelContinue(bool resumeSound) {
    if (!GameFrameEntry::IsPauseGame()) return;
    OfLevel<game_continue>("上报关卡继续：");
    GameFrameEntry::PauseGame(false, true);
    if (resumeSound) GameFramework::MsgDispatcher::SendMessage(Msg::BoardSounds, Args::Of(true));
}

void GameReports::ReportGameQuit() {
    if (!GameFrameEntry::IsPauseGame()) return;
    Reports().NewReportGameQuit();
    ReportLevelContinue(false);
}

// --- events ---

void GameReports::ReportActivityUnlock(ActivityLevelType type) {
    const auto record = OfActivity<activity_unlock>(type);
    record->activity_mode1 = Number(static_cast<int>(type));
    Reports().NewReport_activity_unlock(record);
}

void GameReports::ReportActivityWarmUp(ActivityLevelType type) {
    Reports().NewReport_activity_warmup(OfActivity<activity_warmup>(type));
}
void GameReports::ReportAcitivityEnter(ActivityLevelType type) {
    Reports().NewReport_activity_enter(OfActivity<activity_enter>(type));
}

void GameReports::ReportActivityStart(ActivityLevelType type, int param1, int param2) {
    const auto record = OfActivity<activity_start>(type);
    record->mode_level = LevelControl::I().CurLevelIndex();
    record->activity_mode1 = Number(static_cast<int>(type));
    record->activity_param1 = Number(param1);
    record->activity_param2 = Number(param2);
    Reports().NewReport_activity_start(record);
}

void GameReports::ReportActivityReset(ActivityLevelType type, int param1, int param2) {
    const auto record = OfActivity<activity_reset>(type);
    record->mode_level = LevelControl::I().CurLevelIndex();
    record->activity_mode = Number(static_cast<int>(type));
    record->activity_param1 = Number(param1);
    record->activity_param2 = Number(param2);
    Reports().NewReport_activity_reset(record);
}

void GameReports::ReportActivitySuc(ActivityLevelType type, std::optional<int> level) {
    const auto record = OfActivity<activity_success>(type);
    if (level) record->activity_param1 = Number(*level);
    Reports().NewReport_activity_success(record);
}

void GameReports::ReportActivityCom(ActivityLevelType type) {
    Reports().NewReport_activity_complete(OfActivity<activity_complete>(type));
}

void GameReports::ReportActivityFail(ActivityLevelType type, std::optional<int> level) {
    const auto record = OfActivity<activity_fail>(type);
    if (level) record->activity_param1 = Number(*level);
    Reports().NewReport_activity_fail(record);
}

void GameReports::ReportActivityReward(ActivityLevelType type, int value) {
    const auto record = OfActivity<activity_reward>(type);
    record->activity_mode1 = Number(static_cast<int>(type));
    const std::string sent = value < 1 ? "" : Number(value);
    if (type == ActivityLevelType::OnlineTimeActivity) {
        record->activity_param = sent;
    } else {
        record->activity_param = Number(LevelControl::I().CurMaxLevelIndex() - 1);
        record->activity_param1 = sent;
    }
    Reports().NewReport_activity_reward(record);
}

// --- items ---

void GameReports::ReportCoins(int change) {
    constexpr int coin = static_cast<int>(ItemType::Coin);
    const int balance = PlayerProgress::I().CurCoinNum();
    if (change < 0)
        ReportItemCost(coin, -change, balance);
    else
        ReportItemGet(coin, change, balance);
}

void GameReports::ReportItemGet(int itemType, int amount, int balance) {
    if (const int* id = IdOf(itemType))
        Reports().NewReport_item_get(OfItem<item_get>(got, *id, itemType, amount, balance));
}
void GameReports::ReportItemCost(int itemType, int amount, int balance) {
    if (const int* id = IdOf(itemType))
        Reports().NewReport_item_cost(OfItem<item_cost>(used, *id, itemType, amount, balance));
}
void GameReports::ReportPropGet(const ItemConfig& prop, int amount, int balance) {
    Reports().NewReport_item_get(OfItem<item_get>(got, prop.ItemID, prop.ItemType, amount, balance));
}
void GameReports::ReportPropCost(const ItemConfig& prop, int amount, int balance) {
    Reports().NewReport_item_cost(OfItem<item_cost>(used, prop.ItemID, prop.ItemType, amount, balance));
}

namespace {

template <class Record>
std::shared_ptr<Record> OfSkin(const char* what, int skinId, int skinType) {
    constexpr int skin = static_cast<int>(ItemType::Skin);
    auto record = OfLevel<Record>();
    record->item_id = skinId;
    record->item_type1 = skin;
    record->item_type2 = skinType;
    CLog::LogByColor(LogTAG::GameTAG1, "00FF00", Format("{0}{1}_{2}_{3}", what, skinId, skin, skinType));
    return record;
}

}  // namespace

void GameReports::ReportSkinGet(int skinId, int skinType) {
    Reports().NewReport_item_get(OfSkin<item_get>(got, skinId, skinType));
}
void GameReports::ReportSkinUse(int skinId, int skinType) {
    Reports().NewReport_item_use(OfSkin<item_use>("上报使用道具：", skinId, skinType));
}

}  // namespace DrombPuzzle
