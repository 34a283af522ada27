#pragma once
#include "engine/draw/MeshShader.h"

namespace engine {

/// The program for what stands on canvases, with a look; `parts` as in `Gpu::Use`.
ShaderText CanvasShader(const ShaderLook& look, int parts);

}  // namespace engine
