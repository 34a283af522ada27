#pragma once
#include "framework/core/ControlBase.h"

namespace Proj_Tavik {

/// A draw for each day. There is none yet.
class LuckyDrawControl : public GameFramework::ControlBase<LuckyDrawControl> {
public:
    bool CheckLuckyDrawUI() { return false; }
};

}  // namespace Proj_Tavik
