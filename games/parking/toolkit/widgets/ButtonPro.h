#pragma once
#include "engine/canvas/Graphic.h"
#include "engine/input/PointerEvents.h"

namespace Proj_Tavik {

/// An invisible button: it gives way under the finger, with all that lies below it.
class ButtonPro : public Graphic, public PressHandler, public ReleaseHandler, public ClickHandler {
public:
    bool interactable = true;
    bool addClickAudio = true;
    FIELDS_OF(Graphic, interactable, addClickAudio)
    Event<> onClick;

    void OnPress(PointerEvent&) override { ScaleAll(0.8f); }
    void OnRelease(PointerEvent&) override { ScaleAll(1); }
    void OnClick(PointerEvent&) override;
    void Build(CanvasMesh&) override {}

private:
    void ScaleAll(float scale);
};

}  // namespace Proj_Tavik
