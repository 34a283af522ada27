#include "shell/widgets/RelativeUICanvas.h"

namespace UIComponment {

void RelativeUICanvas::OnFirstFrame() {
    if (Owner()->Parent()) parentCanvas = Canvas::Of(Owner()->Parent());
    selfCanvas = Owner()->GetOrAdd<Canvas>();
    selfCanvas->overrideSorting = true;
    if (parentCanvas) {
        lastParentOrder = parentCanvas->order;
        selfCanvas->SetSorting(parentCanvas->sortingLayer, parentCanvas->order + offset);
    }
    if (addGraRay) Owner()->GetOrAdd<PointerReceiver>();
}

void RelativeUICanvas::OnUpdate() {
    if (!parentCanvas || !selfCanvas || parentCanvas->order == lastParentOrder) return;
    lastParentOrder = parentCanvas->order;
    selfCanvas->SetOrder(lastParentOrder + offset);
}

}  // namespace UIComponment
