#include "games/parking/street/BoardInput.h"

#include "engine/input/PointerEvents.h"
#include "engine/scene/SceneObject.h"
#include "engine/world/BoxWorld.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "games/parking/data/Messages.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/LayConst.h"
#include "games/parking/street/PlayerControl.h"

using GameFramework::MsgDispatcher;

namespace Proj_Tavik {

void BoardInput::OnDisabled() {
    Input::SetMultiTouch(false);
    fingers.clear();
}

void BoardInput::OnUpdate() {
    for (const Touch& touch : Input::Touches()) {
        if (touch.phase == TouchPhase::Began) OnTouchBegin(touch);
        const auto finger = fingers.find(touch.id);
        if (finger == fingers.end()) continue;
        // A quick one moves and lifts in the same frame.
        const bool lifts = touch.phase == TouchPhase::Ended, moves = Dot(touch.movement, touch.movement) > 0;
        if (touch.phase == TouchPhase::Moved || (lifts && moves)) OnTouchMove(finger->second, touch.position);
        if (lifts || touch.phase == TouchPhase::Canceled) fingers.erase(finger);
    }
}

GameManager& BoardInput::Game() const { return *Owner()->Get<GameManager>(); }

PlayerControl* BoardInput::PickCarUnderTouch(const Touch& touch) const {
    const Camera* camera = Game().mainCamera();
    if (!camera || Pointers::OverCanvas(touch.id)) return nullptr;
    const auto ray = camera->ScreenToRay(touch.position);
    auto* car = BoxWorld::Ray(ray.origin, ray.direction, 1000, LayConst::Cars()).Get<PlayerControl>();
    return car && car->EnabledSelf() ? car : nullptr;  // those on the road drive by themselves
}

void BoardInput::OnTouchBegin(const Touch& touch) {
    GameManager& game = Game();
    if (!game.CanInput()) return;
    PlayerControl* car = PickCarUnderTouch(touch);
    if (!car) return;
    if (game.IsUsingItem && game.curUseItem != ItemType::None) return UseItemOnCar(*car);
    fingers[touch.id] = {car, touch.position};
    car->On_SwipeStart();
    MsgDispatcher::SendMessage(Msg::SetInitState, {false});
    MsgDispatcher::SendMessage(Msg::ShowProgressBar, {false});
    MsgDispatcher::SendMessage(Msg::HideBusDialog);
}

/// Only one kind does something; any other is used up by the tap.
void BoardInput::UseItemOnCar(PlayerControl& car) {
    MsgDispatcher::SendMessage(Msg::CloseTip);
    if (Game().curUseItem != ItemType::RemoveCar) return Game().SetUsingItem(false, ItemType::None);
    MsgDispatcher::SendMessage(Msg::SetInitState, {false});
    car.OnShortCar();
}

void BoardInput::OnTouchMove(Finger& finger, Vec2 position) {
    if (!Game().CanInput()) return;
    // Fingers tremble: the first reports may say that it hasn't moved.
    constexpr int zeroDragChecks = 5;
    const Vec2 drag = position - finger.start;
    if (++finger.frameCount < zeroDragChecks && Dot(drag, drag) < 1e-10f) return;
    if (finger.car) finger.car->On_Swipe(drag.x, drag.y);
}

}  // namespace Proj_Tavik
