#pragma once
#include "engine/canvas/Canvas.h"

namespace UIComponment {

/// Draws this part of a screen a fixed number of orders above the canvas that it lies in.
class RelativeUICanvas : public Component {
public:
    int offset = 0;
    bool addGraRay = false;  // its elements take taps
    FIELDS(offset, addGraRay)
    void OnFirstFrame() override;
    void OnUpdate() override;

private:
    Ref<Canvas> parentCanvas, selfCanvas;
    int lastParentOrder = 0;
};

}  // namespace UIComponment
