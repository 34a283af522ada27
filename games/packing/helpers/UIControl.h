#pragma once
#include "framework/core/games/ControlBase.h"
#include "framework/ui/BaseUI.h"

namespace Proj_Sarn {

/// Knows which window lies on top, so that the board takes touches only below its own screen.
class UIControl : public GameFramework::ControlBase<UIControl> {
public:
    void OnInit() override;
    void OnDispose() override;
    bool IsMainUITop() const;
    /// A window of the game, for those that stand below the screens. Not twice.
    static GameFramework::BaseUI* Open(const std::string& window);

private:
    void OnOpenUI(const Args& args);
    void OnCloseUI(const Args& args);
    std::vector<Ref<GameFramework::BaseUI>> windowStack;  // of the layer UIWindow, as they opened
};

}  // namespace Proj_Sarn
