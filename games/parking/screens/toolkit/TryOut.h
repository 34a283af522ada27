#pragma once
#include "games/parking/flow/LevelControl.h"

namespace Proj_Tavik {

/// A level is over, whatever came of it: a scenery on trial is there for one level less, and the next offer is one nearer.
inline void CountTryOutLevel() {
    UserData& user = LevelControl::I().userDataManager->userData;
    if (LevelControl::I().skinDataManager->CheckAllEnvSkinLevelUnlock()) --user.tryOut_passLevelTimes;
    if (user.tryOut_envSkin != 0) --user.tryOut_times;
}

}  // namespace Proj_Tavik
