#pragma once
#include "engine/base/Base.h"

namespace engine {
class Sprite;
class Texture;
}

namespace DrombPuzzle {

/// Loose pictures, below "Textures/", each loaded once.
class LoadSpriteCtrl : public Object {
public:
    void SetSprite(const std::string& path, Delegate<Sprite*> done);
    void SetTexture(const std::string& path, Delegate<Texture*> done);

private:
    OrderedMap<std::string, Ref<Sprite>> sprites;
    OrderedMap<std::string, Ref<Texture>> textures;
};

}  // namespace DrombPuzzle
