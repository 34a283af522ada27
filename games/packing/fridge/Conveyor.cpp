/*
 * Lays the item groups side by side on a belt, slides it by finger or inertia, and switches the
 * chosen group. Layout sets the left limit and the ratio of belt units to pixels that both ways of
 * sliding need. Drag and inertia meet in MoveBelt, which under the new move rule also picks the
 * group that comes into view. Choosing can centre the belt in turn, so controlMove and speed are
 * checked first, or the two would fight over its position. The order of the scene children is the
 * order on the belt.
 */
#include "framework/core/messages/MsgDispatcher.h"
#include "games/packing/data/Messages.h"
#include "games/packing/data/ProcessControl.h"
#include "games/packing/fridge/MoveControl.h"
#include "games/packing/helpers/AudioHelp.h"
#include "games/packing/level/LevelProgress.h"

using GameFramework::MsgDispatcher;

// The belt: its groups, how it slides, and which group is chosen.
namespace Proj_Sarn {

namespace {
bool NewRule() { return ProcessControl::I().ABProcess_IsNewMoveRule(); }
}  // namespace

std::vector<ItemGroupEntity*> MoveControl::GroupsOnBelt() const {
    std::vector<ItemGroupEntity*> groups;
    for (SceneObject* child : items->Children())
        if (auto* group = child->Get<ItemGroupEntity>()) groups.push_back(group);
    return groups;
}

// --- layout ---

void MoveControl::SetItemsPos() {
    float sum = 0;
    for (ItemGroupEntity* group : GroupsOnBelt()) {
        group->OffsetX = sum;
        group->SetLocalPosition(false);
        sum += static_cast<float>(group->SizeX) + ItemSpace;
    }
    // The gap behind the last group does not count. With widths 3 and 4 and a space of 1, sum is 9
    // and total 8; a slot width of 6 then gives MinX -2 at scale 1. A belt that fits gets 0 and
    // cannot slide left.
    const float total = sum > 0 ? sum - ItemSpace : 0;
    MinX = total > GroupSlotWidth ? -(total - GroupSlotWidth) * items->LocalScale().x : 0;
    speed = 0;
    restPos = items->LocalPosition();
    items->SetLocalPosition({std::clamp(restPos.x, MinX, 0.f), restPos.y, restPos.z});
    // Index 0 means no focus. The shift stops at the left limit: with MinX -2, a group at 5 moves
    // the belt to -2, one at 1 moves it to -1.
    if (focusGroupIndex > 0)
        for (const GroupIndex& slot : groupSlots)
            if (slot.index == focusGroupIndex && slot.entity) {
                const Vec3 place = slot.entity->Owner()->LocalPosition();
                items->SetLocalPosition({-std::min(place.x, std::abs(MinX)), -place.y, items->LocalPosition().z});
                break;
            }
    if (!main_camera) return;
    // The belt stays under the finger, whatever the screen. It may be hidden now, so that it would seem small.
    const auto onScreen = [&](float x) { return main_camera->WorldToScreen(Owner()->ToWorld({x, restPos.y, 0})).x; };
    const float pixels = onScreen(1) - onScreen(0);
    // At 50 pixels to a unit the rate is 0.02. Without a usable measure the former rate stays, and
    // nothing is divided by zero.
    if (pixels > 0) rate = 1 / pixels;
}

void MoveControl::RelayoutGroups() {
    AudioHelp::PlayBeltAudio();
    groupSlots.clear();
    float sum = 0;
    for (ItemGroupEntity* group : GroupsOnBelt()) {
        group->OffsetX = sum;
        groupSlots.push_back({group, CreatedGroups()});
        group->SetLocalPosition(true);
        if (group == challengeGroup && curBowknot)
            MoveLocalAxisTo(curBowknot.Get(), Axis::X, sum + static_cast<float>(group->SizeX / 2), 0.5f);
        ScaleTo(group->Owner(), selectedGroup == group ? ItemGroupEntity::chosenSize : 1, 0.3f);
        sum += static_cast<float>(group->SizeX) + ItemSpace;
    }
    if (selectedGroup) CenterBeltOn(selectedGroup->OffsetX);  // meanwhile, so that the chosen one stays where it is
}

// --- sliding ---

/// With that strategy it hides while no drawer is open.
Vec3 MoveControl::BeltPlace() const { return ProcessControl::chapingcelue == 3 && !curGridEntity ? hiddenPos : Vec3(); }

void MoveControl::ShowBelt(bool show) {
    const float z = show ? 0 : hiddenPos.z;
    // Inertia must end here, because MoveBelt sets z to 0 and would pull the hidden belt back out.
    if (!show) speed = 0;
    MoveLocalAxisTo(items.Get(), Axis::Z, z, 0.5f);
    if (moveAreaBoxCollider) MoveLocalAxisTo(moveAreaBoxCollider->Owner(), Axis::Z, z, 0.5f);
}

void MoveControl::MoveBelt(float x) {
    x = std::clamp(x, MinX, rightmost);
    items->SetLocalPosition({x, restPos.y, 0});
    // The cast cuts toward zero. With a slot width of 18, x = -8 gives slot 0, x = -9 gives slot 1
    // and x = -27 gives slot 2.
    if (NewRule())
        AutoSelectGroup(-static_cast<int>((static_cast<double>(x) - 9) / static_cast<double>(GroupSlotWidth)));
}

void MoveControl::ScrollByDrag() {
    // A centring tween still under way would write over the finger's position.
    Tween::StopAll(items.Get());
    MoveBelt(items->LocalPosition().x + dragDeltaX * rate);
    if (Levels().GetCurrentLevel() == 2) MsgDispatcher::SendMessage(Msg::SliderItemGroupComplete);
}

void MoveControl::ScrollByInertia() {
    if (speed <= 0) return;
    MoveBelt(items->LocalPosition().x + rate * speed * static_cast<float>(speedDir));
    speed -= Clock::I().delta * SpeedReduceRate;
    // The last crawl is replaced by a glide that centres the chosen group. Otherwise speed runs
    // down to zero or just below, and the check at the top ends the slide.
    if (NewRule() && speed < 0.1f && selectedGroup) {
        SetItemCenter();
        speed = 0;
    }
}

void MoveControl::SetItemCenter() {
    if (selectedGroup) CenterBeltOn(selectedGroup->Owner()->LocalPosition().x);
}

void MoveControl::CenterBeltOn(float x) {
    if (controlMove || Levels().isGameOver) return;  // a finger holds it, or it leaves
    Tween::StopAll(items.Get());
    // The stop above may have cut off a ShowBelt slide too, so this target carries the depth the
    // belt should have.
    MoveLocalTo(items.Get(), {rightmost - x, 0, BeltPlace().z}, 0.5f);
    if (moveAreaBoxCollider) moveAreaBoxCollider->Owner()->SetLocalPosition(BeltPlace());
}

// --- choosing ---

void MoveControl::AutoSelectGroup(int slot) {
    if (!doorOpened || slot == autoSelectIndex) return;
    // Remembered before the search, so that a slot is tried once on entering it and not again with
    // each small movement. While the door is closed nothing is remembered.
    autoSelectIndex = slot;
    for (const GroupIndex& each : std::vector(groupSlots)) {
        if (each.index != slot || !each.entity) continue;
        // A clock that starts and a video that plays are for taps only.
        if (each.entity->isUnlockChain && each.entity->isLimitChallenge) SetGroupEntitySelect(each.entity.Get());
        return;
    }
}

void MoveControl::SetGroupEntitySelect(ItemGroupEntity* group) {
    if (!group || Levels().isItemGroupLimitChallenge) return;
    if (!group->isUnlockChain) return group->OnSelect();  // offers its video; until then nothing is taken from it
    if (selectedGroup == group) {
        if (NewRule()) return;
        group->OnDeselect();
        selectedGroup = nullptr;
        if (curGridEntity && curGridEntity->ItemEntityList.empty()) MsgDispatcher::SendMessage(Msg::SetFingerActive);
        return;
    }
    // Held in a local, since selectedGroup is about to change and the old group is still needed.
    if (const Ref<ItemGroupEntity> before = selectedGroup) {
        before->OnDeselect();
        // An empty group gives way only to one that has items; otherwise empty groups would keep
        // trading places.
        if (NewRule() && before->All_itemEntities.empty() && !group->All_itemEntities.empty()) {
            MoveEmptyGroupToEnd(*before);
            MsgDispatcher::SendMessage(Msg::SliderItemGroupComplete);  // it comes by itself: nobody has to be shown
        }
    }
    selectedGroup = group;
    MsgDispatcher::SendMessage(Msg::ClickItemGroupGuideComplete);
    if (curGridEntity) MsgDispatcher::SendMessage(Msg::SlideGridGuide);
    AudioHelp::PlayChooseAudio();
    if (curGridEntity) curGridEntity->GlowFreeCells();
    group->OnSelect();
    // While a finger or inertia moves the belt, choosing must not pull it elsewhere.
    // ScrollByInertia centres it later, once it has slowed down.
    if (NewRule() && !controlMove && speed <= 0) SetItemCenter();
}

void MoveControl::SetLastGroupEntitySelect() {
    if (lastTappedGroup) SetGroupEntitySelect(lastTappedGroup.Get());
}

void MoveControl::SetItemShake() {
    if (!curGridEntity) return;
    for (const auto& item : curGridEntity->ItemEntityList) item->Shake(IsRecallState);
}

/// Up, across, and everything closes ranks. On the way the empty tiles are small, as they pass before what was chosen.
void MoveControl::JumpBeside(ItemGroupEntity& group, float offsetX) {
    // One sequence serves all jumps, so a new one ends the jump before it.
    groupSequence.Stop();
    groupSequence = Sequence();
    groupSequence.Append(MoveLocalAxisTo(group.Owner(), Axis::Y, 4, 0.5f));
    groupSequence.Join(ScaleTo(group.Owner(), 0.4f, 0.5f));
    groupSequence.Append(MoveLocalAxisTo(group.Owner(), Axis::X, offsetX, 0.5f));
    groupSequence.Under(this).OnComplete([this] { RelayoutGroups(); });
}

void MoveControl::MoveEmptyGroupToEnd(ItemGroupEntity& group) {
    if (groupSlots.empty() || groupSlots.back().entity == &group) return;
    // This changes the order that RelayoutGroups reads after the jump. Until then groupSlots still
    // holds the old order, so its last entry tells where to land.
    group.Owner()->SetLast();
    JumpBeside(group, groupSlots.back().entity ? groupSlots.back().entity->OffsetX : group.OffsetX);
}

}  // namespace Proj_Sarn
