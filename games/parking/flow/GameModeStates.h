#pragma once
#include "common/game/LevelStates.h"
#include "games/parking/data/GameTypes.h"
#include "games/parking/data/Messages.h"
#include "games/parking/flow/GameModeController.h"
#include "games/parking/helpers/UIShowHelper.h"
#include "games/parking/rules/LevelLimits.h"

namespace Proj_Tavik {

class GameManager;
class PlayerControl;

/// What a mode is. What it doesn't say is as in a challenge.
struct ModeFacts {
    Tavik_MineGameModel mode;         // in messages and logs
    std::optional<GameMode> rules{};  // on the board; the city has none
    const char* report{};             // in reports; null: it isn't reported
    LimitRules limits{};              // of its levels; 0 is none where it says nothing

    const char *screen = "GameChallengePlayUI", *space = UIModuleHelp::MainMenu;       // over the board
    const char *stepsChanged = Msg::ChallengeStep, *timeChanged = Msg::ChallengeTime;  // what that hears; may be null
    const char *keeps = "", *keepsWhenLost = keeps;  // the window that stays open when a board ends

    bool isOnRoad = false;         // its levels are the player's own: what comes between levels counts them
    bool playsItself = false;      // nobody is on the board, and nothing is won or lost
    bool adWithResult = false;     // an interstitial comes before the result, else on the way back to the normal levels
    bool clockSparesLast = false;  // it stops once the last car has reached the road
    bool usesUpTrial = true;       // a lost level is one less for a scenery on trial
    bool outlastsCity = false;     // who goes to the city from it comes back to it
};

/// A level of whatever table: the row's id, and what the loader is given. `ModeFacts::limits` tells where 0 is none.
struct LevelToPlay {
    int id = 0, file = 0, steps = 0, seconds = 0;
};

/// What another chance gives, for a video or for a ticket.
struct LevelChance {
    int steps, seconds, ticketSteps, ticketSeconds;
};

/// A mode of play. Nobody asks which one runs: `LevelControl::Mode()` is asked what it does, and `GameManager::Mode()`
/// where the board counts, which stands on while the player is in the city. The answers here are those of most modes.
///
/// It is a state of `GameModeController`, and has the machine that follows its levels.
class GameModeStateBase : public GameFramework::Fsm::FsmState<GameModeController> {
public:
    using Machine = GameFramework::Fsm::IFsm<GameModeController>;
    using LevelStates = std::vector<CommonGameModule::LevelStateBase*>;

    static constexpr int FirstBossLevel = 10000;  // among the files of levels

    explicit GameModeStateBase(const ModeFacts& facts) : facts(facts) {}
    const ModeFacts facts;

    // --- its levels ---
    /// Those beyond the table come round again.
    virtual int GetLoopLevelID(int id) const { return id; }
    /// The current one; none where the table lacks it.
    virtual std::optional<LevelToPlay> FindLevel() const { return {}; }
    virtual int FileNumber(int level) const { return level; }
    virtual Vec3 CameraAngles(int level) const;
    virtual std::string Title() const;

    // --- on the board ---
    /// The board stands: all other windows go.
    virtual void OpenScreens();
    void OpenScreen() const { UIModuleHelp::Open(facts.screen, {}, facts.space); }
    virtual void OnCarOnRoad(GameManager&, PlayerControl&) {}

    // --- won or lost ---
    /// What it brings is the player's before anything is shown.
    virtual void OnWon(GameManager&) {}
    virtual void OnLost(GameManager&) {}
    virtual std::string LossDetail() const { return {}; }  // for reports
    /// Opens the result, and says which it is.
    virtual UI_Name ShowWon() { return Show(UI_Name::GameChallengeSuccessUI); }
    virtual UI_Name ShowLost() { return Show(UI_Name::GameChallengeFailUI); }
    virtual LevelChance Chance() const;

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
