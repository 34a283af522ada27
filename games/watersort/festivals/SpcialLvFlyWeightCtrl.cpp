#include "games/watersort/festivals/SpcialLvFlyWeightCtrl.h"

#include "common/game/GameClock.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/modes/LevelRules.h"
#include "games/watersort/rewards/ComRewardData.h"
#include "games/watersort/services/AdControl.h"
#include "sdk/managers/ReportManager.h"

namespace DrombPuzzle {

using CommonGameModule::GameClock;
using GameFramework::DateTime;

namespace {

bool IsDate(const std::vector<int>& date) { return date.size() == 3 && date[0] > 0; }
DateTime Of(const std::vector<int>& date) { return DateTime::Of(date[0], date[1], date[2]); }

}  // namespace

void ISpecialActivityLevel::Start(LevelModelType mode, Ref<SpecialLvManager> records, Rules festival) {
    levelModelType = mode;
    rules = std::move(festival);
    isOpen = IsDate(rules.noticeDate) && IsDate(rules.startDate) && IsDate(rules.endDate);
    if (!isOpen) return CLog::Error(Format("{0}: the festival has no dates", mode));
    lvManager.Set(records);
    if (records) records->isOpen = true;
    if (lvManager->year != rules.startDate[0]) {  // what was taken last year can be taken again
        *lvManager = {};
        lvManager->year = rules.startDate[0];
    }
    ReadLevels(LevelConfigType::FestivalLevelConfig);
    FindPhase();
    CLog::Log(Format("OnInt:{0}", mode));
    CLog::Log(Format("在预告期间：{0}", IsInNoticeAct()));
    CLog::Log(Format("在活动期间：{0}", IsInAct()));
}

// --- when ---

bool ISpecialActivityLevel::IsUnlockActivity() const {
    return isOpen && LevelControl::I().CurMaxLevelIndex() >= rules.showLevel;
}

/// By the player's own calendar, wherever he is.
void ISpecialActivityLevel::FindPhase() {
    const DateTime now = GameClock::GetCurDataTime(), start = Of(rules.startDate), end = Of(rules.endDate).AddDays(1);
    phase = now >= end                    ? Phase::Over
            : now >= start                ? Phase::Festival
            : now >= Of(rules.noticeDate) ? Phase::Notice
                                          : Phase::Before;
    noticeTime = phase == Phase::Over ? 0 : GameClock::GetGapTimeSec(now, phase == Phase::Festival ? end : start);
}

void ISpecialActivityLevel::CheckInAct(float seconds) {
    if (!isOpen || (checkTimer += seconds) < 1) return;
    checkTimer = 0;
    const Phase before = phase;
    FindPhase();
    Home& home = Home::I();
    const bool isGiftDue = CheckIsCanGetLoadReward(), isNewDay = std::exchange(wasGiftDue, isGiftDue) != isGiftDue;
    if (phase != before || isNewDay) home.RefreshEntries();
    if (!IsInNoticeAct() || lvManager->isHaveAutoPopNotice || !IsUnlockActivity() || !home.Screen()) return;
    if (home.popups.Waits(static_cast<int>(rules.noticeUIType)) || home.popups.IsShowing()) return;
    home.AddInPopUI(rules.noticeUIType);
    home.ShowAnnounced();
}

HomeEntry ISpecialActivityLevel::Entry(const char* button, const char* window, ISpecialActivityLevel& (*festival)()) {
    return {.button = button,
            .isShown = [festival] { return festival().IsInAct() && festival().IsUnlockActivity(); },
            .window = window,
            .text = [festival] { return ExtesionMethod::GetMinSecStr_H(festival().NoticeTime(), true); },
            .hasRedDot = [festival] { return festival().CheckIsCanGetLoadReward(); }};
}

// --- its gifts ---

bool ISpecialActivityLevel::CheckIsCanGetLoadReward() const {
    return IsInAct() && !LoadRewardIsAllGet() && !lvManager->IsSameDay();
}

void ISpecialActivityLevel::GetCurLoadReward(bool doubled) {
    SpecialLevelData& data = *lvManager;
    if (!CheckIsCanGetLoadReward()) return;
    const int day = data.loadGetRewardDay++;
    data.SetDay();
    GiveReward(day, doubled ? 2 : 1);
    Home::I().RefreshEntries();
    if (ActivityIsCom()) AdControl::I().ReportActivityCom(rules.activityLevelType);
}

void ISpecialActivityLevel::DoubleReward(int day) {
    if (day == LoadGetRewardNum() && CheckIsCanGetLoadReward())
        GetCurLoadReward(true);
    else
        GiveReward(day, 1);
}

void ISpecialActivityLevel::GiveReward(int day, int times) {
    const auto place = static_cast<size_t>(std::max(0, day));
    ComRewardData reward;
    if (place < rules.loadRewardList.size()) {
        reward.RewardType = rules.loadRewardList[place] / 1000;
        reward.RewardNum = rules.loadRewardList[place] % 1000 * times;
    }
    reward.GetReward({.coins = true});
    LevelControl::I().SaveSoon();
}

// --- its levels ---

std::string ISpecialActivityLevel::LevelName(bool cupLevel) const {
    return GameFramework::LangText(cupLevel ? rules.cupLevelName : rules.bgLevelName);
}

int ISpecialActivityLevel::RewardSkinID() const {
    const size_t place = IsCupLevel ? 0 : 1;
    return place < rules.skinIds.size() ? rules.skinIds[place] : 0;
}

int ISpecialActivityLevel::GetLevelReportIndex() {
    const size_t place = IsCupLevel ? 0 : 1;
    return place < rules.levelReportIndexs.size() ? rules.levelReportIndexs[place] : 0;
}

/// Without a table of their own, those of the path have such numbers, too.
const LevelConfig* ISpecialActivityLevel::GetModelLevelConfig() {
    const LevelTable& levels = dicLevel();
    const bool areOwn = &levels != &ConfigMgr::Instance().dicLevel;
    return NearestPlayable(levels, areOwn ? rules.firstRow + (IsCupLevel ? 0 : 1) : GetLevelReportIndex());
}

std::string ISpecialActivityLevel::Title() const { return LangConfigHelper::NewYearActiSuc_Lv(); }

std::optional<LevelHeader> ISpecialActivityLevel::Header() {
    const LevelConfig* row = LevelControl::I().curLevelConfig;
    const bool hasSteps = row && row->comStepNum > 0 && LevelControl::I().curLvStep() > 0;
    const std::string name = LevelName(IsCupLevel);
    return hasSteps ? LevelHeader{LevelControl::I().GetStepTexShow(), name, {}, true}
                    // the first line counts them down
                    : LevelHeader{name, Title(), {}, true};
}

void ISpecialActivityLevel::EnterModel() {
    if (!isOpen) return;
    LevelMode::EnterModel();
    if (!isInModelState) return;
    AdControl::I().ReportActivityStart(rules.activityLevelType, 0, 0);
}

void ISpecialActivityLevel::OnModelLevelStart() {
    ZephSDK::ReportManager::Instance().StartGameModel(GameFramework::MineGameModel::LevelModel);
}

void ISpecialActivityLevel::ComOneLevel() {
    (IsCupLevel ? lvManager->isComCupLevel : lvManager->isComBgLevel) = true;
    LevelControl::I().SaveSoon();
}

void ISpecialActivityLevel::ExitModel(bool backHome, bool isPassLevelBack) {
    if (!isInModelState) return;
    LevelMode::ExitModel(backHome, isPassLevelBack);
    if (backHome && IsInAct()) Home::I().AddInPopUI(rules.activityUIType);
}

}  // namespace DrombPuzzle
