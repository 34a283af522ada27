#pragma once
#include "engine/base/Base.h"

namespace engine {
class Sprite;
class Texture;
}
namespace GameFramework::Resources {
class ResourcesInfo;
}

/// Loose pictures, below "Textures/", each loaded once. Nothing is called for one that can't be loaded; its file isn't
/// looked for again, as the resources module remembers it.
class LoadSpriteCtrl : public Object {
public:
    void SetSprite(const std::string& path, Delegate<Sprite*> done);
    void SetTexture(const std::string& path, Delegate<Texture*> done);

private:
    template <class T>
    using Pictures = OrderedMap<std::string, Ref<T>>;
    template <class T>
    void Load(Pictures<T>& known, const std::string& path, Delegate<T*> done,
              T* (*take)(GameFramework::Resources::ResourcesInfo& info));

    Pictures<Sprite> sprites;
    Pictures<Texture> textures;
};
