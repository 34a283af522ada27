#pragma once
#include "engine/scene/Component.h"

namespace GameFramework {

namespace Resources {
class ResourcesInfo;
}
class GameStartEntry;

/// A game's start class: a component beside the `GameStartEntry` of the scene "MineGameMain". The entry calls these in
/// the order in which they stand here. The game itself calls `LoadingUIShow` once its loading screen is up, and
/// `InitConfigOver` once its tables are read; either resumes the start-up.
class IGameStart : public Component {
public:
    /// The framework is up.
    virtual void InitPatchManager() = 0;
    /// Read the tables: from the loaded bundle "data/config", or with the package loader.
    virtual void InitConfig(Resources::ResourcesInfo* config) { (void)config; }
    virtual void InitConfig_newRes() {}
    virtual void SetLayerCollisionMatrix() {}
    virtual void MnieGameProjectSetting() {}
    virtual void RegisterProcedure() {}
    virtual void RegisterLogicCtr() {}
    /// Typically starts the first procedure.
    virtual void StartGame() = 0;

    // For the package loader
    virtual int GetNewResLoadCDNTeamType() { return 1; }
    virtual int GetNewResLoadAppPlayMode() { return 3; }
    /// True: the game reads its configuration in `OverrideConfigInit` instead.
    virtual bool GetIsOverrideConfigInit() { return false; }
    virtual void OverrideConfigInit() {}

    void LoadingUIShow();
    void InitConfigOver();

    Ref<GameStartEntry> m_GameStartEntry;
};

}  // namespace GameFramework
