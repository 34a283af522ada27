#include "engine/paths/PathFollower.h"

#include "engine/scene/SceneObject.h"

namespace engine {

bool PathFollower::Plan(std::optional<Vec3> over) {
    const PathGraph* graph = PathGraph::Active();
    const SceneObject& object = *Owner();
    std::vector<Vec3> corners;
    if (!graph || !graph->Find(over.value_or(object.Position()), target, corners, style)) return false;
    if (over) corners.insert(corners.begin(), object.Position());
    way.Set(corners, object.Forward(), cornerRadius);
    done = planned = 0;
    version = graph->Version();
    return true;
}

bool PathFollower::GoTo(Vec3 to, std::optional<Vec3> over) {
    target = to;
    going = Plan(over);
    if (!going)
        Log::Warning(Format("{0}: no way leads from {1} {2} to {3} {4}{5}", Owner()->Path(), Owner()->Position().x,
                            Owner()->Position().z, to.x, to.z,
                            PathGraph::Active() ? "" : ", as there is no path graph"));
    return going;
}

Vec3 PathFollower::PointAhead(float distance) const {
    return going ? way.At(std::min(done + distance, way.Length())) : Owner()->Position();
}

void PathFollower::OnUpdate() {
    const float delta = Clock::I().delta;
    if (!going || !canMove || delta <= 0) return;
    planned += delta;
    const PathGraph* graph = PathGraph::Active();
    if (graph && (graph->Version() != version || (replanAfter > 0 && planned >= replanAfter))) {
        version = graph->Version(), planned = 0;
        Plan();  // where nothing leads there any more it keeps to the old way
    }

    done = std::min(done + std::max(speed, 0.f) * delta, way.Length());
    const float half = std::max(axles, 0.1f) / 2;  // even a thing without axles needs some length to have a direction
    const Vec3 front = way.At(done + half), back = way.At(done - half);
    SceneObject& object = *Owner();
    object.SetPosition((front + back) / 2);
    const Quat wanted = Quat::LookRotation(front - back), now = object.Rotation();
    const float apart = AngleBetween(now, wanted), most = turningSpeed > 0 ? turningSpeed * delta : 360;
    object.SetRotation(apart > most ? Slerp(now, wanted, most / apart) : wanted);
    if (done < way.Length()) return;
    going = false;
    reached();
}

PathFollower* PathTarget::Follower() const { return Owner()->Get<PathFollower>(); }

void PathTarget::OnEnabled() {
    if (PathFollower* follower = Follower(); follower && target) follower->GoTo(target->Position());
}

}  // namespace engine
