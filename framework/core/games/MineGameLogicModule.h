#pragma once
#include "framework/core/GameFrameModule.h"
#include "framework/core/games/ControlBase.h"

namespace GameFramework {

/// Holds the running game's controllers in the order of registration: it initialises, steps and disposes of them.
class MineGameLogicModule : public GameFrameModule {
public:
    int Priority() const override { return ModulePriority::GameModuleLogicModule; }
    void Init(const Args&) override;
    void UpdateModule(float elapseSeconds, float realElapseSeconds) override;
    /// Releases the data managers first, then the controllers.
    void Shutdown() override;

    /// A controller registered twice is kept once. Games call it from `IGameStart::RegisterLogicCtr`.
    template <class T>
    void RegisterLogicCtr(T& control, bool initNow = false) {
        Register({static_cast<Object*>(&control)}, control, initNow);
    }
    // Once a game, in this order. Not `initAll` is the fast mode: neither data managers nor controllers are set up.
    /// Calls back when the records are as the controllers shall find them; inside the call where there is no server.
    void StartRecords(bool initAll, std::function<void()> ready);
    void InitCtrl(bool initAll);

private:
    struct Entry {
        Ref<Object> alive;
        IControl* control;
    };
    void Register(Ref<Object> object, IControl& control, bool initNow);

    std::vector<Entry> m_Controls;
};

}  // namespace GameFramework
