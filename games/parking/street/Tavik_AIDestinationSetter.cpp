#include "games/parking/street/Tavik_AIDestinationSetter.h"

#include "engine/scene/SceneObject.h"
#include "engine/world/BoxWorld.h"
#include "framework/tools/CLog.h"
#include "games/parking/street/LayConst.h"
#include "games/parking/street/StreetParts.h"

namespace Proj_Tavik {

void Tavik_AIDestinationSetter::OnEnabled() {
    if (!Follower() || !Follower()->Enabled()) return;  // a car that is only made
    target = Park::Instance ? Park::Instance->Owner() : nullptr;
    waitLeft = 0;
    waitCount = 0;
    if (target) Follower()->GoTo(target->Position(), std::exchange(entry, std::nullopt));
}

void Tavik_AIDestinationSetter::OnFixedStep() {
    PathFollower* follower = Follower();
    if (!follower || !follower->Enabled()) return;
    if (waitLeft > 0) {
        waitLeft -= Clock::I().fixedStep;
        return;
    }
    constexpr int maxWaitCount = 5;  // after so many it drives on for a step, so that nobody waits for ever
    if (waitCount <= maxWaitCount && CarIsAhead()) {
        follower->canMove = false;
        CLog::Log(Format("waitCount:{0},car:{1}", waitCount, Owner()->Name()));
        waitLeft = 0.5f;
        ++waitCount;
        return;
    }
    waitCount = 0;
    const bool can = !CheckIsInnerRoadCenter || OverRoadCenter();
    if (can == follower->canMove) return;
    follower->canMove = can;
    if (OnAStarMoveStateChange) OnAStarMoveStateChange(can);
    CLog::Log(Format("waitCount,canMove:{0},car:{1}", can, Owner()->Name()));
}

/// Who is nearer to the way out goes first: else one that turns in and one that comes along would wait for each other.
bool Tavik_AIDestinationSetter::CarIsAhead() const {
    const Vec3 from = Owner()->Position() + Vec3(0, 0.3f, 0);
    std::array<BoxHit, 4> found{BoxWorld::Ray(from, Owner()->Forward(), maxHitDistance, LayConst::Cars())};
    // One that turns in backwards looks away from the road, and may come to stand in another car. No ray finds that one
    // then, and they would drive to the gate as one.
    BoxWorld::Sphere(from, 0.1f, std::span(found).subspan(1), LayConst::Cars());
    return std::any_of(found.begin(), found.end(), [this](const BoxHit& hit) {
        const auto* other = hit && hit.Object()->Tag() == LayConst::Player ? hit.Get<PathFollower>() : nullptr;
        return other && other->Enabled() && other->DistanceLeft() < Follower()->DistanceLeft();
    });
}

bool Tavik_AIDestinationSetter::OverRoadCenter() const {
    std::array<BoxHit, 3> found;
    return BoxWorld::Sphere(Owner()->Position(), 0.25f, found, Layers::Mask({"Scenes3"})) > 0;
}

}  // namespace Proj_Tavik
