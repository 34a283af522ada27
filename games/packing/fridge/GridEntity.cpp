#include "games/packing/fridge/GridEntity.h"

#include "engine/anim/ClipPlayer.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "games/packing/data/ExtesionMethod.h"
#include "games/packing/data/Messages.h"
#include "games/packing/data/ProcessControl.h"
#include "games/packing/fridge/ItemGroupEntity.h"
#include "games/packing/fridge/MoveControl.h"
#include "games/packing/fridge/VideoLock.h"
#include "games/packing/helpers/AudioHelp.h"
#include "games/packing/helpers/PoolControl.h"
#include "games/packing/helpers/SceneObjFinder.h"
#include "games/packing/level/LevelProgress.h"

using namespace GameFramework;

namespace Proj_Sarn {

void GridDownUnitCollider::OnCreated() { Owner()->SetLayer(Layers::Find("GamePlayer1")); }

void GridEntity::Init(int sizeX, int sizeY, int sizeZ, float x, float y, bool chained, bool limitFlag) {
    cells = DrawerCells(sizeX, sizeY, sizeZ);
    homeX = x, homeY = y;
    curV = getCoinCount = hasRewardCoin = 0;
    chainObj = nullptr;
    isUnlockChain = true;
    LayTiles();
    ShowTick(false);
    if (chained && MoveControl::Instance()) {
        BindChain(MoveControl::Instance()->ChainAt(x, y));
        const auto* button = chainObj ? chainObj->Get<ModelVideoBtn>() : nullptr;
        const VideoBtnData* row = button ? VideoBtnManager::GetVideoBtnData(button->videoID) : nullptr;
        isUnlockChain = !row || row->showType == BtnShowType::Condition;  // what no video can open stays free
    }
    isLimitChallenge = ProcessControl::I().ABProcess_IsAddLimitChallenge() ? limitFlag : true;
}

void GridEntity::SetCenter(const std::string& position, const std::string& rotation) {
    openPos = ExtesionMethod::Vector(position).value_or(Vec3(homeX, homeY, -4));
    openRot = ExtesionMethod::Vector(rotation).value_or(Vec3());
}

// --- packing ---

bool GridEntity::TryPlaceItem(int x, int z, ItemEntity& item, float wait) {
    Cell corner;
    if (!isUnlockChain || !cells.FindPlace(x, z, item.Size(), corner)) return false;
    const Vec3 from = item.ModelObjParent->Position();
    const float lift = LiftAt(corner, item);
    ItemEntityList.emplace_back(&item);
    cells.Fill(corner, item.Size(), true);
    curV += item.SizeX * item.SizeY * item.SizeZ;
    item.inGridPos = corner;
    SceneObject* object = item.Owner();
    object->SetParent(Owner(), Keep::Local);
    object->SetLocalPosition({static_cast<float>(corner.x) + 0.5f, static_cast<float>(corner.y) + 0.5f,
                              static_cast<float>(corner.z) + 0.5f});
    object->SetLocalScale(1);
    object->SetLocalEuler({});
    item.SetBoxCollider(true);
    item.RestInDrawer(lift);
    item.SetPlaceScale();
    const LevelProgress& levels = Levels();
    const bool last = levels.InGridBlockCount + 1 == levels.AllBlockCount;
    item.HopFrom(from, last ? 2 : 1.15f, last, wait);
    ShowLanding(corner, item, wait);
    return true;
}

ItemEntity& GridEntity::Uppermost(ItemEntity& item) const {
    for (const auto& other : ItemEntityList)
        if (item.Carries(other->inGridPos, other->Size())) return Uppermost(*other);
    return item;
}

void GridEntity::RecallItem(ItemEntity& item) {
    const Vec3 from = item.ModelObjParent->Position();
    cells.Fill(item.inGridPos, item.Size(), false);
    std::erase(ItemEntityList, Ref(&item));
    curV -= item.SizeX * item.SizeY * item.SizeZ;
    item.SetBoxCollider(false);
    ShowTick(false);
    if (!item.ItemGroup) return;
    item.Owner()->SetParent(item.ItemGroup->Owner(), Keep::Local);
    item.Owner()->SetLocalScale(1);
    item.ResetLocalPose();
    item.RestInGroup();
    item.HopFrom(from, 3);
}

// --- opening and closing ---

void GridEntity::OnSelect() {
    if (!isUnlockChain) {
        auto* button = chainObj && chainObj->Active() ? chainObj->Get<ModelVideoBtn>() : nullptr;
        if (button) return button->Click();
        isUnlockChain = true;  // its chain has gone
    }
    if (!isLimitChallenge) {
        if (MoveControl* board = MoveControl::Instance()) board->AnnounceChallenge();
        isLimitChallenge = true;
        Levels().isGridEntityLimitChallenge = true;
    }
    AudioHelp::PlayNachuAudio();
    SpawnFloorCells();
    for (const auto& item : ItemEntityList) item->SetBoxCollider(true);
    SlideOut();
}

void GridEntity::OnOpenComplete() {
    MsgDispatcher::SendMessage(Msg::GridIsOpen, {!ItemEntityList.empty()});
    if (MoveControl* board = MoveControl::Instance(); board && board->isRewardGrid) {
        MsgDispatcher::SendMessage(Msg::SetGridSlider, {false});
        if (auto* scene = SceneObjFinder::Instance()) scene->ShowGridMask(true);
    }
    if (!ItemEntityList.empty()) MsgDispatcher::SendMessage(Msg::ClickRecallGuide);
}

void GridEntity::OnDeselect() {
    AudioHelp::PlayFangruAudio();
    RecycleFloorCells();
    for (const auto& item : ItemEntityList) item->SetBoxCollider(false);
    SlideIn();
}

// --- the finger's floor ---

void GridEntity::SpawnFloorCells() {
    for (int x = 0; x < cells.SizeX; ++x)
        for (int z = 0; z < cells.SizeZ; ++z) {
            SceneObject* made = PoolControl::I().Take(unitColliderPrefab.Get(), downTrans.Get());
            auto* unit = made ? made->Get<GridDownUnitCollider>() : nullptr;
            if (!unit) continue;
            made->SetLocalPosition({static_cast<float>(x), 0, static_cast<float>(z)});
            unit->unitLocalX = x, unit->unitLocalZ = z;
            activeFloorCells.emplace_back(made);
        }
}

void GridEntity::RecycleFloorCells() {
    for (const auto& unit : std::exchange(activeFloorCells, {})) PoolControl::I().Recycle(unit.Get());
}

// --- chain ---

void GridEntity::BindChain(SceneObject* chain) {
    chainObj = chain;
    auto* button = chain ? chain->Get<ModelVideoBtn>() : nullptr;
    if (!button) return;
    LockByVideo(*button, [level = Levels().GetCurrentLevel(), drawer = DrawerId](bool watched) {
        if (auto* board = MoveControl::Instance(); board && watched) board->Unlock(level, drawer);
    });
}

void GridEntity::SetChain() {
    BindChain(MoveControl::Instance() ? MoveControl::Instance()->CurChainObj.Get() : nullptr);
    if (!chainObj) isUnlockChain = true;
}

void GridEntity::BreakChain() {
    if (isUnlockChain) return;
    AudioHelp::PlayLockBreakAudio();
    if (auto* clips = chainObj ? chainObj->GetBelow<ClipPlayer>(true) : nullptr) clips->Play("Take 001");
    isUnlockChain = true;
    if (chainObj) {
        if (SceneObject* sign = chainObj->Find("Video")) sign->SetActive(false);
        chainObj->SetParent(nullptr, Keep::World);
        StartRoutine(DropChain(std::exchange(chainObj, nullptr)));
    }
}

Routine GridEntity::DropChain(Ref<SceneObject> chain) {
    co_await Seconds(3);
    if (chain) Destroy(chain.Get());
}

void GridEntity::Recycle() {
    StopRoutines();
    Tween::StopAll(Owner());
    Tween::StopAll(this);
    PoolControl& pool = PoolControl::I();
    for (const auto& item : std::exchange(ItemEntityList, {}))
        if (item) {
            Resource::AsyncAssetUtil::RecycleChildren(item->Owner());
            item->SetBoxCollider(false);
            pool.Recycle(item->Owner());
        }
    RecycleFloorCells();
    Owner()->SetLocalPosition({});
    Owner()->SetLocalEuler({});
    cells.ClearCell();
    curV = 0;
    chainObj = nullptr;
    pool.Recycle(Owner());
}

}  // namespace Proj_Sarn
