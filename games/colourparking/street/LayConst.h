#pragma once
#include "engine/scene/Layers.h"

namespace Proj_Pelk {

/// The layers by which rays choose, and the tag of cars.
struct LayConst {
    static int playerLay() { return Layers::Find("GamePlayer1"); }
    static int wallLay() { return Layers::Find("GameNPC4"); }
    static int RoadCenterLay() { return Layers::Find("GameNPC3"); }
    /// What a car can run into.
    static int Solid() {
        static const int mask = Layers::Mask({"GamePlayer1", "GameNPC4"});
        return mask;
    }
    static constexpr const char* Player = "Player";
};

}  // namespace Proj_Pelk
