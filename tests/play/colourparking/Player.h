#pragma once
#include "games/colourparking/rules/Puzzle.h"
#include "games/colourparking/street/PlayerControl.h"
#include "tests/play/PlayDriver.h"

namespace Proj_Pelk {

class GameManager;
class WaitCarPensonGenerate;

/// Plays the colour-parking game from the menu on, by taps.
class Player : public PlayDriver {
public:
    using PlayDriver::PlayDriver;

    bool OpenGame();
    /// As from the levels that were won before.
    bool GoToLevel(int level);
    static GameManager& Game();
    static WaitCarPensonGenerate& Line();
    static int Level();

    bool WaitToPlay(float seconds = 30);
    /// Waits until nobody drives, runs or could get in.
    bool WaitForQuiet(float seconds = 60);
    static Vec2 OnScreen(const PlayerControl& car);
    bool Tap(const PlayerControl& car);
    using PlayDriver::Tap;
    /// Taps the game's cars in an order that wins. Each time all is quiet, people and seats are compared. Stops after
    /// so many taps. False where it finds no way to win, or the game does something else.
    bool Solve(int mostTaps = 1000);
    /// Sends off a car that nobody wants yet, if there is one. False where none can leave.
    bool TapUnwanted();
    /// Fills the spots with such cars.
    bool Lose();
    /// It may stand in order, and then there is nothing to sort.
    static void DisorderLine();
    /// Buys nothing: the player is given one. Waits until it has worked, and compares people and seats.
    bool UseProp(const std::string& button);
    /// Has the UFO carry a car that can't leave to the VIP spot.
    bool UseUfo();
    /// What is told between two levels. False where there is nothing.
    bool CloseNews();
    /// From the shown result to the next level.
    bool GoOn();

    /// "" as long as those who still come are, colour by colour, as many as the free seats.
    static std::string CompareSeats();
    /// What the level looks like to its rules now; `cars` holds who is who.
    static Rules::Puzzle Look(std::vector<PlayerControl*>& cars);
};

}  // namespace Proj_Pelk
