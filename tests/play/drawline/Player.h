#pragma once
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "games/drawline/flow/LevelControl.h"
#include "tests/play/PlayDriver.h"

namespace Proj_Quib {

/// Plays the draw-a-line game from the menu on, with a finger that draws strokes.
class Player : public PlayDriver {
public:
    using PlayDriver::PlayDriver;
    using Stroke = std::vector<Vec2>;

    static Level::LevelControl& Levels() { return Level::LevelControl::I(); }

    /// From the start of the app to the first level.
    bool OpenGame() { return Started() && TapWhenReady("DrawLine") && WaitToDraw(); }
    bool WaitToDraw() {
        return WaitUntil([] {
            const auto& levels = Levels();
            return Scenes::Find("Main Camera") && levels.IsStartGame && levels.IsCanDraw && !levels.Restarting() &&
                   levels.Stands() && !levels.CurLevelCar.empty();
        });
    }

    /// Goes to a level as the list of levels does.
    void Play(int level) {
        Levels().SelectLevel_Skip(level);
        Step(2);
    }

    /// The special level that is offered after so many times five levels.
    void PlaySpecial(int id) {
        Levels().SetLevelId(id * 5 + 1);
        Levels().curlevelisSpecial = true;
        Levels().Relax_Start();
        Step(2);
    }

    static Vec2 OnScreen(Vec2 inLevel) { return Camera::Main()->WorldToScreen(Vec3(inLevel)); }
    /// Moves the finger along the points of the level, in units a second.
    void Draw(const Stroke& way, bool lift = true, float speed = 5) {
        Input::Feed({0, TouchPhase::Began, OnScreen(way.front()), {}});
        Step();
        float ahead = 0;
        for (size_t i = 1; i < way.size(); ++i) {
            const float length = Distance(way[i - 1], way[i]);
            for (; ahead < length; ahead += speed * frameSeconds) MoveTo(Lerp(way[i - 1], way[i], ahead / length));
            ahead -= length;
        }
        MoveTo(way.back());
        if (lift) Lift(way.back());
    }
    void Lift(Vec2 at) {
        Input::Feed({0, TouchPhase::Ended, OnScreen(at), {}});
        Step();
    }

private:
    void MoveTo(Vec2 at) {
        Input::Feed({0, TouchPhase::Moved, OnScreen(at), {}});
        Step();
    }
};

}  // namespace Proj_Quib
