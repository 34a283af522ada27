#pragma once
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "games/packing/fridge/MoveControl.h"
#include "games/packing/level/LevelControl.h"
#include "tests/play/PlayDriver.h"

namespace Proj_Sarn {

/// Plays the packing game from the menu on, with a finger that taps drawers and groups and strokes over cells.
class Player : public PlayDriver {
public:
    using PlayDriver::PlayDriver;

    static LevelControl& Levels() { return LevelControl::I(); }
    static MoveControl& Board() { return *MoveControl::Instance(); }

    bool TapWhenReady(std::string_view name, float seconds = 20) {
        return WaitUntil([&] {
            SceneObject* object = Find(name);
            return object && PointOf(*object);
        }, seconds) && Tap(name);
    }
    bool OpenGame() { return Started() && TapWhenReady("Packing") && WaitForBoard(); }
    bool WaitForBoard() {
        return WaitUntil([] { return MoveControl::Instance() && Board().Validated() && !Levels().isLoading && !MoveControl::CannotOperate(); }, 40);
    }

    static Vec2 OnScreen(Vec3 world) { return Board().main_camera->WorldToScreen(world); }
    void TapWorld(Vec3 world) { TapAt(OnScreen(world)); }
    bool OpenDoor() {
        TapWorld(Board().CurFridgeObj->ToWorld({2.8f, 4, -1}));
        Wait(1.1f);
        return Board().doorOpened;
    }
    std::vector<GridEntity*> Drawers() const { return Board().CurFridgeObj->GetAllBelow<GridEntity>(); }
};

}  // namespace Proj_Sarn
