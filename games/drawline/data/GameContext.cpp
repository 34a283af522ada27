#include "games/drawline/data/GameContext.h"

#include "games/drawline/data/ConfigMgr.h"

namespace Proj_Quib {

void GameContext::InitCarList() {
    carList.Clear();
    for (int id : ConfigMgr::Instance().dicCarSkin.Keys()) carList.Put(id, {});
}

void GameContext::NearCamera(float x, float y, float z) {
    if (!QuibCamera || moveTween.Alive() || rotateTween.Alive()) return;
    cameraPos = {QuibCamera->Position(), QuibCamera->LocalEuler(), {x + 2.94f, y + 0.478f, z - 4.57f}, {12.625f, -33.407f, -2.781f}};
    moveTween = MoveTo(QuibCamera.Get(), cameraPos.targetPos, 1);
    rotateTween = RotateLocalTo(QuibCamera.Get(), cameraPos.targetRotation, 1);
}

void GameContext::FarCamera(std::function<void()> onDone) {
    if (!QuibCamera) return onDone ? onDone() : void();
    if (onDone) onFarDone = std::move(onDone);
    MoveTo(QuibCamera.Get(), cameraPos.originPos, 1);
    RotateLocalTo(QuibCamera.Get(), cameraPos.originRotation, 1).OnComplete([] {
        if (onFarDone) onFarDone();
    });
}

}  // namespace Proj_Quib
