#pragma once
#include <vector>

#include "engine/base/Maths.h"
#include "engine/scene/Component.h"

namespace engine {

class WorldPieces;

/// What is seen in the world, before cameras: meshes, sprites, ribbons, particles and soft shadows. Equal things with
/// the same material are drawn in one call, each with its own values below.
class WorldGraphic : public Component {
public:
    Color color;           // dyes what the mesh lets it (see `Finish::dye`); an alpha below 1 fades the whole thing
    float grey = 0;        // 1 takes all colour away
    float flash = 0;       // 1 is white: a hit, a hint
    int sortingOrder = 0;  // among clear things; the higher lies in front
    FIELDS(color, grey, flash, sortingOrder)

    void OnEnabled() override;
    void OnDisabled() override;
    /// Hands over what is to be drawn. Asked once for each camera that sees the object's layer.
    virtual void Collect(WorldPieces& pieces) = 0;
    static const std::vector<WorldGraphic*>& AllShown();
};

}  // namespace engine
