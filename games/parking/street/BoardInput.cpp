#include "games/parking/street/BoardInput.h"

#include "engine/input/PointerEvents.h"
#include "engine/scene/SceneObject.h"
#include "engine/world/BoxWorld.h"
#include "framework/core/MsgDispatcher.h"
#include "framework/tools/InputManager.h"
#include "games/parking/data/Messages.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/LayConst.h"
#include "games/parking/street/PlayerControl.h"

using GameFramework::MsgDispatcher;

namespace Proj_Tavik {

void BoardInput::OnEnabled() {
    InputManager::AddTouchBeginListener(Bind<&BoardInput::OnTouchBegin>(this));
    InputManager::AddTouchMoveListener(Bind<&BoardInput::OnTouchMove>(this));
}

void BoardInput::OnDisabled() {
    InputManager::RemoveTouchBeginListener(Bind<&BoardInput::OnTouchBegin>(this));
    InputManager::RemoveTouchMoveListener(Bind<&BoardInput::OnTouchMove>(this));
}

GameManager& BoardInput::Game() const { return *Owner()->Get<GameManager>(); }

PlayerControl* BoardInput::PickCarUnderTouch(Vec2 screen) const {
    const Camera* camera = Game().mainCamera();
    if (!camera || Pointers::OverCanvas()) return nullptr;
    const auto ray = camera->ScreenToRay(screen);
    auto* car =
        BoxWorld::Ray(ray.origin, ray.direction, 1000, Layers::Mask(LayConst::playerLay())).Get<PlayerControl>();
    return car && car->EnabledSelf() ? car : nullptr;  // those on the road drive by themselves
}

void BoardInput::OnTouchBegin(float x, float y) {
    GameManager& game = Game();
    selectedCar = nullptr;  // one that was only tapped doesn't follow a finger elsewhere
    if (!game.CanInput) return;
    frameCount = 0;
    touchStart = {x, y};
    if (game.IsPause()) return;
    selectedCar = PickCarUnderTouch(touchStart);
    if (!selectedCar) return;
    PlayerControl* car = selectedCar.Get();
    if (game.IsUsingItem && game.curUseItem != ItemType::None) return UseItemOnCar(*car);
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
    car.OnShortCar([] {
        if (GameManager* game = GameManager::Instance()) game->ContinueGame(true);
    });
}

void BoardInput::OnTouchMove(float x, float y) {
    if (!Game().CanInput) return;
    // Fingers tremble: the first reports may say that it hasn't moved.
    constexpr int zeroDragChecks = 5;
    const Vec2 drag = Vec2(x, y) - touchStart;
    if (++frameCount < zeroDragChecks && Dot(drag, drag) < 1e-10f) return;
    if (!Game().IsPause() && selectedCar) selectedCar->On_Swipe(drag.x, drag.y);
}

}  // namespace Proj_Tavik
