#pragma once
#include "engine/draw/Texture.h"
#include "engine/scene/Component.h"

namespace GameFramework {

/// Atlases that a template brings along for its code.
class SpriteAtlasList : public Component {
public:
    std::vector<Ref<Atlas>> AtlasList;
    FIELDS(AtlasList)
};

}  // namespace GameFramework
