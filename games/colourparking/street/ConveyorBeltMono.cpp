#include "games/colourparking/street/ConveyorBeltMono.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "games/colourparking/data/ConfigMgr.h"
#include "games/colourparking/data/Messages.h"
#include "games/colourparking/street/GameManager.h"
#include "games/colourparking/street/PlayerControl.h"

using GameFramework::MsgDispatcher;

namespace Proj_Pelk {

void ConveyorBeltMono::OnCreated() {
    carStartPoint = Owner()->FindDeep("PointA");
    carTargetPoint = Owner()->FindDeep("PointB");
    for (int i = 2; i <= 9; ++i)
        if (SceneObject* part = Owner()->FindDeep("part0" + ToText(i))) beltParts.emplace_back(part);
}

void ConveyorBeltMono::OnEnabled() {
    MsgDispatcher::AddEventListener(Msg::UpdateConveyor, Bind<&ConveyorBeltMono::OnUpdateConveyor>(this));
}
void ConveyorBeltMono::OnDisabled() {
    MsgDispatcher::RemoveEventListener(Msg::UpdateConveyor, Bind<&ConveyorBeltMono::OnUpdateConveyor>(this));
}

float ConveyorBeltMono::MoveSpeed() const { return static_cast<float>(Setting().ConveyorBeltMoveSpeed); }

void ConveyorBeltMono::Init() {
    waitQueue.clear();
    isPause = false;
    generateTimer = static_cast<float>(Setting().ConveyorBeltGenerateSpeed);  // the first car comes at once
}

void ConveyorBeltMono::EnterConveyorWaitQueue(PlayerControl& car) {
    waitQueue.emplace_back(&car);
    car.where = PlayerControl::Where::Held;
    car.Owner()->SetPosition(CarStartPos());
    car.Owner()->SetActive(false);
}

void ConveyorBeltMono::OnUpdate() {
    const GameManager* level = GameManager::Instance();
    if (IsPause() || !level || level->IsPause()) return;
    const float delta = Clock::I().delta, interval = static_cast<float>(Setting().ConveyorBeltGenerateSpeed);
    if (generateTimer >= interval && !waitQueue.empty()) {
        const Ref<PlayerControl> car = waitQueue.front();
        waitQueue.pop_front();
        if (car) {
            car->Owner()->SetActive(true);
            car->RideBelt();
            generateTimer = 0;
        }
    }
    generateTimer += delta;
    // The parts go round; whatever is too far beyond the end comes back at the start, so that none drifts from the
    // others.
    const float from = carStartPoint->LocalPosition().x, to = carTargetPoint->LocalPosition().x;
    for (const auto& part : beltParts) {
        Vec3 place = part->LocalPosition();
        place.x -= MoveSpeed() * delta;
        while (place.x < to && from > to) place.x += from - to;
        part->SetLocalPosition(place);
    }
}

}  // namespace Proj_Pelk
