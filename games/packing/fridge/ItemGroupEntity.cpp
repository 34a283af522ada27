#include "games/packing/fridge/ItemGroupEntity.h"

#include "engine/anim/ClipPlayer.h"
#include "games/packing/data/ProcessControl.h"
#include "games/packing/fridge/Dress.h"
#include "games/packing/fridge/MoveControl.h"
#include "games/packing/fridge/VideoLock.h"
#include "games/packing/helpers/PoolControl.h"
#include "games/packing/level/LevelProgress.h"

using GameFramework::ModelVideoBtn;

namespace Proj_Sarn {

void ItemGroupEntity::SetItem(const std::string& path, int count, const std::vector<Vec3>& positions,
                              const std::vector<Vec3>& rotations, const std::string& token, bool limitFlag) {
    PoolControl& pool = PoolControl::I();
    itemCount = count;
    isUnlockChain = true;
    bowknotLockObj = bowknotRoot = nullptr;
    for (size_t i = 0; i < static_cast<size_t>(count); ++i) {
        SceneObject* made = pool.Take(BindItemEntityPrefab.Get(), Owner());
        ItemEntity* item = made ? made->Get<ItemEntity>() : nullptr;
        if (!item) continue;
        item->LoadModel(path);
        item->ItemGroup = this;
        item->Token = token;
        item->LocalPosInItemGroup = positions[i];
        item->LocalRotInItemGroup = rotations[i];
        item->ResetLocalPose();
        item->RestInGroup();
        item->prefab = BindItemEntityPrefab;
        item->SetBoxCollider(false);
        All_itemEntities.emplace_back(item);
        if (tilePrefab && positions[i].y <= positions[0].y + 0.01f) {  // those piled up need none
            SceneObject* tile = pool.Take(tilePrefab.Get(), ModelObj.Get());
            tile->SetLocalPosition(positions[i] - ModelObj->LocalPosition());
            tile->SetLocalScale({static_cast<float>(item->SizeX), 1, static_cast<float>(item->SizeZ)});
            Dress::Cell(*tile);
            tiles.emplace_back(tile);
        }
    }
    isLimitChallenge = ProcessControl::I().ABProcess_IsAddLimitChallenge() ? limitFlag : true;
}

void ItemGroupEntity::SetLocalPosition(bool animate) {
    const Vec3 place(OffsetX, 0, 0);
    if (!animate) return Owner()->SetLocalPosition(place);
    MoveLocalTo(Owner(), place, 0.5f).OnComplete([] {
        if (MoveControl* board = MoveControl::Instance()) board->SetItemCenter();
    });
}

void ItemGroupEntity::OnSelect() {
    if (!isUnlockChain) {
        if (auto* button = bowknotLockObj ? bowknotLockObj->Get<ModelVideoBtn>() : nullptr) button->Click();
        return;
    }
    if (!isLimitChallenge) {
        MoveControl* board = MoveControl::Instance();
        if (const Bowkont* ribbon = board ? board->AnnounceChallenge() : nullptr) {
            PlayRibbon(ribbon->bowkontObj.Get());
            StartRoutine(DestroyBowknotLater(board->curBowknot));
        }
        isLimitChallenge = true;
        Levels().isItemGroupLimitChallenge = true;
    }
    ScaleTo(Owner(), chosenSize, 0.2f);
    if (std::exchange(chosen, true)) return;
    seen = 0;
    for (size_t i = 0; i < All_itemEntities.size(); ++i)
        Tween::Call(
            [item = All_itemEntities[i]] {
                if (item) item->Jump(0.6f);
            },
            0.025f * static_cast<float>(i))
            .Under(this);
}

void ItemGroupEntity::OnDeselect() {
    chosen = false;
    ScaleTo(Owner(), 1.f, 0.2f);
    for (const auto& item : All_itemEntities)
        if (item) item->Bob(0);
}

/// What is chosen can't wait: it bobs on its toes. When nobody comes for it, it calms down, and a phone may rest.
void ItemGroupEntity::OnUpdate() {
    constexpr float patience = 8, calming = 0.5f;  // seconds
    if (!chosen) return;
    const float time = static_cast<float>(Clock::I().time);
    if (std::exchange(seen, All_itemEntities.size()) != All_itemEntities.size()) eagerSince = time;
    const float eager = 1 - Clamp01((time - eagerSince - patience) / calming);
    for (size_t i = 0; i < All_itemEntities.size(); ++i)
        if (All_itemEntities[i])
            All_itemEntities[i]->Bob(eager * 0.06f * std::sin(2 * Pi * time / 0.9f + static_cast<float>(i) * 0.7f));
}

void ItemGroupEntity::Shake() {
    if (!shaking.Running()) shaking = StartRoutine(ShakeRoutine());
}

Routine ItemGroupEntity::ShakeRoutine() {
    if (!ModelObj) co_return;
    const Vec3 before = ModelObj->LocalEuler(), place = ModelObj->LocalPosition();
    ModelObj->SetLocalPosition(place + Vec3(0, 0.16f, 0));  // clear of the belt
    Vec3 swing(0, 0, 3);
    for (float elapsed = 0; elapsed < shakeTime - 0.001f; elapsed += shakeDertaTime) {
        swing.z = -swing.z;
        RotateLocalTo(ModelObj.Get(), before + swing, shakeDertaTime);
        co_await Seconds(shakeDertaTime);
        Tween::StopAll(ModelObj.Get());
    }
    ModelObj->SetLocalEuler({});
    ModelObj->SetLocalPosition(place);
}

// --- ribbon ---

void ItemGroupEntity::PlayRibbon(SceneObject* ribbon) {
    if (auto* clips = ribbon ? ribbon->GetBelow<ClipPlayer>(true) : nullptr) clips->Play("Take 001");
}

void ItemGroupEntity::SetBowknot() {
    MoveControl* board = MoveControl::Instance();
    auto* ribbon = board && board->curBowknot ? board->curBowknot->GetBelow<Bowkont>(true) : nullptr;
    auto* button = ribbon && ribbon->bowkontObj ? ribbon->bowkontObj->Get<ModelVideoBtn>() : nullptr;
    if (!button) {
        isUnlockChain = true;  // nothing could ever loosen it
        return;
    }
    if (ribbon->clockObj) ribbon->clockObj->SetActive(false);
    if (SceneObject* sign = ribbon->Owner()->Find("Video")) sign->SetActive(true);
    bowknotLockObj = ribbon->bowkontObj;
    bowknotRoot = board->curBowknot;
    LockByVideo(*button, Bind<&ItemGroupEntity::OnUnlockVideoPlayed>(this));
}

void ItemGroupEntity::OnUnlockVideoPlayed(bool success) {
    if (!success || isUnlockChain) return;  // late answers may come in the next level
    PlayRibbon(bowknotLockObj.Get());
    if (SceneObject* sign = bowknotRoot ? bowknotRoot->Find("Video") : nullptr) sign->SetActive(false);
    isUnlockChain = true;
    StartRoutine(DestroyBowknotLater(bowknotRoot));
    if (MoveControl* board = MoveControl::Instance()) board->SetGroupEntitySelect(this);
}

/// The ribbon that was there when it began: by then the board may have another one.
Routine ItemGroupEntity::DestroyBowknotLater(Ref<SceneObject> bowknot) {
    co_await Seconds(2);
    if (bowknot) Destroy(bowknot.Get());
}

void ItemGroupEntity::Recycle() {
    PoolControl& pool = PoolControl::I();
    StopRoutines();
    Tween::StopAll(Owner());
    Tween::StopAll(this);
    chosen = false;
    for (const Ref<ItemEntity>& item : std::exchange(All_itemEntities, {}))
        if (item) {
            item->SetBoxCollider(false);
            pool.Recycle(item->Owner());
        }
    for (const Ref<SceneObject>& tile : std::exchange(tiles, {})) pool.Recycle(tile.Get());
    if (ModelObj) {
        ModelObj->SetLocalEuler({});
        ModelObj->SetLocalPosition({ModelObj->LocalPosition().x, 0, 0});
    }
    pool.Recycle(Owner());
}

}  // namespace Proj_Sarn
