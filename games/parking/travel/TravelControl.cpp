#include "games/parking/travel/TravelControl.h"

#include "games/parking/data/ConfigMgr.h"

namespace Proj_Tavik {

const TravelLevelConfig* TravelControl::GetTravelConfig(int id) const {
    const auto* row = ConfigMgr::Instance().dicTravelLevel.Find(id);
    if (!row) Log::Error(Format("CarTravelConfig配置不存在：{0}", id));
    return row;
}

}  // namespace Proj_Tavik
