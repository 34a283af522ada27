#pragma once
#include "engine/base/Base.h"

namespace CommonGameModule::Debugger {

enum class ObjectKind : int {
    Object,
    Texture,
    Mesh,
    Material,
    Shader,
    AnimationClip,
    AudioClip,
    Font,
    TextAsset,
    ScriptableObject
};

struct LoadedObject {
    std::string name, type;
    int64_t bytes = 0;
};

/// What is in memory now: assets from bundles, and for `ObjectKind::Object` the objects of all scenes with their
/// components, too. Sizes are those of the heap block and of the pixels, points or samples that hang on it.
std::vector<LoadedObject> LoadedObjects(ObjectKind kind);

}  // namespace CommonGameModule::Debugger
