#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/GlobalData.h"
#include "games/packing/data/Messages.h"
#include "games/packing/fridge/Doors.h"
#include "games/packing/fridge/MoveControl.h"
#include "games/packing/helpers/PoolControl.h"
#include "games/packing/level/LevelProgress.h"
#include "sdk/managers/AdsManager.h"

using GameFramework::MsgDispatcher;

// Clears the board of a level, and ends it.
namespace Proj_Sarn {

void MoveControl::DisValidate() {
    if (curGridEntity)
        for (const auto& item : curGridEntity->ItemEntityList) item->Shake(false);
    ++board;
    inputListener.ClearListeners();
    groupSequence.Stop();
    StopRoutines();
    // Only what moves on this board: other tweens fade screens, and somebody waits for their end.
    Tween::StopAll(items.Get());
    if (moveAreaBoxCollider) Tween::StopAll(moveAreaBoxCollider->Owner());
    if (main_camera) Tween::StopAll(main_camera.Get());
    MsgDispatcher::SendMessage(Msg::ShowLimitTime, {false});
    MsgDispatcher::SendMessage(Msg::HideImgTips);

    RecycleBoard();
    static_cast<BoardState&>(*this) = {};
}

void MoveControl::RecycleBoard() {
    PoolControl& pool = PoolControl::I();
    for (const auto* list : {&boardObjs, &bowknotObjs, &chainObjs})
        for (const auto& object : *list)
            if (object) list == &boardObjs ? pool.Recycle(object.Get()) : Destroy(object.Get());
    for (int i = items->ChildCount(); i-- > 0;) {
        SceneObject* child = items->Child(i);
        Resource::AsyncAssetUtil::RecycleChildren(child);
        if (auto* group = child->Get<ItemGroupEntity>()) group->Recycle();
    }
    SceneObject* fridge = CurFridgeObj.Get();
    if (!fridge) return;
    for (int i = fridge->ChildCount(); i-- > 0;)
        if (auto* drawer = fridge->Child(i)->Get<GridEntity>()) drawer->Recycle();
    if (auto* door = fridge->Get<FridgeAni>()) door->Shut();
    if (auto* mirror = fridge->Get<CabinetAni>()) mirror->Shut();
    pool.Recycle(fridge);
}

void MoveControl::Clear() {
    Tween::StopAll(items.Get());
    for (SceneObject* child : items->Children()) Destroy(child);
    items->SetLocalPosition({});
    speed = 0;
}

// --- the end of a level ---

void MoveControl::SuccessSetGrid() {
    if (curGridEntity)
        for (const auto& item : curGridEntity->ItemEntityList) item->Shake(false);
    SetGridEntityDeselect();
    ShowBelt(false);
}

void MoveControl::ChangeCameraField() {
    if (!main_camera) return;
    Camera* camera = main_camera.Get();
    Tween::To([camera] { return camera->fieldOfView; }, [camera](float value) { camera->fieldOfView = value; },
              view + 6, 1.5f)
        .Under(camera);
}

// --- challenges that were given up ---

namespace {
/// Only a video opens a lock. Whoever has asked for more time may still have to watch one: he finds nothing locked.
bool MayLock() { return GameFramework::GlobalData::ActiveVideoBtn() && !ZephSDK::AdsManager::Instance().AwaitsVideo(); }
}  // namespace

void MoveControl::SetGridLimitChain() {
    LevelProgress& levels = Levels();
    if (!levels.isGridEntityLimitChallenge) return;
    levels.isGridEntityLimitChallenge = false;
    if (curGridEntity && MayLock()) {
        if (row)
            for (const std::string& entry : row->LimitChain) CreateChain(entry);
        curGridEntity->isUnlockChain = false;
        curGridEntity->SetChain();
    }
    MsgDispatcher::SendMessage(Msg::CloseGrid);
}

void MoveControl::SetItemGroupBowknot() {
    LevelProgress& levels = Levels();
    if (!levels.isItemGroupLimitChallenge) return;
    levels.isItemGroupLimitChallenge = false;
    if (!selectedGroup || !MayLock()) return;
    challengeGroup = selectedGroup;
    if (row && !row->LimitChallenges.empty()) CreateBowknot(row->LimitChallenges.back());
    selectedGroup->isUnlockChain = false;
    selectedGroup->SetBowknot();
    selectedGroup->OnDeselect();
    selectedGroup = nullptr;
}

}  // namespace Proj_Sarn
