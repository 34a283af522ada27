#include "games/colourparking/street/RoadTriggers.h"

#include "games/colourparking/street/GameManager.h"
#include "games/colourparking/street/LayConst.h"
#include "games/colourparking/street/PlayerControl.h"

namespace Proj_Pelk {

namespace {
PlayerControl* CarOf(const BoxCollider& box) {
    return box.Owner()->Tag() == LayConst::Player ? box.Owner()->Get<PlayerControl>() : nullptr;
}
}  // namespace

void PlayerSwitchAStarCollider::OnCreated() { Owner()->SetLayer(LayConst::RoadCenterLay()); }

void PlayerSwitchAStarCollider::OnBoxEnter(BoxCollider& other) {
    if (PlayerControl* car = CarOf(other)) car->OnRoad();
}

void GateControl::OnBoxEnter(BoxCollider& other) {
    GameManager* level = GameManager::Instance();
    PlayerControl* car = CarOf(other);
    if (level && car && car->IsLeaving()) level->RemoveWaitPlayers(*car);
}

}  // namespace Proj_Pelk
