#pragma once
#include "engine/draw/Shaders.h"

namespace engine {

struct ShaderText { std::string vertex, fragment; };

/// The look's values as uniforms.
std::string DeclareValues(const ShaderLook& look);
/// The program for meshes with a look; `depthOnly` for what only needs to cast shadows or cover others.
ShaderText MeshShader(const ShaderLook& look, bool depthOnly);

}  // namespace engine
