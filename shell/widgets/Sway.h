#pragma once
#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"

/// Moves, turns and swells its element to and fro around the place that it has in the design: clouds, glows, hints.
/// It comes to rest while nobody is there.
class Sway : public Component {
public:
    Vec2 by;
    float turn = 0;                // degrees to each side
    float swell = 0;               // added to and taken from the scale
    float seconds = 2, start = 0;  // of a whole swing, and the part of it to begin with
    float rest = 12;               // seconds after the last touch
    bool unscaled = false;         // goes on while the game stands
    FIELDS(by, turn, swell, seconds, start, rest, unscaled)

    void OnCreated() override {
        place = Owner()->AnchoredPosition();
        scale = Owner()->LocalScale();
    }
    void OnUpdate() override {
        clock += (unscaled ? Clock::I().unscaledDelta : Clock::I().delta) * Input::Pace(rest);
        const float swing = std::sin((clock / seconds + start) * 2 * Pi);
        if (by.x != 0 || by.y != 0) Owner()->SetAnchoredPosition(place + by * swing);
        if (turn != 0) Owner()->SetLocalEuler({0, 0, turn * swing});
        if (swell != 0) Owner()->SetLocalScale(scale * (1 + swell * swing));
    }

private:
    Vec2 place;
    Vec3 scale;
    float clock = 0;
};
