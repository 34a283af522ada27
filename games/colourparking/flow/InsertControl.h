#pragma once
#include "framework/core/games/ControlBase.h"

namespace Proj_Pelk {

/// When ads and the rating prompt come.
class InsertControl : public GameFramework::ControlBase<InsertControl> {
public:
    void ShowBanner();
    void HideBanner();
    /// At most one in half a minute, and none for beginners.
    void ShowInsert(const std::string& name);
    /// Whether the prompt was shown: once, behind a certain level.
    bool ShowEvalita();

    void Updata(float elapseSeconds, float realElapseSeconds) override;

private:
    static constexpr float insertInterval = 30;
    float insertTimer = insertInterval;
    bool canShowInsert = false;
};

}  // namespace Proj_Pelk
