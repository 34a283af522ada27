#pragma once
#include "games/parking/flow/LevelControl.h"

namespace Proj_Tavik {

/// A scenery on trial was there for one more level.
inline void CountTryOutUse() {
    UserData& user = LevelControl::I().userDataManager->userData;
    if (user.tryOut_envSkin != 0) --user.tryOut_times;
}

/// A normal level is over, whatever came of it: the next offer is one nearer, too.
inline void CountTryOutLevel() {
    if (LevelControl::I().skinDataManager->CheckAllEnvSkinLevelUnlock())
        --LevelControl::I().userDataManager->userData.tryOut_passLevelTimes;
    CountTryOutUse();
}

}  // namespace Proj_Tavik
