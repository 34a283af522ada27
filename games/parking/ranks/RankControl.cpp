#include "games/parking/ranks/RankControl.h"

#include "common/messages/CommonMsgDispatcher.h"
#include "common/players/InventedPlayers.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/time/TimeHelper.h"
#include "framework/data/DataManagerPool.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"
#include "games/parking/days/GameTaskC.h"
#include "games/parking/flow/LevelControl.h"

using namespace GameFramework;
using CommonGameModule::CommonMsgDispatcher;

namespace Proj_Tavik {

namespace {

constexpr int Others = 100, DailyInterval = 300, ChallengeInterval = 1800;
constexpr int64_t Hour = 3'600'000;

int64_t Now() { return TimeHelper::ToTimestampLong(GameTaskC::I().GetDateTime()); }
int Draw(const std::vector<int>& range) { return range.empty() ? 0 : RandomHelper::RandomRange(range); }
/// Few play much. Drawn evenly, all that lead a hundred had the same number.
int DrawPassed(const std::vector<int>& range) { return std::min(Draw(range), Draw(range)); }
int64_t CatchUpAfter() { return Setting().RankRefreshTime * Hour; }
/// What the others begin a day with.
std::vector<int> DailyRange() {
    return Setting().dailyRandomRange.empty() ? std::vector<int>()
                                              : RandomHelper::Random(Setting().dailyRandomRange).datas;
}
int ChallengeCap() { return 2 * int(Tables().dicChallengeLevel.Count()); }
/// What the clock has changed, and nobody has seen.
void LogRed(const std::string& line) { CLog::LogByColor(1, 0, 0, 1, line); }

}  // namespace

void RankControl::OnInit() {
    rankManager = DataManagerPool::GetModel<RankManager>();
    CommonMsgDispatcher::AddEventListener(EachSecond(), Bind<&RankControl::OnTimeTick>(this));
    if (Ranks().aiRankData.empty())
        MakeOthers();
    else
        CatchUp();
}

void RankControl::OnDispose() {
    CommonMsgDispatcher::RemoveEventListener(EachSecond(), Bind<&RankControl::OnTimeTick>(this));
    Drop();
}

const std::vector<AIRankData>& RankControl::GetAIRankData() const {
    if (Ranks().aiRankData.empty()) CLog::LogByColor(1, 0, 0, 1, "AIRankData未初始化！");
    return Ranks().aiRankData;
}

// --- who ---

std::string RankControl::GetRandomAIName() {
    const auto person = CommonGameModule::DrawPeople(Tables().dicAIName, 1);
    const auto country = CommonGameModule::DrawPeople(Tables().dicCountry, 1);
    if (person.empty() || country.empty()) return {};
    const auto language = static_cast<ELangType>(country.front()->LangKey);
    const bool inEnglish = language == ELangType::JA || language == ELangType::KO;
    return CommonGameModule::NameIn(*person.front(), inEnglish ? ELangType::EN : language);
}

void RankControl::MakeOthers() {
    CLog::Log("AI排名数据初始化");
    const std::vector<int> daily = DailyRange();
    std::set<std::string> names;
    for (int i = 0; i < Others; ++i) {
        std::string name = GetRandomAIName();
        for (int tries = 0; tries < 50 && names.contains(name); ++tries) name = GetRandomAIName();
        names.insert(name);
        Ranks().aiRankData.push_back({name, DrawPassed(daily), DrawPassed(Setting().challengeRandomRange), false});
    }
    Ranks().aiRankData.push_back({.isPlayer = true});
    AwaitReturn();
    RefreshPlayerData();
}

/// Whoever stays away for long doesn't find his lead grown.
void RankControl::CatchUp() {
    CLog::Log("玩家重新上线（AI排名）");
    const int64_t left = Ranks().intervalLoginTime - Now();
    if (left > 0 && left <= CatchUpAfter()) return;  // more is left only after a clock that was ahead
    CLog::Log("已间隔12小时,设置AI排名数据：");
    ForOthers([&](AIRankData& other) {
        other.dailyAIPassNum += Ranks().lastDailyPassNum;
        other.challengeAIPassNum = std::min(other.challengeAIPassNum + Ranks().lastChallengePassNum, ChallengeCap());
    });
    Ranks().lastDailyPassNum = Ranks().lastChallengePassNum = 0;
    AwaitReturn();
    rankManager->OnSave();
}

void RankControl::AwaitReturn() {
    Ranks().intervalLoginTime = Now() + CatchUpAfter();
    CLog::Log(
        Format("设置AI排名数据,设置下次刷新登录时间为：{0}", TimeHelper::ToLongTimeString(Ranks().intervalLoginTime)));
}

void RankControl::ForOthers(const std::function<void(AIRankData&)>& change) {
    for (AIRankData& row : Ranks().aiRankData)
        if (!row.isPlayer) change(row);
}

// --- time ---

void RankControl::OnTimeTick() {
    if (++dailyTimer > DailyInterval) dailyTimer = 1, RefreshDailyData();
    if (++challengeTimer > ChallengeInterval) challengeTimer = 1, RefreshChallengeData();
    const int64_t left = Ranks().LastRefreshStamp - Now();
    if (left < 0 || left > 48 * Hour) BeginDay();  // so much after a clock that was ahead, not after a journey
}

void RankControl::BeginDay() {
    const bool first = Ranks().LastRefreshStamp == 0;
    Ranks().LastRefreshStamp = TimeHelper::ToTimestampLong(GameTaskC::I().GetDateTime().Date().AddDays(1)) - 1;
    LogRed(Format("0点重置AI排名数据,上次刷新时间为：{0}", TimeHelper::ToLongTimeString(Ranks().LastRefreshStamp)));
    if (!first) {
        Ranks().dailyPassNum = Ranks().lastDailyPassNum = 0;
        const std::vector<int> daily = DailyRange();
        ForOthers([&](AIRankData& other) { other.dailyAIPassNum = DrawPassed(daily); });
    }
    RefreshPlayerData();
    MsgDispatcher::SendMessage(RefreshRankData);
}

void RankControl::RefreshDailyData() {
    LogRed("已间隔5分钟，刷新AI排名数据");
    ForOthers([](AIRankData& other) { other.dailyAIPassNum += Draw(Setting().DailyRandomNum); });
    RefreshPlayerData();
    MsgDispatcher::SendMessage(RefreshRankData);
}

void RankControl::RefreshChallengeData() {
    LogRed("已间隔30分钟，刷新AI排名数据");
    ForOthers([](AIRankData& other) {
        other.challengeAIPassNum =
            std::min(other.challengeAIPassNum + Draw(Setting().challengeRandomNum), ChallengeCap());
    });
    RefreshPlayerData();
    MsgDispatcher::SendMessage(RefreshRankData);
}

// --- the player ---

void RankControl::RefreshPlayerData() {
    for (AIRankData& row : Ranks().aiRankData) {
        if (!row.isPlayer) continue;
        row.AIName = LangText("TAVIK.PlayerNameKey");
        row.dailyAIPassNum = Ranks().dailyPassNum;
        row.challengeAIPassNum = Levels().m_challengeLevelDataManager->challengeSuccessCount;
    }
    if (rankManager) rankManager->OnSave();
}

void RankControl::OnRoadLevelChosen() { SetDailyPassNum(Levels().GetlevelID()); }

void RankControl::AddDailyPassNum(int count) {
    Ranks().dailyPassNum += count;
    Ranks().lastDailyPassNum += count;
    RefreshPlayerData();
}

void RankControl::SetDailyPassNum(int count) {
    Ranks().dailyPassNum = Ranks().lastDailyPassNum = count;
    RefreshPlayerData();
}

void RankControl::AddChallengePassNum(int count) {
    Ranks().lastChallengePassNum += count;
    RefreshPlayerData();
}

}  // namespace Proj_Tavik
