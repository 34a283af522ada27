#pragma once
#include "framework/core/games/ControlBase.h"
#include "framework/ui/BaseUI.h"

namespace Proj_Sarn {

/// Knows which window lies on top, so that the board takes touches only below its own screen.
class UIControl : public GameFramework::ControlBase<UIControl> {
public:
    /// Not while a window lies over the board, nor while one still loads: of two quick taps the first counts.
    bool IsMainUITop() const;
    /// A window of the game, for those that stand below the screens. Not twice.
    static GameFramework::BaseUI* Open(const std::string& window);
};

}  // namespace Proj_Sarn
