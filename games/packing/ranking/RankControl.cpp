#include "games/packing/ranking/RankControl.h"

#include "framework/data/DataManagerPool.h"
#include "framework/tools/BigNumExtension.h"
#include "framework/tools/CLog.h"
#include "games/packing/data/ConfigMgr.h"
#include "games/packing/helpers/GameHelp.h"
#include "games/packing/ranking/RankDraws.h"
#include "sdk/managers/AppInfoManager.h"

using namespace GameFramework;

namespace Proj_Sarn {

void RankControl::OnInit() {
    rankManager = DataManagerPool::GetModel<RankManager>();
    ZephSDK::AppInfoManager::Instance().GetOnlineOsCountryCode_Override(Bind<&RankControl::OnCountryCode>(this));
}

void RankControl::OnCountryCode(std::string code) {
    playerCountryFlag = unknownCountry;
    for (const auto& [id, country] : ConfigMgr::Instance().dicCountryConfig)
        if (std::find(country.countryCode.begin(), country.countryCode.end(), code) != country.countryCode.end()) {
            playerCountryFlag = country.countryFlagName;
            return;
        }
}

void RankControl::AddPlayerScore(int points) {
    rankManager->score += std::max(points, 0) * 100;
    CLog::Log("当前得分：" + BigNumExtension::BigToString(rankManager->score));
}

bool RankControl::CheckOpenEvDayRankRefreshUI() {
    constexpr int64_t day = 86'400'000,
                      most = 30;  // a clock that is years off mustn't throw the player out of the list
    const int64_t now = GameHelp::GetCurTimeSpan(false), last = rankManager->data.getDayLimitTimeSpam_Max;
    if (rankManager->data.IsSameDay(now)) return false;
    const int64_t days = std::abs(now - last) / day + (now > last ? 1 : 0);
    ApplyDailyRankDrop(static_cast<int>(std::min(days, most)));
    rankManager->UpdateLimTimeSpan();
    return true;
}

void RankControl::ApplyDailyRankDrop(int days) {
    CLog::Log(Format("跨天更新排名次数：{0}", days));
    for (int i = 0; i < days; ++i) {
        const int step = GetRandomRankDownNum(CurPlayerRank());
        SetCurPlayerRank(CurPlayerRank() + step);
        CLog::Log(Format("排名下降：{0}", step));
    }
}

}  // namespace Proj_Sarn
