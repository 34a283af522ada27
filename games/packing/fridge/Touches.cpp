#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/input/PointerEvents.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/resources/ResLoadHelper.h"
#include "framework/ui/UIModule.h"
#include "games/packing/data/Messages.h"
#include "games/packing/data/ProcessControl.h"
#include "games/packing/fridge/Doors.h"
#include "games/packing/fridge/MoveControl.h"
#include "games/packing/helpers/AudioHelp.h"
#include "games/packing/helpers/SceneObjFinder.h"
#include "games/packing/helpers/UIControl.h"
#include "games/packing/level/LevelProgress.h"

using GameFramework::MsgDispatcher;
using GameFramework::UIModule;

// What a finger does: it opens the door, chooses drawers and groups, and moves the belt.
namespace Proj_Sarn {

void MoveControl::OnCreated() {
    instance = this;
    groupMask = Layers::Mask({"Scenes5"});
    moveAreaMask = Layers::Mask({"Scenes6"});
    drawerMask = Layers::Mask({"Scenes7"});
    doorMask = Layers::Mask({"Scenes8"});
    itemMask = Layers::Mask({"GamePlayer1"});
    GameFramework::ResLoadHelper::LoadAsset("Materials/Model/SARN_glass_02.mat",
                                            {this, [this](GameFramework::Resources::ResourcesInfo* info) {
                                                 redMat = info ? info->mainObject<Material>() : nullptr;
                                             }});
}

void MoveControl::OnDestroyed() {
    if (instance == this) instance = nullptr;
    groupSequence.Stop();
}

void MoveControl::OnUpdate() {
    if (validated && !controlMove) ScrollByInertia();
    if (slats)
        slats->SetLocalPosition(
            {std::fmod(items->LocalPosition().x, slatStep), slats->LocalPosition().y, slats->LocalPosition().z});
}

bool MoveControl::CannotOperate() { return !UIControl::I().IsMainUITop() || Levels().DisableOperateUI(); }

/// The open drawer is held before the belt: what lies in it comes first.
ItemGroupEntity* MoveControl::GroupAt(const Camera::Ray& ray) const {
    const BoxHit group = BoxWorld::Ray(ray.origin, ray.direction, rayLength, groupMask);
    const BoxHit cell = BoxWorld::Ray(ray.origin, ray.direction, rayLength, itemMask);
    return cell && cell.distance < group.distance ? nullptr : group.Get<ItemGroupEntity>();
}

/// Padlocks hang lower than the drawers that they keep shut.
GridEntity* MoveControl::DrawerAt(const Camera::Ray& ray) const {
    const BoxHit hit = BoxWorld::Ray(ray.origin, ray.direction, rayLength, drawerMask);
    if (!hit) return nullptr;
    if (auto* drawer = hit.Get<GridEntity>()) return drawer;
    for (auto* drawer : CurFridgeObj->GetAllBelow<GridEntity>())
        if (drawer->chainObj && drawer->chainObj == hit.Object()->Parent()) return drawer;
    return nullptr;
}

void MoveControl::OnTouchBegin(float x, float y) {
    touchTaken = Pointers::OverCanvas();
    if (CannotOperate() || touchTaken) return;
    lastTouchX = x, lastTouchY = y;
    dragged = 0;
    const Camera::Ray ray = RayAt(x, y);
    if (BoxWorld::Ray(ray.origin, ray.direction, rayLength, moveAreaMask)) {
        controlMove = true;
        speed = 0;
    }
    pressedGroup = GroupAt(ray);
    pressedDrawer = DrawerAt(ray);
    DragOverDrawer(ray);
    // While things are taken out, an empty cell takes none.
    if (IsRecallState && ColliderObj && ColliderObj->Get<GridDownUnitCollider>())
        MsgDispatcher::SendMessage(Msg::UseButtonFirst, {false});
}

void MoveControl::OnTouchMove(float x, float y) {
    if (CannotOperate() || touchTaken) return;
    dragDeltaX = x - lastTouchX, dragDeltaY = y - lastTouchY;
    lastTouchX = x, lastTouchY = y;
    dragged += std::abs(dragDeltaX);
    const Camera::Ray ray = RayAt(x, y);
    const Vec2 now(x, y), before = now - Vec2(dragDeltaX, dragDeltaY);
    if (controlMove && BoxWorld::Ray(ray.origin, ray.direction, rayLength, moveAreaMask)) {
        const float pace = std::abs(dragDeltaX / std::max(Clock::I().delta, 0.001f) * DragSpeedFactor);
        // The frame in which the finger lifts holds only a part of its way: that doesn't slow the belt down.
        const auto& touches = Input::Touches();
        const bool lifts = !touches.empty() && touches.front().phase == TouchPhase::Ended;
        if (!lifts || pace > speed) speed = pace, speedDir = dragDeltaX > 0 ? 1 : -1;
        ScrollByDrag();
    }
    ChooseWhatIsDragged(ray);
    // A quick finger is seen only here and there: it has crossed the cells between.
    const float stride = Device::ScreenSize().x / 20;
    const int steps = std::max(1, static_cast<int>(std::ceil(Distance(before, now) / stride)));
    for (int i = 1; i <= steps && curGridEntity && !CannotOperate(); ++i) {
        const Vec2 at = Lerp(before, now, static_cast<float>(i) / static_cast<float>(steps));
        DragOverDrawer(RayAt(at.x, at.y));
    }
}

/// Whoever pulls things from the belt into the open drawer means those.
void MoveControl::ChooseWhatIsDragged(const Camera::Ray& ray) {
    if (!pressedGroup || pressedGroup == selectedGroup || !curGridEntity || IsRecallState) return;
    // A clock that starts and a video that plays are for taps only.
    if (!pressedGroup->isUnlockChain || !pressedGroup->isLimitChallenge) return;
    if (BoxWorld::Ray(ray.origin, ray.direction, rayLength, itemMask)) SetGroupEntitySelect(pressedGroup.Get());
}

void MoveControl::OnTouchEnd(float x, float y) {
    // The belt is let go even where the touch means nothing any more.
    const bool heldBelt = std::exchange(controlMove, false);
    if (CannotOperate() || touchTaken) return;
    const Camera::Ray ray = RayAt(x, y);
    if (!doorOpened) return TryOpenDoor(ray);

    auto* group = GroupAt(ray);
    // The belt stays under the finger, and so does the group: who has dragged it hasn't tapped.
    const bool tapped = !heldBelt || dragged < static_cast<float>(InputManager::MoveStep) / 2;
    if (group && pressedGroup == group && tapped) {
        speed = 0;
        lastTappedGroup = group;
        SetGroupEntitySelect(group);
        IsRecallState = false;
        MsgDispatcher::SendMessage(Msg::SetArrorRotate);
        SetItemShake();
    }
    auto* drawer = DrawerAt(ray);
    if (drawer && pressedDrawer == drawer)
        SetGridEntitySelect(drawer);
    else if (drawer && pressedGroup)
        OpenFor(*pressedGroup, *drawer);
    pressedGroup = nullptr;
    pressedDrawer = nullptr;
    lastItem = nullptr;
    ColliderObj = nullptr;
}

/// Whoever pulls things from the belt to a closed drawer wants them in there.
void MoveControl::OpenFor(ItemGroupEntity& group, GridEntity& drawer) {
    const auto opens = [](const auto& it) { return it.isUnlockChain && it.isLimitChallenge; };  // else a tap is needed
    if (curGridEntity || !opens(group) || !opens(drawer)) return;
    speed = 0;
    if (selectedGroup != &group) SetGroupEntitySelect(&group);
    SetGridEntitySelect(&drawer);
}

void MoveControl::TryOpenDoor(const Camera::Ray& ray) {
    if (!Pointers::On() || Pointers::OverCanvas()) return;
    const BoxHit hit = BoxWorld::Ray(ray.origin, ray.direction, rayLength, doorMask);
    if (!hit) return;
    if (auto* mirror = hit.Get<CabinetAni>(); mirror && Levels().IsCabinet())
        mirror->OpenMirror();
    else if (auto* door = hit.Get<FridgeAni>())
        door->OpenFridge();
    // Cold air follows the door.
    Tween::Call(
        [this] {
            if (CurFridgeObj && !Levels().IsCabinet()) Puff(CurFridgeObj->ToWorld({2.8f, 0.6f, -0.3f}), 12);
        },
        0.2f)
        .Under(this);
    DoorIsOpen();
}

void MoveControl::DoorIsOpen() {
    doorOpened = true;
    // By then the door has swung past them.
    Tween::Call([this] { ShowChains(doorOpened); }, 0.45f).Under(this);
    if (ProcessControl::chapingcelue == 3) MsgDispatcher::SendMessage(Msg::SetChooseTip, {true});
    MsgDispatcher::SendMessage(Msg::ClickFridge);
    MsgDispatcher::SendMessage(Msg::ClickFirstUIShow);
}

// --- drawers ---

void MoveControl::SetGridEntitySelect(GridEntity* drawer) {
    if (!drawer) return;
    if (curGridEntity) {  // the open one has to go back first, by that button
        if (drawer != curGridEntity) MsgDispatcher::SendMessage(Msg::UseButtonFirst, {true});
        return;
    }
    const bool free = drawer->isUnlockChain;
    if (!free && !locksSeen) return;  // nobody means a video that he can't see
    curGridEntity = drawer;
    drawer->OnSelect();
    if (!free && !drawer->isUnlockChain) {
        curGridEntity = nullptr;
        return;
    }
    LevelProgress& levels = Levels();
    if (ProcessControl::chapingcelue == 3) {
        levels.ShowInsert("插屏3打开插屏");
        ShowBelt(true);
        MsgDispatcher::SendMessage(Msg::SetChooseTip, {false});
    }
    if (ProcessControl::chapingcelue == 0) levels.ShowInsert("打开抽屉");
    MsgDispatcher::SendMessage(Msg::PutOutGridGuideComplete);
    if (levels.GetCurrentLevel() == 2) MsgDispatcher::SendMessage(Msg::SliderItemGroup);
    if (selectedGroup) return MsgDispatcher::SendMessage(Msg::SlideGridGuide);
    MsgDispatcher::SendMessage(Msg::ClickItemGroupGuide);
}

void MoveControl::SetGridEntityDeselect() {
    if (!curGridEntity) return;
    curGridEntity->OnDeselect();
    if (auto* scene = SceneObjFinder::Instance()) scene->ShowGridMask(false);
    if (isRewardGrid)
        StartRoutine(CloseRewardDrawer(curGridEntity));
    else
        curGridEntity = nullptr;
}

/// Its coins are shown before another drawer can be opened.
Routine MoveControl::CloseRewardDrawer(Ref<GridEntity> drawer) {
    const int ofBoard = board;
    if (ProcessControl::I().ABProcess_InsertRule()) {
        MsgDispatcher::SendMessage(Msg::FlyCoin, {drawer->getCoinCount});
        co_await Seconds(0.7f);
    }
    const Ref window = UIControl::Open("RewardCoinUI");
    co_await Until([window] { return !window; });
    if (ofBoard == board && curGridEntity == drawer) curGridEntity = nullptr;
}

void MoveControl::Spark(Vec3 world, Color dye, int count) {
    if (!sparks) return;
    sparks->Owner()->SetPosition(world);
    sparks->dyes = {dye, Color::White()};
    sparks->Emit(count);
}

void MoveControl::Puff(Vec3 world, int count) {
    if (!mist) return;
    mist->Owner()->SetPosition(world);
    mist->Emit(count);
}

void MoveControl::SetFieldOfView() {
    if (main_camera) view = main_camera->fieldOfView;
}

}  // namespace Proj_Sarn
