#pragma once
#include "engine/base/Object.h"

namespace DrombPuzzle {

/// How fast a tube pours or fills: a target fills at the sum of its sources' speeds.
class SpeedAdjustor : public Object {
public:
    float CurSpeed() const { return curSpeed; }
    /// At least 1.
    void SetCurSpeed(float speed);
    /// The target that this source drives while it pours; null afterwards.
    void SetMainDrive(SpeedAdjustor* target);
    /// A source pours into this target.
    bool IsDriven() const { return !drivenList.empty(); }
    /// Speeds up all sources of this target.
    void AddSpeedDriveSpeed(float amount);

private:
    void RecalcSpeed();

    float curSpeed = 1;
    std::vector<Ref<SpeedAdjustor>> drivenList;
    Ref<SpeedAdjustor> mainDrive;
};

}  // namespace DrombPuzzle
