#include "games/watersort/calendar/TrophyLevelCtrl.h"

#include "framework/core/settings/GlobalData.h"
#include "framework/data/AddClasses.h"
#include "games/watersort/calendar/CalendarDayItem.h"
#include "games/watersort/calendar/TrophyChall_insertUICtrl.h"
#include "games/watersort/calendar/TrophyChallUI.h"
#include "games/watersort/calendar/TrophyPopups.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/Lists.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/guides/ForceGuideCtrl.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "sdk/managers/ReportManager.h"

namespace DrombPuzzle {

namespace {

bool IsOpen() { return Switches().isOpenTrophyChall || Switches().isOpenTrophyChall_N; }
DataInfo ReadDay(const std::string& text) {
    const std::vector<std::string> parts = Split(text, '/');
    return {NumberAt(parts, 0), NumberAt(parts, 1), NumberAt(parts, 2)};
}
std::string Text(const DataInfo& day) { return Format("{0}/{1}/{2}", day.year, day.month, day.day); }

}  // namespace

void TrophyLevelCtrl::RegisterClasses(ClassRegistry& registry) {
    using namespace UI::MainMenu;
    GameFramework::AddRecords<TrophyLevelManager>(registry, "DrombPuzzle");
    GameFramework::AddAll<TrophyChall_insertUI, TrophyChallUI, CalendarDayItem, TrophyChaIntroUI, TrophyIntroUI,
                          TrophyChallUnlockPopUI>(registry);
}

std::vector<HomeEntry> TrophyLevelCtrl::HomeEntries() {
    return {{.button = "btnNThropyChallModel",
             .isShown =
                 [] {
                     return I().IsAlreadyUnlock() && Switches().isOpenTrophyChall_N &&
                            !Switches().isOpenTrophyChall;  // else a page
                 },
             .window = "TrophyChallUI",
             .tap =
                 [] {
                     Home::I().OpenFromHome(I().isInGuiding ? "TrophyChaIntroUI" : "TrophyChallUI",
                                            Args::Of(Value(), -1, -1, false));
                 },
             .hasRedDot = [] { return !I().IsComData(DataInfo::Today()); },
             .guide = [](SceneObject& button) { return I().isInGuiding && ForceGuideCtrl::PointAt(button); }}};
}

// --- the record ---

void TrophyLevelManager::UpdateDataCallBack(const std::string& json) {
    RecordManager::UpdateDataCallBack(json);
    data.startDate.resize(3);
    constexpr int most = 1'000'000;  // a damaged record may say anything
    for (int* count :
         {&data.curCirMixParam_Noraml, &data.curCirMixParam_Fif, &data.curCirMixParam_mul, &data.lastSpecialLevelT})
        *count = std::clamp(*count, 0, most);
    if (UpdateTimeRecord()) data.alreadyUnlockDataInfos.clear();
}

bool TrophyLevelManager::UpdateTimeRecord() {
    const std::vector<int> today = DataInfo::Today().Numbers();
    return std::exchange(data.curLevelDate, today) != today;
}

void TrophyLevelManager::OnSave() {
    if (TrophyLevelCtrl* calendar = TrophyLevelCtrl::TryGet()) calendar->SaveDataInfos();
    RecordManager::OnSave();
}

void TrophyLevelCtrl::ReadDataInfos() {
    drawnLevels.clear();
    wonDays.clear();
    for (const std::string& saved : levelManager->alreadyUnlockDataInfos) {
        const std::vector<std::string> parts = Split(saved, '_');
        drawnLevels[ReadDay(parts.front())] = {NumberAt(parts, 1), NumberAt(parts, 2)};
    }
    for (const std::string& saved : levelManager->alreadyComDataInfos) AddOnce(wonDays, ReadDay(saved));
    isRead = true;
}

void TrophyLevelCtrl::SaveDataInfos() {
    if (!isRead) return;
    TropyLevelData& data = *levelManager;
    data.alreadyUnlockDataInfos.clear();
    data.alreadyComDataInfos.clear();
    for (const auto& [day, level] : drawnLevels)
        data.alreadyUnlockDataInfos.push_back(Format("{0}_{1}_{2}", Text(day), level.curRLevelIndex, level.cirParam));
    for (const DataInfo& day : wonDays) data.alreadyComDataInfos.push_back(Text(day));
}

// --- starting ---

bool TrophyLevelCtrl::IsAlreadyUnlock() const { return IsOpen() && levelManager->isAreadyUnlock; }

void TrophyLevelCtrl::OnInit() {
    levelManager.Find();
    levelModelType = LevelModelType::TrophyChallLevel;
    LevelModelName = Settings().TrophyChallModelName;
    const std::vector<int>& first = Settings().TrophyChalMinTime;
    minDateTime = first.size() > 1 ? DataInfo(first[0], first[1], 1) : DataInfo::Today();
    if (!IsOpen()) return;
    ReadDataInfos();
    ReadLevels(LevelConfigType::TrophyLevelConfig);
    if (IsAlreadyUnlock()) UpdateCurSelectData();
}

void TrophyLevelCtrl::OnNewLevel() {
    if (!IsOpen()) return;
    TropyLevelData& data = *levelManager;
    if (!data.isAreadyUnlock) {
        if (Settings().TrophyLevelUnlockLv >= PlayerProgress::I().CurLevelIndex()) return;
        data.isAreadyUnlock = true;
        UpdateCurSelectData();
    }
    if (!data.havePopUnlockPopUI)
        Home::I().AddInPopUI(PopUIType::TrophyChallUnlockPopUI);
    else if (!data.haveComGuide)
        isInGuiding = true;
}

void TrophyLevelCtrl::Updata(float, float realElapse) {
    if (!IsAlreadyUnlock() || isInModelState || !levelManager) return;
    checkTimer += realElapse;
    if (checkTimer < 1) return;
    checkTimer = 0;
    if (!levelManager.Get()->UpdateTimeRecord()) return;
    drawnLevels.clear();
    Select(DataInfo::Today());
    Trophies().ShowMonth(curSelectData);  // it may be open
    Home::I().RefreshEntries();
}

// --- days ---

bool TrophyLevelCtrl::IsComData(const DataInfo& day) const { return Contains(wonDays, day); }
int TrophyLevelCtrl::WonDaysOf(int year, int month) const {
    return static_cast<int>(
        std::count_if(wonDays.begin(), wonDays.end(), [&](const DataInfo& day) { return day.IsIn(year, month); }));
}
bool TrophyLevelCtrl::IsComData(int year, int month) const {
    return WonDaysOf(year, month) == DataInfo::DaysOf(year, month);
}

void TrophyLevelCtrl::Select(const DataInfo& day) {
    curSelectData = day;
    Trophies().curSelectDataInfo = day;
}

void TrophyLevelCtrl::UpdateCurSelectData() {
    DataInfo day = DataInfo::Today();
    while (IsComData(day) && day > minDateTime) day = day.AddDays(-1);
    Select(IsComData(day) ? DataInfo::Today() : day);
}

/// From the chosen day on, within its month and not beyond today; without one the choice stays.
void TrophyLevelCtrl::SelectFirstOpenDay(int mostSteps) {
    const DataInfo today = DataInfo::Today();
    DataInfo day = curSelectData;
    for (int step = 0; step <= mostSteps && day.IsIn(curSelectData) && day <= today; ++step, day = day.AddDays(1))
        if (!IsComData(day)) return Select(day);
}

void TrophyLevelCtrl::UpdateSelectData(int year, int month) {
    constexpr int mostSteps = 12;
    Select({year, month, 1});
    SelectFirstOpenDay(mostSteps);
}

void TrophyLevelCtrl::ComOneLevel() {
    AddOnce(wonDays, curSelectData);
    drawnLevels.erase(curSelectData);
    PlayerProgress::I().SaveSoon();
    if (IsComData(curSelectData.year, curSelectData.month)) {
        wonMonth = curSelectData;
        return;
    }
    const DataInfo won = curSelectData;
    curSelectData.day = 1;
    SelectFirstOpenDay(31);
    if (IsComData(curSelectData)) Select(won);
}

// --- the day's level ---

void TrophyLevelCtrl::RebuildPools() {
    for (std::vector<int>* pool : {&normalLevelIds, &mulLevelIds, &fifLevelIds}) pool->clear();
    for (const auto& [id, level] : dicLevel()) PoolOf(KindOf(level)).push_back(id);
}

/// Covered levels are plain ones of groups of their own.
DiffType TrophyLevelCtrl::KindOf(const LevelConfig& level) const {
    constexpr int fiveLayers = 5;
    if (level.cupWaterNum == fiveLayers) return DiffType::FifWater;
    if (level.Difficult == static_cast<int>(DiffType::MutliCups)) return DiffType::MutliCups;
    bool covered = false, plain = false;
    for (const auto& [id, row] : ConfigMgr::Instance().dicTrophyLevelDiff) {
        covered = covered || row.maskDiffIndex == level.levelDiffId;
        plain = plain || row.nomalDiffIndex == level.levelDiffId;
    }
    return covered && !plain ? DiffType::Mask : DiffType::Normal;
}

std::vector<int>& TrophyLevelCtrl::PoolOf(DiffType kind) {
    return kind == DiffType::FifWater ? fifLevelIds : kind == DiffType::MutliCups ? mulLevelIds : normalLevelIds;
}
int& TrophyLevelCtrl::RoundOf(DiffType kind) {
    return kind == DiffType::FifWater    ? levelManager->curCirMixParam_Fif
           : kind == DiffType::MutliCups ? levelManager->curCirMixParam_mul
                                         : levelManager->curCirMixParam_Noraml;
}

const LevelConfig* TrophyLevelCtrl::GetModelLevelConfig() {
    if (const auto drawn = drawnLevels.find(curSelectData); drawn != drawnLevels.end())
        if (const LevelConfig* row = dicLevel().Find(drawn->second.curRLevelIndex)) {
            curDiffType = KindOf(*row);
            curCirMixParam = drawn->second.cirParam;
            return row;
        }
    curDiffType = DiffType::Normal;
    const std::vector<int>& kinds = Settings().TrophySpeLvTypeRank;
    const bool isSpecial = curSelectData.Date().DayOfWeek() < static_cast<int>(Settings().TrophySpeLvTime.size());
    if (isSpecial && !kinds.empty()) {  // the kinds take turns
        int& turn = levelManager->lastSpecialLevelT;
        turn = (turn + 1) % static_cast<int>(kinds.size());
        curDiffType = static_cast<DiffType>(kinds[static_cast<size_t>(turn)]);
    }
    return DrawDayLevel(false);
}

/// For testers.
void TrophyLevelCtrl::LogChoice(const std::vector<int>& wanted) {
    if (GameFramework::GlobalData::IsReleaseVersion()) return;
    for (const int group : wanted) CLog::Log(Format("当前难度配置{0}", group));
    for (const int id : PoolOf(curDiffType))
        if (const LevelConfig* level = dicLevel().Find(id))
            CLog::Log(Format("当前关卡数据{0}:{1}", id, level->levelDiffId));
}

const LevelConfig* TrophyLevelCtrl::DrawDayLevel(bool retried) {
    std::vector<int> wanted, candidates;
    for (const auto& [id, row] : ConfigMgr::Instance().dicTrophyLevelDiff)
        if (row.levelIndex <= PlayerProgress::I().CurMaxLevelIndex())
            wanted.push_back(curDiffType == DiffType::Mask        ? row.maskDiffIndex
                             : curDiffType == DiffType::FifWater  ? row.fifDiffIndex
                             : curDiffType == DiffType::MutliCups ? row.mulDiffIndex
                                                                  : row.nomalDiffIndex);
    curCirMixParam = RoundOf(curDiffType);
    LogChoice(wanted);
    std::erase_if(PoolOf(curDiffType), [&](int id) {
        const LevelConfig* level = dicLevel().Find(id);
        const bool fits = level && Contains(wanted, level->levelDiffId);
        if (fits) candidates.push_back(id);
        return fits;
    });
    if (candidates.empty()) {
        if (!retried) {
            ++RoundOf(curDiffType);
            RebuildPools();
            return DrawDayLevel(true);
        }
        CLog::Error("关卡配置有误");
        candidates = {1};
    }
    RandomHelper::Shuffle(candidates);
    const auto fresh = std::find_if(candidates.begin(), candidates.end(),
                                    [&](int id) { return !Contains(levelManager->curAlreadyComLevelIndexs, id); });
    const int row = fresh == candidates.end() ? candidates.front() : *fresh;
    drawnLevels[curSelectData] = {row, fresh == candidates.end() ? curCirMixParam : 0};
    if (const LevelConfig* level = dicLevel().Find(row)) return level;
    CLog::Error(Format("奖杯每日挑战随机关卡出错：{0}", row));
    return dicLevel().Find(1);
}

// --- the mode ---

int TrophyLevelCtrl::GetLevelReportIndex() {
    const auto drawn = drawnLevels.find(curSelectData);
    return 500000 + (drawn == drawnLevels.end() ? 0 : drawn->second.curRLevelIndex) + RoundOf(curDiffType);
}

std::string TrophyLevelCtrl::Title() const {
    return Format(GameFramework::LangText("Trophy_Day"), LangConfigHelper::GetMonthLang(curSelectData.month, true),
                  curSelectData.day);
}

void TrophyLevelCtrl::OnModelLevelStart() { ZephSDK::ReportManager::Instance().StartGameModel(LevelModelName); }

void TrophyLevelCtrl::LeaveResult(bool, bool, bool) {
    if (Switches().isOpenTrophyChall) return ExitModel_BackHomePage(PageType::TrophyPage, true);
    Home::I().AddInPopUI(PopUIType::TrophyChallUI);
    ExitModel_BackHomePage(PageType::HomePage, false);
}

}  // namespace DrombPuzzle
