#pragma once
#include "engine/draw/Material.h"
#include "engine/draw/Texture.h"
#include "engine/draw/WorldGraphic.h"

namespace engine {

/// A sprite that stands in the world: an arrow on the road, a bubble over a car. Those of one atlas are drawn together.
class WorldSprite : public WorldGraphic {
public:
    Ref<Sprite> sprite;
    float height = 1;         // in the object's units; its width follows from the picture
    bool turnsToEye = false;  // else it lies in the object's x and y
    bool overAll = false;     // also seen through what stands before it
    Ref<Material> material;
    FIELDS_OF(WorldGraphic, sprite, height, turnsToEye, overAll, material)
    void Collect(WorldPieces& pieces) override;
};

}  // namespace engine
