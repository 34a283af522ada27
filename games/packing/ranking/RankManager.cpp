#include "games/packing/ranking/RankManager.h"

#include "framework/core/time/TimeHelper.h"
#include "games/packing/data/ConfigMgr.h"
#include "games/packing/helpers/GameHelp.h"

using namespace GameFramework;

namespace Proj_Sarn {

void RankManager::UpdateDataCallBack(const std::string& json) {
    RecordManager::UpdateDataCallBack(json);
    if (data.playerCurRank < 1) data.playerCurRank = ConfigMgr::Instance().PlayerInitRank();
    score = std::max(BigInteger::FromText(data.curPlayerScore), BigInteger());
    if (!data.HasDay()) UpdateLimTimeSpan();
}

void RankManager::OnSave() {
    data.curPlayerScore = score.ToString();
    RecordManager::OnSave();
}

void RankManager::UpdateLimTimeSpan() { data.SetDay(TimeHelper::ToTimestampLong(GameHelp::GetCurDataTime(false))); }

}  // namespace Proj_Sarn
