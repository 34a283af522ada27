#pragma once
#include "engine/tween/Tween.h"

namespace DrombPuzzle {

/// Shakes of a tube's body: those that are asked for while one runs come after it.
class TubeShake {
public:
    void Queue(SceneObject* body, float degrees, float seconds, int swings);
    void Stop();

private:
    std::vector<Tween> shakes;
};

}  // namespace DrombPuzzle
