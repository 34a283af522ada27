#include "games/watersort/ranking/RankControl.h"

#include "engine/base/Texts.h"
#include "framework/data/AddClasses.h"
#include "framework/tools/BigNumExtension.h"
#include "framework/tools/CLog.h"
#include "framework/tools/RandomHelper.h"
#include "games/watersort/data/ConfigHelper.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/Lists.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "games/watersort/ranking/Portraits.h"
#include "games/watersort/ranking/RankItem.h"
#include "games/watersort/ranking/RankList_insertUI.h"
#include "games/watersort/ranking/RankList_insrtUICtrl.h"
#include "games/watersort/skins/NewSkinUIControl.h"
#include "games/watersort/tasks/TaskControl.h"
#include "sdk/managers/AppInfoManager.h"

namespace DrombPuzzle {

using CommonGameModule::GameClock;

void RankManager::OnSave() {
    if (RankControl* ranks = RankControl::TryGet()) {
        data.curPlayerScore = ranks->CurPlayerScore.ToString();
        data.staticRankAIName.clear();
        for (const StaticRankData& row : ranks->staticRankInfo)
            data.staticRankAIName.push_back(Join({row.name, row.headImgName, row.headFrameImgName}, ";"));
    }
    RecordManager::OnSave();
}

void RankControl::RegisterClasses(ClassRegistry& registry) {
    GameFramework::AddRecords<RankManager>(registry, "DrombPuzzle");
    GameFramework::AddAll<UI::MainMenu::RankItem, UI::MainMenu::RankPage, UI::MainMenu::RankList_insertUI>(registry);
}

void RankControl::OnInit() {
    rankManager.Find();
    CurPlayerScore = std::max(BigInteger::FromText(rankManager->curPlayerScore), BigInteger());
    staticRankInfo.clear();
    for (const std::string& text : rankManager->staticRankAIName)
        if (const auto parts = Split(text, ';'); parts.size() == 3)
            staticRankInfo.push_back({parts[0], KnownPortrait(parts[1]), parts[2]});
    if (rankManager->getDayLimitTimeSpam_Max == 0) UpdateLimTimeSpan();
    if (PlayerName().empty()) {
        int least = 1;
        for (int digit = 1; digit < std::clamp(Settings().playerNameRandNum, 1, 9); ++digit) least *= 10;
        SetPlayerName(LangText("RankUI_PlayerN") + ToText(RandomHelper::Random(least, least * 10 - 1)));
    }
    if (Switches().isOpenPlayerInfo) CheckUpdateStaticRankAIName();
    ZephSDK::AppInfoManager::Instance().GetOnlineOsCountryCode_Override(Bind<&RankControl::OnCountryCode>(this));
}

void RankControl::OnPathRead() {
    TaskControl& tasks = TaskControl::I();
    if (tasks.MaxTopRank() < 1) tasks.SetMaxTopRank(CurPlayerRank());
}

void RankControl::OnCountryCode(std::string code) {
    for (const auto& [id, country] : ConfigMgr::Instance().dicCountryConfig)
        if (Contains(country.countryCode, code)) playerCountryFlag = country.countryFlagName;
}

// --- the player ---

int RankControl::CurPlayerRank() const {
    return rankManager->playerCurRank > 0 ? rankManager->playerCurRank
                                          : std::max(1, ConfigMgr::Instance().PlayerInitRank());
}
void RankControl::SetCurPlayerRank(int rank) {
    rankManager->playerCurRank = std::max(1, rank);
    PlayerProgress::I().SaveSoon();
}
void RankControl::SetPlayerName(const std::string& name) {
    rankManager->playerName = name;
    PlayerProgress::I().SaveSoon();
}
void RankControl::SetIsHaveChangeName(bool changed) {
    rankManager->isHaveChangeName = changed;
    PlayerProgress::I().SaveSoon();
}

void RankControl::AddPlayerScore(int points) {
    CurPlayerScore += BigInteger(int64_t{std::max(points, 0)} * 100);
    PlayerProgress::I().SaveSoon();
    CLog::Log("当前得分：" + BigNumExtension::BigToString(CurPlayerScore));
}

std::string RankControl::GetPlayerImgName() const {
    return ProcessControl::I().isUseCountryFlg ? playerCountryFlag
                                               : NewSkinUIControl::I().headSkinControl.curSkinName();
}

RankItemData RankControl::GetCurPlayerRankInfo(int rank, const BigInteger& score) const {
    return {rank, GetPlayerImgName(), ShownPlayerName(), BigNumExtension::BigToString(score), true};
}

// --- days ---

void RankControl::UpdateLimTimeSpan() {
    rankManager->SetDay();
    PlayerProgress::I().SaveSoon();
}

bool RankControl::CheckOpenEvDayRankRefreshUI() {
    constexpr int64_t aDay = 86'400'000;
    if (rankManager->IsSameDay()) return false;
    const int64_t since = GameClock::GetCurTimeSpan() - rankManager->getDayLimitTimeSpam_Max;
    // a clock that was put back is no absence
    if (since > 0) DropRankForDays(static_cast<int>(std::min<int64_t>(since / aDay + 1, 1000)));
    UpdateLimTimeSpan();
    return true;
}

void RankControl::DropRankForDays(int days) {
    CLog::Log(Format("跨天更新排名次数：{0}", days));
    const ConfigMgr& tables = ConfigMgr::Instance();
    const int lowest = tables.PlayerInitRank() + tables.newRankSettingConfig.rankDownLimit;
    for (int day = 0; day < days; ++day) {
        const int drop = ConfigHelper::GetRandomRankDownNum(CurPlayerRank());
        SetCurPlayerRank(std::min(CurPlayerRank() + drop, lowest));
        CLog::Log(Format("排名下降：{0}", drop));
    }
}

void RankControl::CheckUpdateStaticRankAIName() {
    const int64_t now = GameClock::GetCurTimeSpan(), last = rankManager->refreshRankDataTime;
    const int64_t gap = int64_t{Settings().refreshRankGap} * 60;
    if (last != 0 && std::abs(now - last) / 1000 < gap) return;
    rankManager->refreshRankDataTime = now;
    RankList_insrtUICtrl::Instance().UpdateStaticRankAIName();
    PlayerProgress::I().SaveSoon();
}

}  // namespace DrombPuzzle
