#pragma once
#include <string>

#include "engine/base/Object.h"

namespace engine {

/// What loads from a bundle or stands built in: textures, sprites, fonts, sounds, materials, meshes, texts, templates.
/// Closing its bundle with the objects destroys it and makes every `Ref` to it false; what is shown keeps its picture.
class Asset : public Object {
public:
    const std::string& Name() const { return name; }
    void SetName(std::string_view name) { this->name = name; }

private:
    std::string name;
};

class TextAsset : public Asset {
public:
    std::string text;  // raw bytes, too
};

}  // namespace engine
