#pragma once
#include "engine/scene/Layers.h"

namespace Proj_Tavik {

/// The layers by which rays choose, and the tag of cars.
struct LayConst {
    static int playerLay() { return Layers::Find("GamePlayer1"); }
    static int npcLay() { return Layers::Find("GameNPC1"); }
    static int wallLay() { return Layers::Find("GameNPC4"); }
    static int RoadCenterLay() { return Layers::Find("GameNPC3"); }
    static constexpr const char* Player = "Player";

    // what rays meet
    static int Cars() {
        static const int mask = Layers::Mask(playerLay());
        return mask;
    }
    /// What stops a car.
    static int Solid() {
        static const int mask = Cars() | Layers::Mask(wallLay());
        return mask;
    }
};

}  // namespace Proj_Tavik
