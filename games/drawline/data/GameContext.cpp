#include "games/drawline/data/GameContext.h"

#include "games/drawline/data/ConfigMgr.h"

namespace Proj_Quib {

void GameContext::InitCarList() {
    carList.Clear();
    for (int id : ConfigMgr::Instance().dicCarSkin.Keys()) carList.Put(id, {});
}

void GameContext::NearCamera(float x, float y, float z) {
    if (!QuibCamera || moveTween.Alive() || rotateTween.Alive()) return;
    // Seen a little from the side, in the upper half of the screen.
    const Vec3 turn(7, -30, 0), car(x, y + 0.7f, z);
    cameraPos = {QuibCamera->Position(), QuibCamera->LocalEuler(), car - Quat::Euler(turn) * Vec3(0, 1.5f, 11.5f),
                 turn};
    moveTween = MoveTo(QuibCamera.Get(), cameraPos.targetPos, WaySeconds);
    rotateTween = RotateLocalTo(QuibCamera.Get(), cameraPos.targetRotation, WaySeconds);
}

void GameContext::FarCamera() {
    if (!QuibCamera) return;
    MoveTo(QuibCamera.Get(), cameraPos.originPos, WaySeconds);
    RotateLocalTo(QuibCamera.Get(), cameraPos.originRotation, WaySeconds);
}

void GameContext::Shake(float strength) {
    if (QuibCamera) ShakePosition(QuibCamera.Get(), 0.25f, {0, strength, 0}, 3);
}

void GameContext::Applaud(Vec3 car) {
    if (!QuibCamera) return;
    const Vec3 from = QuibCamera->Position();
    MoveTo(QuibCamera.Get(), from + Vec3(0.17f * (car.x - from.x), 0.06f * (car.y - from.y), 1.8f), 0.8f);
}

}  // namespace Proj_Quib
