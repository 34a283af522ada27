#include "games/packing/helpers/SceneObjFinder.h"

namespace Proj_Sarn {

void SceneObjFinder::SetCamera(bool cabinet, float fieldOfViewScale) {
    if (!camera && !BXScene && !HZPScene) return;
    if (BXScene) BXScene->SetActive(!cabinet);
    if (HZPScene) HZPScene->SetActive(cabinet);
    if (camera) {
        camera->Owner()->SetLocalPosition(cabinet ? cabinetCameraPos : fridgeCameraPos);
        camera->Owner()->SetLocalEuler(cabinet ? cabinetCameraEuler : fridgeCameraEuler);
        camera->fieldOfView = (cabinet ? cabinetFieldOfView : fridgeFieldOfView) * fieldOfViewScale;
    }
    if (moveControl) moveControl->SetLocalPosition(cabinet ? cabinetMovePos : fridgeMovePos);
    if (GridMask) GridMask->SetPosition(cabinet ? cabinetMaskPos : fridgeMaskPos);
}

}  // namespace Proj_Sarn
