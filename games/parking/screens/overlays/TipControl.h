#pragma once
#include "engine/scene/SceneObject.h"
#include "framework/core/ControlBase.h"

namespace Proj_Tavik {

/// How a tip comes and goes.
enum class TipAnima : int { TipAnima_None = 1, TipAnima_Scale, TipAnima_ScaleX, TipAnima_ScaleY, TipAnima_Alpha };
enum class ShowUIType : int { ShowIn = 1, ShowOut };

/// Short texts above everything else.
class TipControl : public GameFramework::ControlBase<TipControl> {
public:
    /// Comes, stays a while and goes; a few stand above each other.
    void ShowTip(const std::string& text, TipAnima in = TipAnima::TipAnima_Alpha, TipAnima out = TipAnima::TipAnima_Alpha);
    /// Stays until `CloseTipInTavik`.
    void ShowTipInTavik(const std::string& text);
    void CloseTipInTavik();

    static constexpr int tipMaxCount = 3;
    static float animaInTime();
    static float stayTime();
    static void PlayTipAnima(SceneObject* tip, TipAnima kind, ShowUIType type, float seconds);
};

}  // namespace Proj_Tavik
