#pragma once
#include "common/game/BoardHold.h"
#include "framework/ui/UI.h"

namespace Proj_Quib {

/// A window over the level that takes the finger for itself, so nobody draws.
class OverLevelUI : public BaseUI {
protected:
    using BaseUI::BaseUI;

private:
    CommonGameModule::BoardHold hold;
};

}  // namespace Proj_Quib
