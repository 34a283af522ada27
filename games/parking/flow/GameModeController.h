#pragma once
#include "framework/core/machines/Fsm.h"
#include "games/parking/data/GameTypes.h"

namespace Proj_Tavik {

class GameModeStateBase;

/// Which mode is played. `Msg::ChangeGameMode` chooses another one; `LevelControl::StartLevel` begins its level.
class GameModeController : public Object {
public:
    void Init();
    void Dispose();

    GameModeStateBase& Current() const;
    /// Null for `None`.
    GameModeStateBase* Find(Tavik_MineGameModel mode) const;
    /// By its rules on the board.
    GameModeStateBase& Of(GameMode rules) const;

private:
    /// All there are; the normal levels come first. They stand in the list of what the game consists of.
    static std::vector<GameModeStateBase*> NewModes();

    std::vector<Ref<GameModeStateBase>> modes;
    Ref<GameFramework::Fsm::IFsm<GameModeController>> modeFsm;
};

}  // namespace Proj_Tavik
