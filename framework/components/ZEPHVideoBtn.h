#pragma once
#include "engine/canvas/Button.h"
#include "framework/ui/VideoBtnManager.h"

namespace GameFramework {

/// A plain button whose click depends on whether a video is ready.
class ZEPHVideoBtn : public Button, public IZEPHVideoBtn {
public:
    Event<> TSonClick;  // the click while none is ready

    void SetButtonState(BtnState newState) override { state = newState; }
    void VideoBtnShow(bool) override {}
    void Click() override {
        if (state == BtnState::Active)
            Button::Click();
        else if (state == BtnState::ActiveNotClick && CanInteract())
            TSonClick();
    }

private:
    BtnState state = BtnState::Active;
};

}  // namespace GameFramework
