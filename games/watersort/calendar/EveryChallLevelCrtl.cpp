#include "games/watersort/calendar/EveryChallLevelCrtl.h"

#include "common/game/GameClock.h"
#include "framework/data/AddClasses.h"
#include "games/watersort/calendar/DairlyLevelItem.h"
#include "games/watersort/calendar/EveryChallLevelUI.h"
#include "games/watersort/calendar/UnlockPopups.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/DataInfo.h"
#include "games/watersort/data/Lists.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "sdk/managers/ReportManager.h"

namespace DrombPuzzle {

using CommonGameModule::GameClock;
using GameFramework::DateTime;

void EveryChallLevelCrtl::RegisterClasses(ClassRegistry& registry) {
    using namespace UI::MainMenu;
    GameFramework::AddRecords<EveryChallManager>(registry, "DrombPuzzle");
    GameFramework::AddAll<EveryChallLevelUI, DairlyLevelItem, EveryChallUnlockPopUI>(registry);
}

std::vector<HomeEntry> EveryChallLevelCrtl::HomeEntries() {
    return {{.button = "btnNEveryChallModel",
             .isShown = [] { return I().IsAlreadyUnlock(); },
             .window = "EveryChallLevelUI",
             .hasRedDot = [] { return !I().WaitGetRewardLevels().empty() || !I().CurLevelIsCom(); }}};
}

// --- the record ---

void EveryChallManager::UpdateDataCallBack(const std::string& json) {
    RecordManager::UpdateDataCallBack(json);
    if (data.curLevelDate.size() != 3) UpdateTimeRecord();
    constexpr int mostDays = 1'000'000;  // a damaged record may say anything
    data.curLevelIndex = std::clamp(data.curLevelIndex, 1, mostDays);
    data.curComLevelIndex = std::clamp(data.curComLevelIndex, 0, data.curLevelIndex);
}
void EveryChallManager::UpdateTimeRecord() { data.curLevelDate = DataInfo::Today().Numbers(); }
bool EveryChallManager::IsToday() const { return data.curLevelDate == DataInfo::Today().Numbers(); }

bool EveryChallLevelCrtl::IsAlreadyUnlock() const {
    return Switches().isOpenNEveryChall && levelManager->isAreadyUnlock;
}

// --- starting ---

void EveryChallLevelCrtl::OnInit() {
    levelManager.Find();
    levelModelType = LevelModelType::EveryChallLevel;
    LevelModelName = Settings().EvChallLevelModelName;
    rewardStage = Settings().evChallStage;
    if (!Switches().isOpenNEveryChall) return;
    DestroyNow(everyChallRDsystem);
    everyChallRDsystem = New<EveryChallRDsystem>();
    ParseDiffRules();
    ReadLevels(LevelConfigType::LevelChallConfig);
}

void EveryChallLevelCrtl::OnLevelsRead() {
    isRead = true;
    if (!IsAlreadyUnlock()) return;
    CheckUpdateCurLevel();
    RefreshTodayLevel();
}

/// "40_1/2": from that level on, the day's level comes from these groups.
void EveryChallLevelCrtl::ParseDiffRules() {
    diffRules.clear();
    for (const std::string& rule : Settings().evChalllevelDiffRule) {
        const std::vector<std::string> parts = Split(rule, '_');
        if (parts.size() != 2) CLog::Error("Error:每日挑战难度配置错误!!!");
        DiffRule& read = diffRules.emplace_back();
        read.fromLevel = ParseInt(parts.front()).value_or(0);
        if (parts.size() < 2) continue;
        for (const std::string& group : Split(parts[1], '/'))
            if (const auto number = ParseInt(group)) AddOnce(read.groups, *number);
    }
}

std::vector<int> EveryChallLevelCrtl::GetDiffLevelList() const {
    if (diffRules.empty()) return {};
    const DiffRule* found = &diffRules.front();
    for (const DiffRule& rule : diffRules)
        if (rule.fromLevel <= PlayerProgress::I().CurMaxLevelIndex()) found = &rule;
    return found->groups;
}

void EveryChallLevelCrtl::OnNewLevel() {
    if (!Switches().isOpenNEveryChall || IsAlreadyUnlock() ||
        Settings().evChallUnlockLv >= PlayerProgress::I().ReachedLevel())
        return;
    if (levelManager) levelManager.Get()->UpdateTimeRecord();
    Home::I().AddInPopUI(PopUIType::NEveryChallUnlockPopUI);
}

// --- a new day ---

void EveryChallLevelCrtl::Updata(float, float realElapse) {
    if (!isRead || !IsAlreadyUnlock() || !CurLevelIsCom()) return;
    dateCheckTimer += realElapse;
    if (dateCheckTimer < 1) return;
    dateCheckTimer = 0;
    CheckUpdateCurLevel();
    RefreshTodayLevel();
}

bool EveryChallLevelCrtl::IsUnpaid() {
    return !CurLevelIsCom() && PlayerProgress::I().WonLevel(levelModelType) == GetLevelReportIndex();
}

/// One day further, however many have passed. Chests of the round before are gone with its end.
void EveryChallLevelCrtl::CheckUpdateCurLevel() {
    if (!levelManager || levelManager.Get()->IsToday() || IsUnpaid()) return;
    EveryChallData& data = *levelManager;
    CLog::Log(
        Format("CheckUpdateCurLevel:{0}:{1}:{2}", data.curLevelDate[0], data.curLevelDate[1], data.curLevelDate[2]));
    ++data.curLevelIndex;
    std::erase_if(data.waitGetRewardLevels,
                  [day = StageProgress(data.curLevelIndex)](int stage) { return stage >= day; });
    if (auto* screen = GameFramework::UIModule::I().GetLoaded<UI::MainMenu::EveryChallLevelUI>())
        screen->RefreshTimeShow();
    Home::I().RefreshEntries();
}

void EveryChallLevelCrtl::RefreshTodayLevel() {
    EveryChallData& data = *levelManager;
    if (!levelManager || (data.curRealLevelIndex != -1 && (levelManager.Get()->IsToday() || IsUnpaid()))) return;
    std::erase(PlayerProgress::I().UseAddCupLevels(), GetLevelReportIndex());
    const int gap = Settings().maskLvShowGap;
    const DateTime last = DateTime::Of(data.curLevelDate[0], data.curLevelDate[1], data.curLevelDate[2]);
    const int days = GameClock::GetCurGapTimeSec(last) / 86400;
    ++data.maskLevelFlag;
    CLog::Log(Format("是否为问号关卡:{0}天 ：{1}", days, data.maskLevelFlag));
    data.isMaskLevel = days >= gap || data.maskLevelFlag >= gap;
    if (data.isMaskLevel) data.maskLevelFlag = 0;
    DrawTodayLevel();
    levelManager.Get()->UpdateTimeRecord();
}

void EveryChallLevelCrtl::DrawTodayLevel() {
    const std::vector<int> levels = ConfigMgr::Instance().GetEveryChallRandomLevelList(dicLevel(), GetDiffLevelList(),
                                                                                       levelManager->alreadyShowLevels);
    levelManager->curRealLevelIndex = levels.empty() ? -1 : RandomHelper::Random(levels);
}

// --- the way of chests ---

int EveryChallLevelCrtl::StageProgress(int day) const {
    const int round = maxShowPro();
    if (round < 1) return day;
    return day % round == 0 ? round : day % round;
}

int EveryChallLevelCrtl::GetCurShowLevelPro() const {
    return levelManager->curComLevelIndex == 0 ? 0 : StageProgress(levelManager->curComLevelIndex);
}

int EveryChallLevelCrtl::GetRewardStageIndex(int day) const {
    const auto found = std::find(rewardStage.begin(), rewardStage.end(), day);
    return found == rewardStage.end() ? -1 : static_cast<int>(found - rewardStage.begin());
}

bool EveryChallLevelCrtl::IsOneBound() const {
    return levelManager->curComLevelIndex < maxShowPro() ||
           (levelManager->curComLevelIndex == maxShowPro() && CurLevelIsCom());
}

void EveryChallLevelCrtl::ComOneLevel() {
    EveryChallData& data = *levelManager;
    // a day that was there and not won counts, too: its chest isn't lost
    const int round = std::max(1, maxShowPro());
    for (int day = std::max(data.curComLevelIndex, data.curLevelIndex - round) + 1; day <= data.curLevelIndex; ++day)
        if (GetRewardStageIndex(StageProgress(day)) >= 0) AddOnce(data.waitGetRewardLevels, StageProgress(day));
    data.curComLevelIndex = data.curLevelIndex;
    CLog::Log(Format("LevelCom:{0}", data.curComLevelIndex));
    // Begun before midnight, it is its day's, and the new day has its own. But the chests of a whole round go with it.
    if (levelManager && GetCurShowLevelPro() == maxShowPro()) levelManager.Get()->UpdateTimeRecord();
    dateCheckTimer = 0;
    PlayerProgress::I().SaveSoon();
}

// --- the mode ---

const LevelConfig* EveryChallLevelCrtl::GetModelLevelConfig() {
    EveryChallData& data = *levelManager;
    if (static_cast<int>(data.alreadyShowLevels.size()) >= Settings().uniqueLevelD) {
        data.alreadyShowLevels.clear();
        if (data.curRealLevelIndex != -1) data.alreadyShowLevels.push_back(data.curRealLevelIndex);
    }
    RefreshTodayLevel();
    if (const LevelConfig* row = dicLevel().Find(data.curRealLevelIndex)) return row;
    const LevelConfig* row =
        dicLevel().Find(RandomHelper::Random(1, std::max(1, static_cast<int>(dicLevel().Count()))));
    if (row) AddOnce(data.alreadyShowLevels, data.curRealLevelIndex = row->id);
    return row;
}

void EveryChallLevelCrtl::OnLevelDataMixed() {
    curCirMixParam = levelManager->curLevelIndex / std::max(1, maxShowPro());
}

void EveryChallLevelCrtl::OnModelLevelStart() { ZephSDK::ReportManager::Instance().StartGameModel(LevelModelName); }

void EveryChallLevelCrtl::ExitModel(bool backHome, bool isPassLevelBack) {
    if (!isInModelState) return;
    LevelModelControl::ExitModel(backHome, isPassLevelBack);
    Home::I().AddInPopUI(PopUIType::DairlyLevelUI);
}

// --- what the chests hold ---

EveryChallRDsystem::EveryChallRDsystem()
    : firstRewards(ParseRewardTable(Settings().evChallRewards_First)),
      afterRewards(ParseRewardTable(Settings().evChallRewards_After)) {}

/// "0_0_150/4_0_1": kind, id and number of each.
EveryChallRDsystem::Table EveryChallRDsystem::ParseRewardTable(const std::vector<std::string>& rows) {
    Table table;
    for (const std::string& row : rows) {
        std::vector<ComRewardData>& rewards = table.emplace_back();
        for (const std::string& entry : Split(row, '/')) {
            const std::vector<std::string> parts = Split(entry, '_');
            if (parts.size() != 3) CLog::Error("Error：每日挑战奖励配置错误");
            rewards.emplace_back().ParseRewardInfo(parts);
        }
    }
    return table;
}

std::vector<ComRewardData> EveryChallRDsystem::RefreshRewardDatas(const Args& args) {
    const EveryChallLevelCrtl& days = EveryChallLevelCrtl::I();
    const Table& table = days.IsOneBound() ? firstRewards : afterRewards;
    if (args.Empty() || table.empty()) return RewardSystem::RefreshRewardDatas(args);
    const int chest = std::max(0, days.GetRewardStageIndex(args[0].As<int>()));
    return table[std::min(static_cast<size_t>(chest), table.size() - 1)];
}

}  // namespace DrombPuzzle
