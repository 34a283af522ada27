#pragma once
#include "games/parking/data/GameTypes.h"
#include "games/parking/data/Messages.h"
#include "games/parking/data/UIShowHelper.h"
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

/// What another chance gives, for a video or for a ticket.
struct LevelChance {
    int steps, seconds, ticketSteps, ticketSeconds;
};

/// What the board asks of the mode that is played on it.
class BoardMode {
public:
    static constexpr int FirstBossLevel = 10000;  // among the files of levels

    explicit BoardMode(const ModeFacts& facts) : facts(facts) {}
    virtual ~BoardMode() = default;
    const ModeFacts facts;

    void OpenScreen() const { UIModuleHelp::Open(facts.screen, {}, facts.space); }
    virtual int FileNumber(int level) const { return level; }
    virtual Vec3 CameraAngles(int level) const { return {level < FirstBossLevel ? 65.f : 60.f, -20, 0}; }
    virtual void OnCarOnRoad(GameManager&, PlayerControl&) {}
    /// What it brings is the player's before anything is shown.
    virtual void OnWon(GameManager&) {}
    virtual void OnLost(GameManager&) {}
    virtual LevelChance Chance() const;
};

}  // namespace Proj_Tavik
