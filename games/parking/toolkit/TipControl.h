#pragma once
#include "common/game/TipStack.h"
#include "framework/core/games/ControlBase.h"
#include "framework/core/messages/Listeners.h"

namespace Proj_Tavik {

using CommonGameModule::TipAnima;

/// Short texts above everything else.
class TipControl : public GameFramework::ControlBase<TipControl> {
public:
    /// Comes, stays a while and goes; a few stand above each other.
    void ShowTip(const std::string& text, TipAnima in = TipAnima::TipAnima_Alpha,
                 TipAnima out = TipAnima::TipAnima_Alpha);
    /// Stays until `CloseTipInTavik`.
    void ShowTipInTavik(const std::string& text);
    void CloseTipInTavik();
    /// For the window once it has loaded; empty when there is none.
    const std::string& StayingTip() const { return stayingTip; }

    static constexpr int tipMaxCount = 3;
    static float animaInTime();
    static float stayTime();

    void OnInit() override;

private:
    GameFramework::Listeners listeners;
    std::string stayingTip;
};

}  // namespace Proj_Tavik
