#include "engine/paths/PathFollower.h"

#include "engine/scene/SceneObject.h"

namespace engine {

bool PathFollower::GoTo(Vec3) { return false; }
void PathFollower::Stop() { going = false; }
float PathFollower::DistanceLeft() const { return 0; }
Vec3 PathFollower::PointAhead(float) const { return Owner()->Position(); }
void PathFollower::OnUpdate() {}

PathFollower* PathTarget::Follower() const { return Owner()->Get<PathFollower>(); }
void PathTarget::OnEnabled() {
    if (PathFollower* follower = Follower(); follower && target) follower->GoTo(target->Position());
}

}  // namespace engine
