#pragma once
#include "engine/scene/SceneObject.h"

namespace DrombPuzzle {

/// A place to go to, in the parent's units; in the world where the piece may change its parent on the way.
struct MoveData {
    Vec2 tarPos;
    bool isInWorld = false;
};

/// On a piece of food: takes it from place to place at an even pace.
class BallMoveReader : public engine::Component {
public:
    void AddMoveDatas(Vec2 target, bool isInWorld);
    /// Does nothing while it moves. Without a place to go to, `done` runs at once.
    void StartReadMove(float unitsASecond, std::function<void()> done = {});
    /// Forgets all places; a moving piece jumps to the one that it was on its way to.
    void ClearAllMoveDatas();
    bool HasPlaces() const { return !places.empty(); }
    bool isStartRead() const { return isMoving; }

    void OnUpdate() override;
    void OnDisabled() override;

private:
    Vec2 Target() const;
    void Stop();

    std::deque<MoveData> places;
    std::function<void()> done;
    float speed = 0;
    bool isMoving = false;
};

}  // namespace DrombPuzzle
