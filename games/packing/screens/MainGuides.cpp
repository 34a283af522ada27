#include "framework/ui/OptionalParts.h"
#include "games/packing/data/ProcessControl.h"
#include "games/packing/fridge/Doors.h"
#include "games/packing/fridge/MoveControl.h"
#include "games/packing/helpers/SceneObjFinder.h"
#include "games/packing/level/LevelProgress.h"
#include "games/packing/screens/MainUI.h"

// The finger that shows the first two levels: tap the door, pull out a drawer, tap a group, stroke it into the drawer,
// take something out again; then: the belt slides.
namespace Proj_Sarn::UI::MainMenu {

bool MainUI::Guides(int level) const { return Levels().GetCurrentLevel() == level && !Levels().isGameOver; }

void MainUI::ResetGuideState() {
    if (Levels().GetCurrentLevel() == 1)
        isPutOutGridGuideComplete = isClickItemGroupGuideComplete = isSlideGridGuideComplete = isRecallClicked =
            isRecallGuideComplete = false;
}

// --- the finger ---

void MainUI::HideFinger() {
    if (!imgFinger) return;
    Tween::StopAll(imgFinger->Owner());
    imgFinger->Owner()->SetLocalScale(1);
    imgFinger->Owner()->SetLocalEuler({});
    imgFinger->Owner()->SetActive(false);
}

void MainUI::ClearGuide() {
    guideType = GuideType::None;
    HideFinger();
}

/// Where the middle of a thing in the world lies on this window. The belt may still be on its way in.
std::optional<Vec2> MainUI::PointOf(Component* target) const {
    const MoveControl* board = MoveControl::Instance();
    const auto* box = target ? target->Owner()->Get<BoxCollider>() : nullptr;
    if (!box || !board || !board->main_camera || !gameObject) return std::nullopt;
    Vec3 middle = box->Owner()->ToWorld(box->Center());
    if (target->Owner()->IsUnder(board->items.Get()))
        middle -= board->Owner()->ToWorld({0, 0, board->items->LocalPosition().z}) - board->Owner()->Position();
    return ScreenToLocal(*gameObject, board->main_camera->WorldToScreen(middle));
}

void MainUI::PointAt(Component* target, Vec2 shift) {
    const auto point = PointOf(target);
    if (!point || !imgFinger) return;
    HideFinger();
    imgFinger->Owner()->SetActive(true);
    imgFinger->Owner()->SetAnchoredPosition(*point + shift);
}

void MainUI::Pulse() {
    if (imgFinger && imgFinger->Owner()->Active())
        ScaleTo(imgFinger->Owner(), 1.2f, 0.5f).SetLoops(-1, Loop::Yoyo).SetRest();
}

void MainUI::Stroke(Vec2 to) {
    if (imgFinger && imgFinger->Owner()->Active())
        MoveAnchoredTo(imgFinger->Owner(), to, 1).SetLoops(-1, Loop::Restart).SetRest();
}

// --- level 1 ---

Routine MainUI::StartDoorGuide() {
    co_await Seconds(0.3f);
    SceneObject* furniture = SceneObjFinder::Instance() ? SceneObjFinder::Instance()->fridgeGo.Get() : nullptr;
    if (!furniture || !Guides(1) || (MoveControl::Instance() && MoveControl::Instance()->doorOpened)) co_return;
    if (Levels().IsCabinet())
        PointAt(furniture->GetBelow<CabinetAni>());
    else
        PointAt(furniture->GetBelow<FridgeAni>());
    Pulse();
}

void MainUI::OnPutOutGridGuide() {
    if (textLevelCanvas) FadeTo(textLevelCanvas->Owner(), 0, 0.3f);
    HideFinger();
    SceneObject* furniture = SceneObjFinder::Instance() ? SceneObjFinder::Instance()->fridgeGo.Get() : nullptr;
    if (!furniture || !Guides(1) || isPutOutGridGuideComplete) return;
    PointAt(furniture->GetBelow<GridEntity>());
    Pulse();
}

/// It was closed empty, and has come to rest.
Routine MainUI::ShowDrawerAgain() {
    co_await Seconds(0.5f);
    const MoveControl* board = MoveControl::Instance();
    if (!board || board->curGridEntity) co_return;
    isPutOutGridGuideComplete = false;
    OnPutOutGridGuide();
}

void MainUI::OnClickItemGroupGuide() {
    if (!Guides(1)) return;
    if (isClickItemGroupGuideComplete) return HideFinger();
    PointAt(MoveControl::Instance()->items->GetBelow<ItemGroupEntity>());
    Pulse();
}

/// The player has gone on; but as long as no drawer has been opened, the finger points at one.
void MainUI::OnClickItemGroupGuideComplete() {
    isClickItemGroupGuideComplete = true;
    if (Guides(1) && isPutOutGridGuideComplete) HideFinger();
}

void MainUI::OnSlideGridGuide() {
    if (!Guides(1) || isSlideGridGuideComplete) return;
    GridEntity* drawer = MoveControl::Instance()->curGridEntity.Get();
    const auto point = PointOf(drawer);
    if (!point) return HideFinger();
    // Along the first row: a stroke fills it. The drawer may still be on its way out.
    const auto onScreen = [&](float x, float z) {
        return ScreenToLocal(*gameObject,
                             MoveControl::Instance()->main_camera->WorldToScreen(drawer->PlaceWhenOpen({x, 0, z})));
    };
    PointAt(drawer);
    imgFinger->Owner()->SetAnchoredPosition(onScreen(0.5f, 0.5f));
    Stroke(onScreen(static_cast<float>(drawer->cells.SizeX) - 0.5f, 0.5f));
}

void MainUI::OnClickRecallGuide() {
    if (!Guides(1) || isRecallClicked || isRecallGuideComplete || !isSlideGridGuideComplete || waiting.Running())
        return;
    waiting = scope.Start(StartRecallGuide());
}

/// Once the first group is in: what lies there can be taken out again.
Routine MainUI::StartRecallGuide() {
    HideFinger();
    co_await Seconds(0.3f);
    const MoveControl* board = MoveControl::Instance();
    const bool groupIsIn = board && board->selectedGroup && board->selectedGroup->All_itemEntities.empty();
    if (!isRecallClicked && Guides(1) && groupIsIn && board->curGridEntity) PointAtRecall();
}

void MainUI::PointAtRecall() {
    if (!imgFinger) return;
    imgFinger->Owner()->SetActive(true);
    // The button stands at the edge: the hand comes from the other side.
    imgFinger->Owner()->SetLocalEuler({0, 0, -80});
    imgFinger->Owner()->SetPosition(btnRecall->Owner()->Position());
    imgFinger->Owner()->SetAnchoredPosition(imgFinger->Owner()->AnchoredPosition() + Vec2(-130, -20));
    Pulse();
}

void MainUI::OnSliderRecallGuide() {
    if (!Guides(1) || !isRecallClicked || isRecallGuideComplete) return;
    GridEntity* drawer = MoveControl::Instance()->curGridEntity.Get();
    if (!drawer || drawer->ItemEntityList.empty()) return;
    PointAt(drawer->ItemEntityList.front().Get());
    Pulse();
}

/// Nothing goes back in until the button is tapped again.
void MainUI::OnSliderRecallGuideComplete() {
    if (std::exchange(isRecallGuideComplete, true)) return;
    ClearGuide();
    if (Guides(1)) PointAtRecall();
}

// --- level 2 ---

void MainUI::OnSliderItemGroup() {
    if (guideType != GuideType::SliderGuide) return;
    ItemGroupEntity* group = MoveControl::Instance()->items->GetBelow<ItemGroupEntity>();
    const auto point = PointOf(group);
    if (!point) return;
    PointAt(group, {600, 0});
    Stroke(*point);
}

void MainUI::OnSliderItemGroupComplete() {
    if (guideType == GuideType::SliderGuide) ClearGuide();
}

}  // namespace Proj_Sarn::UI::MainMenu
