#pragma once
#include "engine/world/BoxCollider.h"

// What cars drive through.
namespace Proj_Pelk {

/// The edge of the road: from here on it takes the car.
class PlayerSwitchAStarCollider : public Component, public BoxEnterHandler {
public:
    void OnCreated() override;
    void OnBoxEnter(BoxCollider& other) override;
};

/// The way out. A car that has passed it lets the next full one go.
class GateControl : public Component, public BoxEnterHandler {
public:
    void OnBoxEnter(BoxCollider& other) override;
};

}  // namespace Proj_Pelk
