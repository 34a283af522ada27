#pragma once
#include "common/game/LevelStates.h"
#include "games/parking/flow/GameModeController.h"
#include "games/parking/street/BoardMode.h"

namespace Proj_Tavik {

class LevelInitState;

/// A level of whatever table: the row's id, and what the loader is given. `ModeFacts::limits` tells where 0 is none.
struct LevelToPlay {
    int id = 0, file = 0, steps = 0, seconds = 0;
};

/// A mode of play. Nobody asks which one runs: `LevelControl::Mode()` is asked what it does, and `GameManager::Mode()`
/// where the board counts, which stands on while the player is in the city. The answers here are those of most modes.
///
/// It is a state of `GameModeController`, and has the machine that follows its levels.
class GameModeStateBase : public GameFramework::Fsm::FsmState<GameModeController>, public BoardMode {
public:
    using Machine = GameFramework::Fsm::IFsm<GameModeController>;
    using LevelStates = std::vector<CommonGameModule::LevelStateBase*>;

    using BoardMode::BoardMode;

    // --- its levels ---
    /// Those beyond the table come round again.
    virtual int GetLoopLevelID(int id) const { return id; }
    /// The current one; none where the table lacks it.
    virtual std::optional<LevelToPlay> FindLevel() const { return {}; }
    virtual std::string Title() const;

    // --- on the board ---
    /// The board stands: all other windows go.
    virtual void OpenScreens();

    // --- won or lost ---
    virtual std::string LossDetail() const { return {}; }  // for reports
    /// Opens the result, and says which it is.
    virtual UI_Name ShowWon() { return Show(UI_Name::GameChallengeSuccessUI); }
    virtual UI_Name ShowLost() { return Show(UI_Name::GameChallengeFailUI); }

    // --- onward ---
    virtual void OnSeen() {}  // the result
    virtual void GoOn();
    virtual void Quit();  // in the middle of a level
    /// The normal levels are next.
    virtual void BackToRoad();
    virtual void JumpTo(int /*level*/) {}  // for testers

    void OnInit(Machine* machine) override;
    void OnEnter(Machine* machine) override;
    void OnLeave(Machine* machine, bool isShutdown) override;
    void OnDestroy(Machine* machine) override;

protected:
    virtual LevelStates NewLevelStates();
    /// How its levels begin.
    virtual LevelInitState* NewInitState();
    static UI_Name Show(UI_Name result);

private:
    void OnChangeGameMode(const Args& args);
    Ref<Machine> modeFsm;
    Ref<CommonGameModule::LevelMachine> levelFsm;
};

/// Levels beyond a table of that many rows come round again.
struct LevelLoop {
    static int HalfTable(int id, int rows);  // through its second half
    static int Boss(int id, int rows);       // through its second half without the first five
    static int Travel(int id, int rows);
};

}  // namespace Proj_Tavik
