#include "games/drawline/level/GameContext.h"

#include "games/drawline/data/ConfigMgr.h"

namespace Proj_Quib {

void GameContext::InitCarList() {
    carList.Clear();
    for (int id : ConfigMgr::Instance().dicCarSkin.Keys()) carList.Put(id, {});
}

void GameContext::NearCamera(Vec3 car, bool looksLeft) {
    if (!QuibCamera || moveTween.Alive() || rotateTween.Alive()) return;
    // Its face is seen, in the upper half of the screen. Behind it there may be a wall.
    const Vec3 turn(7, looksLeft ? 30 : -30, 0);
    cameraPos = {QuibCamera->Position(), QuibCamera->LocalEuler(),
                 car + Vec3(0, 0.7f, 0) - Quat::Euler(turn) * Vec3(0, 1.5f, 11.5f), turn};
    moveTween = MoveTo(QuibCamera.Get(), cameraPos.targetPos, WaySeconds);
    rotateTween = RotateLocalTo(QuibCamera.Get(), cameraPos.targetRotation, WaySeconds);
}

void GameContext::FarCamera(Delegate<> onDone) {
    if (!QuibCamera) return;
    if (onDone) onFarDone = std::move(onDone);
    MoveTo(QuibCamera.Get(), cameraPos.originPos, WaySeconds);
    RotateLocalTo(QuibCamera.Get(), cameraPos.originRotation, WaySeconds).OnComplete([] { onFarDone(); });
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
