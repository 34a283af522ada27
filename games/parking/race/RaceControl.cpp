#include "games/parking/race/RaceControl.h"

#include "common/players/InventedPlayers.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/time/TimeHelper.h"
#include "framework/data/audio/UIAudioManager.h"
#include "framework/data/DataManagerPool.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"
#include "games/parking/data/Messages.h"
#include "games/parking/data/UIShowHelper.h"
#include "games/parking/days/GameTaskC.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/flow/PopUIManger.h"
#include "games/parking/player/Reports.h"
#include "sdk/managers/AppInfoManager.h"

using namespace GameFramework;

namespace Proj_Tavik {

namespace {

constexpr int AskedAfterLevel = 10, PlacesThatPay = 3;
constexpr int DaySeconds = 86400;
constexpr const char* CarColors[] = {"blue", "purple", "yellow", "green"};
constexpr const char* PlayerCarColor = "red";

/// A won level counts at once: the others drive on while its result is shown, or the app closed in front of it.
int Level() { return Levels().GetlevelID() + int(Levels().mlevelDatamanager->data.won); }
int Now() { return TimeHelper::ToTimestamp(GameTaskC::I().GetDateTime()); }

}  // namespace

void RaceControl::OnInit() {
    raceManager = DataManagerPool::GetModel<RaceManager>();
    raceEnabled = ZephSDK::AppInfoManager::GetOnlineConfigParams("TAVIK_RaceOnlineParam") != "0";
    if (!raceEnabled) ClearRaceData();
    RefreshLevelCounter();
}

RaceControl::State RaceControl::RaceState() const {
    if (Race().isRacing == 1) return State::Racing;
    return Race().place == 0 ? State::Wait : Race().place <= PlacesThatPay ? State::Success : State::Fail;
}

void RaceControl::PlayMusic() const {
    constexpr int street = 2001, race = 2004;
    UIAudioManager::Instance().Play(AudioCompositeType::Single, {RaceState() == State::Racing ? race : street});
}

// --- between the levels ---

std::vector<PopUIRegisterEvent> RaceControl::PopUps() {
    using enum PopUIRegisterType;
    const auto ended = [](State how) { return [how] { return I().RaceState() == how; }; };
    return {{OnLevelStart, UIModuleHelp::MainMenu, "RaceStartUI", [] { return I().CheckPopRaceUI(); }, true},
            {OnLevelComplete, UIModuleHelp::MainMenu, "RaceNotRewardUI", ended(State::Fail)},
            {OnLevelComplete, UIModuleHelp::MainMenu, "RaceGetRewardUI", ended(State::Success)}};
}

void RaceControl::OnRoadLevelStarts() {
    if (RaceState() != State::Racing) return;
    if (UIModuleHelp::Get("ProcessBarUI"))
        MsgDispatcher::SendMessage(Msg::ShowProgressBar, {true});
    else
        UIModuleHelp::Open("ProcessBarUI");
}

void RaceControl::OnRoadLevelWon() {
    CountTodayLevel();
    RefreshLevelCounter();
}

// --- asking ---

/// A day further ahead than any journey explains is a wrong clock's: nobody waits for it.
bool RaceControl::HasPopRaceUIToday() const {
    const int64_t ahead = int64_t(Race().lastTimePopRaceUI) - Now();
    return ahead >= 0 && ahead < 2 * DaySeconds;
}

void RaceControl::CountTodayLevel() {
    if (RaceState() != State::Racing && !HasPopRaceUIToday()) ++Race().todayPassLevel;
}

bool RaceControl::CheckPopRaceUI() {
    CLog::LogByColor(1, 0, 0, 1,
                     Format("CheckPopRaceUI：今日完成关卡数：{0}, {1}, {2}", Race().todayPassLevel,
                            !HasPopRaceUIToday(), EnumName(RaceState())));
    if (Level() <= AskedAfterLevel || RaceState() != State::Wait || HasPopRaceUIToday() || !raceEnabled) return false;
    if (Race().todayPassLevel < 1 || !DrawRacers()) return false;
    const DateTime today = GameTaskC::I().GetDateTime().Date();
    Race().lastTimePopRaceUI = TimeHelper::ToTimestamp(today.AddDays(1)) - 1;
    Race().todayPassLevel = 0;
    const std::vector<int>& length = Setting().raceLevelRandom;
    Race().raceBeginLevel = Level();
    Race().raceTargetLevel = Level() + (length.size() == 2 ? RandomHelper::Random(length[0], length[1] + 1) : 1);
    raceManager->OnSave();
    return true;
}

bool RaceControl::DrawRacers() {
    const auto& countries = Tables().countryConfigList;
    constexpr int others = int(std::size(CarColors));
    const auto people = CommonGameModule::DrawPeople(Tables().dicAIName, others);
    if (countries.size() <= size_t(others) || people.empty()) {
        CLog::LogByColor(1, 0, 0, 1, "国家List没有初始化");
        return false;
    }
    auto& racers = Race().countryData;
    racers.clear();
    for (const CountryConfig* country : RandomHelper::RandomGetNum(countries, others)) {
        const size_t place = racers.size();
        const std::string& name = CommonGameModule::NameIn(*people[place], static_cast<ELangType>(country->LangKey));
        racers.push_back({0, country->id, name, 0, CarColors[place]});
    }
    racers.push_back({1, Tables().PlayerCountryId, LangText("TAVIK.PlayerNameKey"), 0, PlayerCarColor});
    return true;
}

void RaceControl::BeginToRace() {
    Race().isRacing = 1;
    const int length = Race().raceTargetLevel - Race().raceBeginLevel;
    Race().raceBeginLevel = Level();
    Race().raceTargetLevel = Level() + length;
    Race().raceBeginTime = Now();
    raceManager->OnSave();
    ReportMediator::ReportActivity_Start(ReportName, Level());
}

// --- racing ---

void RaceControl::Updata(float elapseSeconds, float) {
    if (RaceState() != State::Racing) return;
    secondTimer += elapseSeconds;
    if (secondTimer < 1) return;
    secondTimer = 0;
    Advance();
}

void RaceControl::Advance() {
    Race().raceBeginTime =
        std::min(Race().raceBeginTime, Now());  // else the others would wait for a clock that was ahead
    const int64_t elapsed = Now() - Race().raceBeginTime;
    const std::vector<int>& seconds = Setting().AIRaceSpeed;  // that each needs for the whole way
    const int passed = Level() - Race().raceBeginLevel, length = Race().raceTargetLevel - Race().raceBeginLevel;
    for (size_t i = 0; i < Race().countryData.size(); ++i) {
        RaceProgressData& racer = Race().countryData[i];
        const int64_t whole = racer.player == 1 ? length : i < seconds.size() ? seconds[i] : 0;
        const int64_t way = racer.player == 1 ? passed : elapsed;
        racer.progress = whole > 0 ? int(std::min<int64_t>(way * 100 / whole, 100)) : 0;
    }
    MsgDispatcher::SendMessage(RaceProgressRefresh, {Race().countryData});
}

bool RaceControl::RefreshLevelCounter() {
    if (RaceState() != State::Racing) return false;
    Advance();  // the others have driven on, too
    if (Level() != Race().LastLevel) {
        Race().LastLevel = Level();
        ReportMediator::ReportActivity_Success(ReportName, Level(), ToText(Level() - Race().raceBeginLevel));
    }
    if (Level() <= Race().raceTargetLevel) return false;
    EndRace();
    return true;
}

std::vector<RaceProgressData> RaceControl::GetSortCountryDataList() const {
    auto sorted = Race().countryData;
    std::stable_sort(sorted.begin(), sorted.end(),
                     [](const auto& a, const auto& b) { return a.progress > b.progress; });
    return sorted;
}

const CountryConfig* RaceControl::GetCountryConfig(int id) const {
    const CountryConfig* country = Tables().dicCountry.Find(id);
    if (!country) Log::Error(Format("国家配置不存在：{0}", id));
    return country;
}

// --- the end ---

void RaceControl::EndRace() {
    const auto sorted = GetSortCountryDataList();
    const auto player = std::find_if(sorted.begin(), sorted.end(), [](const auto& racer) { return racer.player == 1; });
    const int ahead = int(player - sorted.begin());
    ClearRaceData();
    Race().place = ahead + 1;
    raceManager->OnSave();
    if (RaceState() == State::Fail) {
        CLog::LogByColor(1, 0, 0, 1, Format("无法获得宝箱有：{0}个AI已经完成游戏", ahead));
        ReportMediator::ReportActivity_Fail(ReportName, Level());
    }
    UIModuleHelp::Close("ProcessBarUI");
}

void RaceControl::ClearRaceData() {
    const RaceData kept{
        .lastTimePopRaceUI = Race().lastTimePopRaceUI, .todayPassLevel = Race().todayPassLevel, .place = Race().place};
    Race() = kept;
}

int RaceControl::PrizeOf(int place) {
    const std::vector<int>& gold = Setting().raceReward;
    return place >= 1 && place <= PlacesThatPay && place <= int(gold.size()) ? gold[size_t(place) - 1] : 0;
}

int RaceControl::TakeResult() {
    const int place = std::exchange(Race().place, 0), gold = PrizeOf(place);
    if (gold > 0) {
        User().AddGold(gold);
        ReportMediator::ReportActivity_Reward(ReportName, ToText(Level()), ToText(place - 1), ToText(gold));
        ReportMediator::ReportGoldItemAdd(gold, ReportName, false);
    }
    raceManager->OnSave();
    return gold;
}

void RaceControl::GMSetRaceFailure() {
    if (RaceState() != State::Racing) return;
    for (RaceProgressData& racer : Race().countryData)
        if (racer.player == 0) racer.progress = 100;
    EndRace();
}

}  // namespace Proj_Tavik
