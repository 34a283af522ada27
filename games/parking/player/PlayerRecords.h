#pragma once
#include "games/parking/data/ConfigMgr.h"
#include "games/parking/player/GameTaskDataManager.h"
#include "games/parking/player/LevelDatamanager.h"
#include "games/parking/player/ModeRecords.h"
#include "games/parking/player/SkinDataManager.h"
#include "games/parking/player/UserDataManager.h"

namespace Proj_Tavik {

/// Where everybody finds the player's records, and which level he plays.
struct PlayerRecords {
    static inline Ref<UserDataManager> userDataManager;
    static inline Ref<SkinDataManager> skinDataManager;
    static inline Ref<level::LevelDatamanager> mlevelDatamanager;
    static inline Ref<level::ChallengeLevelDataManager> m_challengeLevelDataManager;
    static inline Ref<GameTaskDataManager> taskDataManager;
    static inline Ref<BossChallengeDataManager> m_bossChallengeDataManager;
    static inline Ref<BusLevelManager> busLevelManager;
    /// When the game begins.
    static void TakeRecords();

    /// The id of the level in its own mode.
    static inline int CurrentID = 1;
    /// The next normal level to play, whatever is played now.
    static int GetlevelID() { return mlevelDatamanager->GetLevelId(); }

    static BusLevelData& Bus() { return busLevelManager->busLevelData; }
    static void AddUFO(int count) {
        Bus().ufoNum += count;
        busLevelManager->OnSave();
    }
};

inline UserDataManager& User() { return *PlayerRecords::userDataManager; }
inline SkinDataManager& Skins() { return *PlayerRecords::skinDataManager; }
inline GameTaskDataManager& Tasks() { return *PlayerRecords::taskDataManager; }

}  // namespace Proj_Tavik
