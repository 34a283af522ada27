#pragma once
#include "framework/ui/UI.h"

namespace Proj_Quib {

/// A window over the level that takes the finger for itself, so nobody draws.
class OverLevelUI : public BaseUI {
public:
    static bool AnyOpen() {
        for (const auto& [name, window] : UIModule::I().UIList())
            if (dynamic_cast<const OverLevelUI*>(window.Get())) return true;
        return false;
    }

protected:
    using BaseUI::BaseUI;
};

}  // namespace Proj_Quib
