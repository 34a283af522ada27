#pragma once
#include "engine/draw/Camera.h"
#include "engine/scene/Scenes.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/street/ExitSearch.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/PlayerControl.h"
#include "tests/play/PlayDriver.h"

namespace Proj_Tavik {

/// Plays the parking game from the menu on: a finger drags cars out.
class Player : public PlayDriver {
public:
    using PlayDriver::PlayDriver;

    static LevelControl& Levels() { return LevelControl::I(); }
    static GameManager& Game() { return *GameManager::Instance(); }

    /// From the start of the app to the first level.
    bool OpenGame() { return Started() && TapWhenReady("Parking") && WaitToPlay(); }
    bool TapWhenReady(std::string_view name, float seconds = 20) {
        const auto ready = [&] {
            SceneObject* object = Find(name);
            return object && PointOf(*object);
        };
        return WaitUntil(ready, seconds) && Tap(name);
    }
    bool CanPlay() const { return GameManager::Instance() && Game().CanInput && !Game().IsPause() && Game().TotalCars() > 0; }
    bool WaitToPlay(float seconds = 20) {
        return WaitUntil([this] { return CanPlay(); }, seconds);
    }

    /// A short drag from the car's middle, forward (1) or back (-1).
    void Drag(PlayerControl& car, int direction) {
        const Vec3 from = car.Owner()->Position() + Vec3(0, 0.5f, 0), to = from + car.Owner()->Forward() * (1.5f * float(direction));
        PlayDriver::Drag(OnScreen(from), OnScreen(to), 0.12f);
    }
    static Vec2 OnScreen(Vec3 point) { return Game().mainCamera()->WorldToScreen(point); }

    /// Drags one car after the other until the board is empty. False when it is stuck or takes too long.
    bool PlayLevel(float seconds = 90) {
        for (float time = 0; time < seconds; time += 0.25f) {
            if (!GameManager::Instance() || Game().TotalCars() == 0) return true;
            if (CanPlay())
                if (const auto next = search.Find(Game())) Drag(*next.car, next.direction);
            Wait(0.25f);
        }
        return false;
    }

private:
    ExitSearch search;
};

}  // namespace Proj_Tavik
