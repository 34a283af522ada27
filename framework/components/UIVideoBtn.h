#pragma once
#include "engine/canvas/Button.h"
#include "framework/components/VideoBtnBase.h"

namespace GameFramework {

/// A button on a canvas that plays a rewarded video.
///
///     btnDouble->AddVideoPlayCallBack(Bind<&GameWinUI::DoubleReward>(this));
class UIVideoBtn : public Button, public VideoBtnBase {
public:
    FIELDS_OF(Button, videoID, AutoCallBtnShow)

    UIVideoBtn() : VideoBtnBase(playCooldownOfAll) {}
    void Click() override;
    void OnCreated() override { Create(); }
    void OnEnabled() override;
    void OnFirstFrame() override;

protected:
    Component& Self() override { return *this; }

private:
    double OnEnableWeekTime = 0;  // game time before which it isn't taken as seen again
    static inline double playCooldownOfAll = 0;
};

}  // namespace GameFramework
