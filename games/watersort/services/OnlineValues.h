#pragma once
#include <string>

namespace DrombPuzzle {

/// What the SDK may tune from outside, one record a parameter. Closed until something opens it.
struct OnLineConfigDataBase {
    bool isOpen = false;
    std::string key;  // also the ad's placement
};

/// Interstitials after a level, after a restart, and the levels from which things show.
struct ADOnlineConfigData : OnLineConfigDataBase {
    bool isOpenRestartInsertAD = false;
    int evaluateShowLevel = 0, insertADShowLevel = 0, bannerShowLevel = 0;
};
/// The offer after a number of completed tubes.
struct JyvGamingInsertControlData : OnLineConfigDataBase {
    int needInlvComCupNum = 0;
};
/// The way to the web games.
struct JyvEnterH5SwiftControlData : OnLineConfigDataBase {
    int unlockLv = 0, perTipGuideLv = 0;
    bool isOpenTipGuide = false;
};
struct JyvEnterH5GameURLData : OnLineConfigDataBase {
    std::string h5GameUrl;
};
struct JyvEnterH5GameNameData : OnLineConfigDataBase {
    std::string h5GameName;
};
struct JyvEnterH5GameCenterURLData : OnLineConfigDataBase {
    std::string gameCenterUrl;
};
/// 1 to 3: another file of normal levels; 0: the process's own.
struct JyvLevelListControlData : OnLineConfigDataBase {
    int levelTypeIndex = 0;
};

}  // namespace DrombPuzzle
