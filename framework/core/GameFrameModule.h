#pragma once
#include "engine/base/Base.h"

namespace GameFramework {

/// The registry steps its modules from the highest to the lowest and shuts them down the other way round.
struct ModulePriority {
    enum : int {
        VersionMondule = 130,
        AssetbundleModule = 120,
        ResourcesModule = 119,
        ConfigModule = 110,
        PreLoadPriority = 100,
        ProcedurePriority = 90,
        FsmPriority = 80,
        ObjectPoolPriority = 70,
        TimeModule = 60,
        GameDataMondule = 50,
        UIModule = 40,
        LangModule = 30,
        RedDotModule = 25,
        EffectModule = 20,
        SoundMondule = 13,
        GameModuleLogicModule = 12,
        DataMondule = 11,
        DebuggerPriority = 10,
    };
};

/// A service that lives as long as one game. `GameFrameEntry` creates, initialises, starts, steps and ends it.
class GameFrameModule : public Object {
public:
    virtual int Priority() const { return 0; }
    /// Starts the initialisation. Its end, inside the call or later, must call `InitOver`; the start-up waits for it.
    /// Called twice in one start-up for the version and resource modules.
    virtual void Init(const Args& args) = 0;
    /// Once all registered modules are initialised.
    virtual void StartModule() {}
    /// Also runs for a module that was created late and never initialised or started.
    virtual void UpdateModule(float elapseSeconds, float realElapseSeconds) {
        (void)elapseSeconds, (void)realElapseSeconds;
    }
    virtual void LateUpdateModule() {}
    /// Must set `m_Initialized` to false.
    virtual void Shutdown() = 0;

    bool m_Initialized = false;
    std::function<void()> m_OnInitOver;

protected:
    void InitOver() {
        m_Initialized = true;
        if (auto call = m_OnInitOver) call();
    }
};

}  // namespace GameFramework
