#include "games/watersort/board/views/TubeShake.h"

#include "engine/scene/SceneObject.h"

namespace DrombPuzzle {

void TubeShake::Queue(SceneObject* body, float degrees, float seconds, int swings) {
    Tween shake = PunchRotation(body, {0, 0, degrees}, seconds, swings);
    shakes.push_back(shake);
    std::erase_if(shakes, [](const Tween& each) { return !each.Alive(); });
    if (shakes.size() < 2) return;
    shake.Pause();
    shakes[shakes.size() - 2].OnComplete([shake]() mutable { shake.Play(); });
}

void TubeShake::Stop() {
    for (Tween& shake : std::exchange(shakes, {})) shake.Stop();
}

}  // namespace DrombPuzzle
