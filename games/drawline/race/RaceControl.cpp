#include "games/drawline/race/RaceControl.h"

#include "common/players/InventedPlayers.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/time/TimeHelper.h"
#include "framework/data/DataManagerPool.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/RandomHelper.h"
#include "games/drawline/data/Messages.h"
#include "games/drawline/level/LevelProgress.h"
#include "games/drawline/level/ReportControl.h"
#include "games/drawline/race/RaceAwardUI.h"
#include "games/drawline/race/RaceFailUI.h"
#include "games/drawline/skin/SkinControl.h"
#include "sdk/bridge/SDKToolManager.h"

using namespace GameFramework;

namespace Proj_Quib::Race {

namespace {

constexpr int64_t ticksAMs = 10'000, epochTicks = 621355968000000000;  // 1970-01-01 00:00

const SettingConfig& Setting() { return ConfigMgr::Instance().settingConfig; }
int MaxLevel() { return Levels().MaxLevel(); }

std::optional<DateTime> OnServer() {
    const int64_t server = ZephSDK::SDKToolManager::Instance().GetServerTimeByServerTimeZone();
    return server >= 1 ? std::optional(TimeHelper::ToDateTime(server)) : std::nullopt;
}

}  // namespace

// --- time ---

DateTime SerTime::GetSerTime() {
    const int64_t ahead = RaceControl::I().Racedata().serverClockAhead;
    const auto server = ahead ? OnServer() : std::nullopt;
    return server.value_or(DateTime::Now().AddMilliseconds(ahead));
}

void SerTime::Choose() {
    const DateTime device = DateTime::Now();
    RaceControl::I().Racedata().serverClockAhead = OnServer().value_or(device).Since(device);
}

int64_t SerTime::ToTicks(DateTime time) { return epochTicks + time.Ms() * ticksAMs; }
DateTime SerTime::FromTicks(int64_t ticks) { return DateTime((ticks - epochTicks) / ticksAMs); }

// --- when ---

void RaceControl::OnInit() {
    raceManager = DataManagerPool::GetModel<RaceManager>();
    CheckRaceVictoryFail();
    SetRaceDate();
}

bool RaceControl::IsOpenRace() const { return Setting().OpenRace && ConfigMgr::Instance().isOpenRace; }

bool RaceControl::CanShowRaceUI() const {
    return IsOpenRace() && !Racedata().todayIsStartRace &&
           TodayCompleteLevelCount() >= Setting().todayCompleteLevelCount && Setting().raceOpenLevel < MaxLevel() &&
           !Levels().CurLevelisRepeat();
}

void RaceControl::Offer() {
    SerTime::Choose();
    Racedata().todayIsStartRace = true;
    Racedata().raceStartTime = SerTime::Ticks();
    Racedata().todayCompleteLevelCount = 0;
}

void RaceControl::Start() {
    RaceData& race = Racedata();
    race.raceStartTime = SerTime::Ticks();
    race.raceTargetLevel = MaxLevel() + Setting().raceLevelInterval;
    race.raceOpen = true;
    race.raceEnd = false;
    race.finishTime = 0;
    race.victoryRankList.clear();
    MsgDispatcher::SendMessage(Msg::ShowRaceProcess, {true});
    CreateAIName();
    ReportControl::Instance().Report_Activity_Start(MaxLevel());
}

int64_t RaceControl::EndTicks() const { return Racedata().raceStartTime + Setting().RaceDuration * TicksAnHour; }

int64_t RaceControl::TicksThatCount() const {
    const int64_t finish = Racedata().finishTime;
    return finish > 0 ? finish : SerTime::Ticks();
}

void RaceControl::NoteLevelWon() {
    RaceData& race = Racedata();
    if (race.raceOpen && race.finishTime == 0 && MaxLevel() >= race.raceTargetLevel) race.finishTime = SerTime::Ticks();
    if (!race.raceOpen && MaxLevel() > race.raceTargetLevel) SetRaceDate();
    if (!race.todayIsStartRace && MaxLevel() > Setting().raceOpenLevel) ++race.todayCompleteLevelCount;
}

void RaceControl::SetRaceDate() {
    RaceData& race = Racedata();
    const int64_t now = SerTime::Ticks();
    if (now <= EndTicks()) return;
    race.raceEnd = true;
    race.raceOpen = false;
    if (SerTime::FromTicks(now).Date() <= SerTime::FromTicks(race.raceStartTime).Date()) return;
    race.todayIsStartRace = race.raceEnd = false;
    race.victoryRankList.clear();
}

// --- who ---

void RaceControl::CreateAIName() {
    constexpr int others = static_cast<int>(racers.size()) - 1;
    const int names = static_cast<int>(ConfigMgr::Instance().dicAIName.Count());
    std::vector<int> drawn;
    while (static_cast<int>(drawn.size()) < others) {
        const int id = RandomHelper::Random(1, std::max(names, others));  // too few names: the rest are made up
        if (std::find(drawn.begin(), drawn.end(), id) == drawn.end()) drawn.push_back(id);
    }
    Racedata().aiNameList.clear();
    for (size_t i = 0; i < drawn.size(); ++i) Racedata().aiNameList.push_back({racers[i + 1], drawn[i]});
}

int RaceControl::GetAiNameid(const std::string& key) const {
    for (const AiName& each : Racedata().aiNameList)
        if (each.aiName == key) return each.randName;
    return 0;
}

std::string RaceControl::GetAiNameString(int id) const {
    const AINameConfig* row = ConfigMgr::Instance().dicAIName.Find(id);
    return row ? CommonGameModule::NameIn(*row, LangModule::LangTypeStatic) : "Aimi" + ToText(id);
}

// --- how far ---

Ranking RaceControl::RefreshRaceRank() {
    RaceData& race = Racedata();
    int64_t elapsed = TicksThatCount() - race.raceStartTime;
    if (elapsed < 0) {  // somebody has set the clock back
        EndRaceDirectly();
        elapsed = 0;
    }
    const int interval = std::max(1, Setting().raceLevelInterval);
    std::vector<double> hours;
    for (const auto& [id, row] : ConfigMgr::Instance().dicAISpeed) hours.push_back(row.aiSpeed);
    const float own = static_cast<float>(interval + MaxLevel() - race.raceTargetLevel) / static_cast<float>(interval);
    Ranking ranking = RankRacers(own, elapsed, hours);
    for (const auto& [key, progress] : ranking)
        if (progress >= 1) AddFinisher(key);
    return ranking;
}

void RaceControl::AddFinisher(const std::string& key) {
    if (GetVictoryRankListDate(key) == 0) Racedata().victoryRankList.push_back(key);
}

int RaceControl::GetVictoryRankListDate(const std::string& key) const {
    const auto& list = Racedata().victoryRankList;
    const auto found = std::find(list.begin(), list.end(), key);
    return found == list.end() ? 0 : static_cast<int>(found - list.begin()) + 1;
}

int RaceControl::GetPlayerRank() {
    int place = 1;
    for (const auto& [key, progress] : RefreshRaceRank()) {
        if (key == "YOU") break;
        ++place;
    }
    return place;
}

// --- the end ---

bool RaceControl::End(bool markEnd) {
    if (Racedata().raceEnd || !Racedata().todayIsStartRace) return false;
    if (markEnd) Racedata().raceEnd = true, Racedata().raceOpen = false;
    return true;
}

bool RaceControl::IsRaceComplete(bool markEnd) {
    return MaxLevel() >= Racedata().raceTargetLevel && TicksThatCount() < EndTicks() && End(markEnd);
}

bool RaceControl::IsRaceFail(bool markEnd) { return SerTime::Ticks() > EndTicks() && End(markEnd); }

void RaceControl::CheckRaceVictoryFail() {
    using namespace UI::MainMenu;
    if (!Racedata().raceOpen) return;
    if (IsRaceComplete(true)) {
        const int rank = GetPlayerRank();
        if (rank < 4)
            Award(rank);
        else
            UIModule::I().Show<RaceFailUI>();
    }
    if (IsRaceFail(true)) UIModule::I().Show<RaceFailUI>();
}

/// The coins are booked at once; the window only shows them fly.
void RaceControl::Award(int rank) {
    const RaceRankAwardConfig* row = ConfigMgr::Instance().dicRaceRankAward.Find(rank);
    const int coins = row ? row->awardCoinsNum : 0;
    auto& skins = Skin::SkinControl::I();
    skins.AddMoney(coins);
    ReportControl::Instance().Report_item_get(coinItem, coins, skins.CurMoney(), fromGame, 0, 0);
    ReportControl::Instance().Report_Activity_Reward(MaxLevel(), coinItem, coins);
    UIModule::I().Show<UI::MainMenu::RaceAwardUI>(rank, coins);
}

void RaceControl::EndRaceDirectly() {
    if (!Racedata().raceOpen) return;
    Racedata().raceEnd = true;
    Racedata().raceOpen = false;
    UIModule::I().Show<UI::MainMenu::RaceFailUI>(-5);
    MsgDispatcher::SendMessage(Msg::ShowRaceProcess, {false});
    Racedata().raceStartTime = SerTime::Ticks();
}

}  // namespace Proj_Quib::Race
