#pragma once
#include "common/game/LevelStates.h"
#include "games/colourparking/data/ConfigMgr.h"

namespace Proj_Pelk {

class GameModeStateBase;

/// The mode that is played; `Msg::ChangeGameMode` chooses the other one.
class GameModeController : public Object {
public:
    void Init();
    void Dispose();
    Tavik_MineGameModel GetCurrentMode() const;
    /// The row of the table that a level of any number plays.
    int GetCurrentLoopId(int level) const;
    const LevelConfig* GetCurrentLevelConfig() const;

    /// Behind the last of `rows` levels play goes on after level `start`, again and again.
    static int LoopLevel(int level, int rows, int start);

private:
    GameModeStateBase* Current() const;
    Ref<GameFramework::Fsm::IFsm<GameModeController>> modeFsm;
};

/// A mode, with the machine that follows its levels.
class GameModeStateBase : public GameFramework::Fsm::FsmState<GameModeController> {
public:
    using Machine = GameFramework::Fsm::IFsm<GameModeController>;
    GameModeStateBase(Tavik_MineGameModel mode, const char* name) : mode(mode), fsmName(name) {}
    Tavik_MineGameModel Mode() const { return mode; }
    virtual int GetLoopLevelID(int level) const;

    void OnInit(Machine* machine) override;
    void OnEnter(Machine* machine) override;
    void OnLeave(Machine* machine, bool isShutdown) override;
    void OnDestroy(Machine* machine) override;

private:
    void OnChangeGameMode(const Args& args);
    const Tavik_MineGameModel mode;
    const char* const fsmName;
    Ref<Machine> modeOwner;
    Ref<CommonGameModule::LevelMachine> levelFsm;
};

class NormalModeState final : public GameModeStateBase {
public:
    NormalModeState() : GameModeStateBase(Tavik_MineGameModel::LevelModel, "NormalModeState") {}
    void OnEnter(Machine* machine) override;
};

/// The game plays by itself, to find boards that can't be emptied.
class RunningLevelModeState final : public GameModeStateBase {
public:
    RunningLevelModeState() : GameModeStateBase(Tavik_MineGameModel::RunningLevelModel, "RunningLevelModeState") {}
    int GetLoopLevelID(int level) const override;
};

}  // namespace Proj_Pelk
