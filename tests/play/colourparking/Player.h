#pragma once
#include "framework/core/GameFrameEntry.h"
#include "games/colourparking/flow/LevelControl.h"
#include "games/colourparking/street/GameManager.h"
#include "games/colourparking/street/ParkingControl.h"
#include "games/colourparking/street/PlayerControl.h"
#include "games/colourparking/street/WaitCarPensonGenerate.h"
#include "games/colourparking/street/WaitCarPerson.h"
#include "tests/play/PlayDriver.h"

namespace Proj_Pelk {

/// Plays the colour-parking game by taps.
class Player : public PlayDriver {
public:
    using PlayDriver::PlayDriver;

    bool OpenGame() {
        if (!Started() || !WaitFor("ColourParking", 30)) return false;
        Wait(1);
        return Tap("ColourParking") && WaitToPlay();
    }
    GameManager& Game() const { return *GameManager::Instance(); }
    WaitCarPensonGenerate& Line() const { return *WaitCarPensonGenerate::Instance(); }
    bool Plays() const {
        const GameManager* game = GameManager::Instance();
        return game && game->CanInput && !game->IsPause() && game->TotalCars() > 0 && !Line().WaitingPersons().empty();
    }
    bool WaitToPlay(float seconds = 30) {
        return WaitUntil([this] { return Plays(); }, seconds) && (Wait(0.8f), true);
    }

    std::optional<Vec2> PlaceOf(const PlayerControl& car) const {
        const Vec3 seen = Game().mainCamera()->WorldToScreen(car.Owner()->Position() + Vec3(0, 1, 0));
        return Vec2(seen.x, seen.y);
    }
    void TapCar(const PlayerControl& car) { TapAt(*PlaceOf(car)); }
};

}  // namespace Proj_Pelk
