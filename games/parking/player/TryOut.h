#pragma once
#include "games/parking/player/PlayerRecords.h"

namespace Proj_Tavik {

/// A scenery on trial was there for one more level.
inline void CountTryOutUse() {
    UserData& user = User().userData;
    if (user.tryOut_envSkin != 0) --user.tryOut_times;
}

/// A normal level is over, whatever came of it: the next offer is one nearer, too.
inline void CountTryOutLevel() {
    if (Skins().CheckAllEnvSkinLevelUnlock()) --User().userData.tryOut_passLevelTimes;
    CountTryOutUse();
}

}  // namespace Proj_Tavik
