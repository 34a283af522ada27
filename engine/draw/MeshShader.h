#pragma once
#include "engine/draw/Shaders.h"

namespace engine {

struct ShaderText {
    std::string vertex, fragment;
};

/// The look's values as uniforms.
std::string DeclareValues(const ShaderLook& look);
/// The program for meshes with a look; `parts` as in `Gpu::Use`.
ShaderText MeshShader(const ShaderLook& look, int parts);

}  // namespace engine
