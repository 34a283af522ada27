#pragma once
#include "engine/canvas/Graphic.h"

namespace CommonGameModule {

/// Beside the picture of a wheel's slot, whose tip lies in the middle of the disc: the picture was drawn for an eighth
/// of the disc, and is bent to any other part of it.
class WedgeShape : public engine::MeshModifier {
public:
    static constexpr int Drawn = 8;
    int slots = Drawn;
    FIELDS(slots)
    void SetSlots(int count) {
        slots = count;
        Refresh();
    }
    void Modify(engine::CanvasMesh& mesh) override;
};

}  // namespace CommonGameModule
