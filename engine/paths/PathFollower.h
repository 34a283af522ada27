#pragma once
#include <optional>

#include "engine/paths/PathGraph.h"
#include "engine/paths/RoundedWay.h"

namespace engine {

/// Takes its object along a way over the active graph, at an even speed and smoothly round the corners. It goes to a
/// new place only when told. Switched off, or with `canMove` off, it stands and goes on from there later.
class PathFollower : public Component {
public:
    float speed = 10;          // units a second; may change at any time
    float turningSpeed = 720;  // degrees a second at most; 0 for no limit
    float cornerRadius = 0.5f;
    float axles = 0;        // distance between the axles: both stay on the way, and that turns a car as cars turn
    float replanAfter = 0;  // seconds until the way is looked for anew; 0 for never
    bool canMove = true;
    PathStyle style = PathStyle::Lane;
    FIELDS(speed, turningSpeed, cornerRadius, axles, replanAfter, canMove, style)

    /// Once for each target, at the end of the way.
    Event<> reached;

    /// False, with a log line, when no way leads there: then it stands still. A long thing that comes from the side
    /// says `over` which place it reaches the graph; else that is where its middle is nearest.
    bool GoTo(Vec3 target, std::optional<Vec3> over = {});
    /// Forgets the way; `reached` doesn't come.
    void Stop() { going = false; }
    bool Going() const { return going; }
    Vec3 Target() const { return target; }
    float DistanceLeft() const { return going ? way.Length() - done : 0; }
    /// Where it will be after going on so far.
    Vec3 PointAhead(float distance) const;

    void OnUpdate() override;

private:
    bool Plan(std::optional<Vec3> over = {});
    Vec3 target;
    RoundedWay way;
    float done = 0, planned = 0;  // units gone on this way, seconds since it was found
    int version = 0;              // of the graph
    bool going = false;
};

/// Tells the follower beside it to go to `target`, once, whenever it is switched on.
class PathTarget : public Component {
public:
    Ref<SceneObject> target;
    FIELDS(target)
    PathFollower* Follower() const;
    void OnEnabled() override;
};

}  // namespace engine
