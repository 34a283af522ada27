#pragma once
#include "framework/core/ControlBase.h"
#include "games/watersort/data/services/ComRewardData.h"

namespace DrombPuzzle {

struct GuideConfig;

struct GuideConst {
    enum class GuideStartType : int { Level, ConfigArgs };  // by the level's number, by a count of the caller
    enum class GuideTargetType : int { cup, prop };
};

/// Points the player at tubes and props. There are no guides yet.
class GuideControl : public GameFramework::ControlBase<GuideControl> {
public:
    using GuideStartType = GuideConst::GuideStartType;
    using GuideTargetType = GuideConst::GuideTargetType;

    const GuideConfig* curGuideConfig = nullptr;  // the step that is shown
    /// True when a guide has started.
    bool CheckGuide(GuideStartType, int /*step*/, int /*argument*/, ItemType /*target*/) { return false; }
    void RestartGuide(GuideStartType) {}
    void GuideOver(GuideTargetType, bool /*goOn*/) {}
};

/// Darkens the home screens but for one place. Nothing shows it yet.
class ForceGuideCtrl {
public:
    static void CloseForceGuideUI() {}
};

}  // namespace DrombPuzzle
