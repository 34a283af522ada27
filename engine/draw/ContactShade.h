#pragma once
#include "engine/draw/WorldGraphic.h"

namespace engine {

/// The soft shade under a thing that stands on the ground, in the colour that the scene's `Sun` gives it. It follows
/// the object; the alpha of its colour weakens it, such as for a thing in the air.
class ContactShade : public WorldGraphic {
public:
    Vec2 size;           // x and z, where it is full; 0: a little less than the mesh on the same object
    float blur = 0.24f;  // how far it fades around that
    float height = 0.01f;
    FIELDS_OF(WorldGraphic, size, blur, height)
    void Collect(WorldPieces& pieces) override;
};

}  // namespace engine
