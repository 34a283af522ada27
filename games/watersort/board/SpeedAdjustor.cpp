#include "games/watersort/board/SpeedAdjustor.h"

namespace DrombPuzzle {

void SpeedAdjustor::SetCurSpeed(float speed) {
    speed = std::max(speed, 1.f);
    if (speed == curSpeed) return;
    curSpeed = speed;
    if (mainDrive) mainDrive->RecalcSpeed();
}

void SpeedAdjustor::SetMainDrive(SpeedAdjustor* target) {
    if (mainDrive == target) return;
    if (SpeedAdjustor* old = std::exchange(mainDrive, nullptr).Get()) {
        std::erase(old->drivenList, this);
        curSpeed = 1;
        old->RecalcSpeed();
    }
    mainDrive = target;
    if (!target) return;
    target->drivenList.emplace_back(this);
    target->RecalcSpeed();
}

void SpeedAdjustor::AddSpeedDriveSpeed(float amount) {
    for (const auto& source : std::vector(drivenList))
        if (source) source->SetCurSpeed(source->curSpeed + amount);
}

void SpeedAdjustor::RecalcSpeed() {
    float sum = 0;
    for (const auto& source : drivenList)
        if (source) sum += source->curSpeed;
    SetCurSpeed(sum);
}

}  // namespace DrombPuzzle
