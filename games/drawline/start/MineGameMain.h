#pragma once

namespace Proj_Quib {

struct MineGameMain {
    static inline bool EnterGame = false;
};

}  // namespace Proj_Quib
