#pragma once
#include "common/game/TipStack.h"
#include "framework/core/games/ControlBase.h"

namespace Proj_Pelk {

using CommonGameModule::TipAnima;

/// Short messages over a level.
class TipControl : public GameFramework::ControlBase<TipControl> {
public:
    /// While the level is paused a tip is dropped, unless it is forced. The window always fades it.
    void ShowTip(const std::string& text, bool force = false, TipAnima in = TipAnima::TipAnima_Alpha,
                 TipAnima out = TipAnima::TipAnima_Alpha);
    void HideTip();

    static constexpr int tipMaxCount = 3;

    void OnInit() override { isDisposed = false; }
    void OnDispose() override;

private:
    bool isDisposed = false;
};

}  // namespace Proj_Pelk
