#pragma once
#include "engine/paths/PathGraph.h"

namespace engine {

/// Takes its object along a way over the active graph, at an even speed and smoothly round the corners. It goes to a new
/// place only when told. Switched off or with `canMove` off it stands, and goes on from there.
class PathFollower : public Component {
public:
    float speed = 10;          // units a second
    float turningSpeed = 360;  // degrees a second, at most; 0 turns at once
    float cornerRadius = 0.5f;
    float axles = 0;           // distance between the axles: both stay on the way, so the tail swings in as a car's does
    float replanAfter = 0;     // seconds after which the way is looked for anew; 0 never
    bool canMove = true;
    PathStyle style = PathStyle::Lane;
    FIELDS(speed, turningSpeed, cornerRadius, axles, replanAfter, canMove, style)

    /// Once for each target, when the end of the way is reached.
    Event<> reached;

    /// False, with a log line, when no way leads there: then it stays where it is.
    bool GoTo(Vec3 target);
    /// Forgets the way; `reached` doesn't come.
    void Stop();
    bool Going() const { return going; }
    Vec3 Target() const { return target; }
    float DistanceLeft() const;
    /// Where it will be after driving on so far.
    Vec3 PointAhead(float distance) const;

    void OnUpdate() override;

private:
    Vec3 target;
    bool going = false;
};

/// Gives the follower beside it the place of `target`, once, whenever it is switched on.
class PathTarget : public Component {
public:
    Ref<SceneObject> target;
    FIELDS(target)
    PathFollower* Follower() const;
    void OnEnabled() override;
};

}  // namespace engine
