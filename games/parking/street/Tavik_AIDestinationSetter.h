#pragma once
#include "engine/paths/PathFollower.h"

namespace Proj_Tavik {

/// Sends a car that has reached the road to the park, and holds it while another one drives right in front of it.
/// Switched on for as long as it is on its way.
class Tavik_AIDestinationSetter : public PathTarget {
public:
    bool CheckIsInnerRoadCenter = false;  // go on only over the middle of a road
    std::function<void(bool)> OnAStarMoveStateChange;
    void SetMaxHitDistance(float distance) { maxHitDistance = distance; }
    /// Where its bumper came onto the road: the middle of a long car may be nearer to another one.
    void ComesOver(Vec3 place) { entry = place; }

    void OnEnabled() override;
    void OnFixedStep() override;

private:
    bool CarIsAhead() const;
    bool OverRoadCenter() const;
    std::optional<Vec3> entry;  // until it is on its way
    float maxHitDistance = 0;
    float waitLeft = 0;
    int waitCount = 0;
};

}  // namespace Proj_Tavik
