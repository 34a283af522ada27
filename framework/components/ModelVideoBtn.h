#pragma once
#include "engine/input/PointerEvents.h"
#include "framework/components/VideoBtnBase.h"

namespace GameFramework {

/// A model in the world that plays a rewarded video when its collider is tapped.
class ModelVideoBtn : public Component, public VideoBtnBase, public ColliderTapHandler {
public:
    bool UseThisMousDwon = true;  // off: the game calls `Click` by itself
    FIELDS(videoID, AutoCallBtnShow, UseThisMousDwon)

    ModelVideoBtn() : VideoBtnBase(playCooldownOfAll) {}
    void Click();
    void OnColliderTap() override;
    void OnCreated() override { Create(); }
    void OnEnabled() override { Activate(); }
    void OnFirstFrame() override;
    void OnDestroyed() override;

protected:
    Component& Self() override { return *this; }

private:
    void OnVideoButtonStatus(const Args& args);
    static inline double playCooldownOfAll = 0;
};

}  // namespace GameFramework
