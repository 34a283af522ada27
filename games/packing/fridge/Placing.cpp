#include "engine/draw/MeshRenderer.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/time/TimeModule.h"
#include "games/packing/data/Messages.h"
#include "games/packing/data/ProcessControl.h"
#include "games/packing/fridge/MoveControl.h"
#include "games/packing/helpers/AudioHelp.h"
#include "games/packing/helpers/PoolControl.h"
#include "games/packing/level/LevelProgress.h"
#include "games/packing/level/ReportControl.h"

using namespace GameFramework;

// The finger over an open drawer: each cell that it comes to takes a thing, or gives one back.
namespace Proj_Sarn {

void MoveControl::DragOverDrawer(const Camera::Ray& ray) {
    if (!curGridEntity) return;
    const int count = BoxWorld::RayAll(ray.origin, ray.direction, rayLength, dragHits, itemMask);
    if (count > 0) {
        if (ColliderObj == dragHits[0].Object()) return;  // still over the same one
        const BoxHit nearest = dragHits[0];
        GridDownUnitCollider* floorCell = nullptr;
        for (int i = 0; i < count; ++i)
            if (auto* unit = dragHits[static_cast<size_t>(i)].Get<GridDownUnitCollider>()) floorCell = unit;
        ColliderObj = nearest.Object();
        const Ref<ItemEntity> item = nearest.Get<ItemEntity>();
        if (item)
            DropOnItem(*item, nearest, floorCell);
        else
            DropOnFloorCell(nearest, floorCell);
        if (placeCount > 3) {
            placeCount = 0;
            MsgDispatcher::SendMessage(Msg::SetTips);
        }
        if (selectedGroup && selectedGroup->All_itemEntities.empty()) selectedGroup->Shake();
        if (!selectedGroup && !IsRecallState)  // one has to be chosen first
            for (const ItemGroupEntity* group : GroupsOnBelt())
                for (const auto& waiting : group->All_itemEntities)
                    if (waiting && group->isUnlockChain) waiting->Jump(0.4f);
        RecallItem(item.Get());
    }
    if (curGridEntity && !curGridEntity->ItemEntityList.empty()) MsgDispatcher::SendMessage(Msg::ClickRecallGuide);
}

bool MoveControl::TryPlace(int x, int z) {
    if (!curGridEntity || !selectedGroup || selectedGroup->All_itemEntities.empty()) return false;
    const Ref<ItemEntity> next = selectedGroup->All_itemEntities.front();
    // However quick the finger is, things and notes follow one another like beads on a string.
    constexpr double apart = 0.035;
    const double now = Clock::I().time, hop = std::max(now, lastHop + apart);
    const auto wait = static_cast<float>(hop - now);
    if (!next || !curGridEntity->TryPlaceItem(x, z, *next, wait)) return false;
    lastHop = hop;
    const int left = static_cast<int>(selectedGroup->All_itemEntities.size()) - 1, ofAll = selectedGroup->itemCount;
    Tween::Call([left, ofAll] { AudioHelp::PlayHopAudio(left, ofAll); }, wait).Under(this);
    OnItemPlaced();
    return true;
}

/// Onto a thing that lies there already.
void MoveControl::DropOnItem(ItemEntity& item, const BoxHit& hit, GridDownUnitCollider* floorCell) {
    if (lastItem == &item) return;
    lastItem = &item;
    if (!selectedGroup || selectedGroup->All_itemEntities.empty() || IsRecallState) return;
    const Vec3 local = item.Owner()->ToLocal(hit.point);
    if (TryPlace(item.inGridPos.x + static_cast<int>(local.x), item.inGridPos.z + static_cast<int>(local.z)) ||
        !floorCell)
        return;
    const int x = floorCell->unitLocalX, z = floorCell->unitLocalZ;
    if (TryPlace(x, z) || !curGridEntity) return;
    const LogicCell* cell = curGridEntity->cells.GetCell({x, 0, z});
    if (cell && !cell->HaveFill()) ShowPlaceWarning(x, 0, z);
}

void MoveControl::DropOnFloorCell(const BoxHit& hit, GridDownUnitCollider* floorCell) {
    auto* unit = hit.Get<GridDownUnitCollider>();
    if (!unit || IsRecallState || !selectedGroup || selectedGroup->All_itemEntities.empty()) return;
    if (TryPlace(unit->unitLocalX, unit->unitLocalZ)) {
        MsgDispatcher::SendMessage(Msg::ClickItemGroupGuideComplete);
        MsgDispatcher::SendMessage(Msg::SliderGridGuideComplete);
        return;
    }
    if (floorCell) unit = floorCell;
    ShowPlaceWarning(unit->unitLocalX, 0, unit->unitLocalZ);
}

void MoveControl::OnItemPlaced() {
    LevelProgress& levels = Levels();
    std::vector<Ref<ItemEntity>>& waiting = selectedGroup->All_itemEntities;
    lastItem = waiting.front();
    levels.ScreenShake(ShakeType::Low, 0);
    waiting.erase(waiting.begin());
    // Before the score: the last thing of a level ends it, and with it its challenge.
    if (levels.isGridEntityLimitChallenge && curGridEntity && curGridEntity->IsFull()) FinishDrawerChallenge();
    if (levels.isItemGroupLimitChallenge && waiting.empty()) FinishGroupChallenge();
    levels.AddScore();
    if (isRewardGrid && curGridEntity) MsgDispatcher::SendMessage(Msg::SetGridSlider, {true});
    ++placeCount;
}

void MoveControl::FinishDrawerChallenge() {
    LevelProgress& levels = Levels();
    levels.isGridEntityLimitChallenge = false;
    MsgDispatcher::SendMessage(Msg::ShowLimitTime, {false});
    MsgDispatcher::SendMessage(Msg::CloseGrid);
    MsgDispatcher::SendMessage(Msg::FlyCoin, {LimitChallengeCoin});
    levels.ScreenShake(ShakeType::Middle, 0);
}

void MoveControl::FinishGroupChallenge() {
    LevelProgress& levels = Levels();
    levels.isItemGroupLimitChallenge = false;
    MsgDispatcher::SendMessage(Msg::ShowLimitTime, {false});
    MsgDispatcher::SendMessage(Msg::FlyCoin, {LimitChallengeCoin});
    levels.ScreenShake(ShakeType::Middle, 0);
    selectedGroup->OnDeselect();
    selectedGroup = nullptr;
}

// --- taking out ---

void MoveControl::RecallItem(ItemEntity* touched) {
    if (!touched || !IsRecallState || !curGridEntity) return;
    ItemEntity* item = &curGridEntity->Uppermost(*touched);
    if (!item->ItemGroup) return;
    if (!std::exchange(isReportRecall, true)) ReportControl::Instance().Report_item_use();
    ItemGroupEntity& group = *item->ItemGroup;
    if (ProcessControl::I().ABProcess_IsNewMoveRule()) {
        if (group.isUnlockChain) SetGroupEntitySelect(&group);
        if (group.All_itemEntities.empty()) {
            size_t its = 0, chosen = 0;
            for (size_t i = 0; i < groupSlots.size(); ++i) {
                if (groupSlots[i].entity == &group) its = i;
                if (groupSlots[i].entity == selectedGroup) chosen = i;
            }
            if (its != chosen && chosen + 1 < groupSlots.size()) {
                const Ref<ItemGroupEntity> next = groupSlots[chosen + 1].entity;
                group.Owner()->SetPlace(static_cast<int>(chosen) + 1);
                JumpBeside(group, next ? next->OffsetX : group.OffsetX);
            }
        }
    }
    item->Shake(false);
    curGridEntity->RecallItem(*item);
    AudioHelp::PlayNaqiAudio();
    if (isRewardGrid) MsgDispatcher::SendMessage(Msg::SetGridSlider, {true});
    Levels().ScreenShake(ShakeType::Low, 0);
    group.All_itemEntities.emplace_back(item);
    MsgDispatcher::SendMessage(Msg::SliderRecallGuideComplete);
    Levels().ReduceScore();
}

// --- no room ---

void MoveControl::ShowPlaceWarning(int x, int y, int z) {
    if (!curGridEntity || !curGridEntity->isUnlockChain || !selectedGroup || selectedGroup->All_itemEntities.empty())
        return;
    const Ref<ItemEntity> next = selectedGroup->All_itemEntities.front();
    SceneObject* shown = next ? PoolControl::I().Take(next->prefab.Get(), curGridEntity->Owner()) : nullptr;
    auto* copy = shown ? shown->Get<ItemEntity>() : nullptr;
    if (!copy) return;
    AudioHelp::PlayRefuseAudio();
    next->Refuse();
    copy->SetBoxCollider(false);
    copy->ShowOn({x, y, z});
    copy->LoadModel(next->ResPath, {this, [this, copy = Ref(copy)] {
                                        if (copy) copy->Paint(redMat.Get());
                                    }});
    GameFrameEntry::GetModule<TimeModule>()->AddEngineTimer(0.3f, true,
                                                            {this, [this, shown = Ref(shown)] { EndWarning(shown); }});
}

void MoveControl::EndWarning(Ref<SceneObject> shown) {
    auto* copy = shown ? shown->Get<ItemEntity>() : nullptr;
    if (!copy) return;
    copy->Paint(nullptr);
    Resource::AsyncAssetUtil::RecycleChildren(shown.Get());
    PoolControl::I().Recycle(shown.Get());
}

}  // namespace Proj_Sarn
