#pragma once
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/base/Maths.h"

namespace engine {

/// A look: a few lines of GLSL that change the colour of what is drawn, and the values that a material may set.
///
/// `code` is the body of `vec4 Look(vec4 color)`; colours are premultiplied by their alpha. It may use
///   uv, uv1, uv2   texture coordinates;            PictureAt(uv)  the picture at another place
///   place          in the canvas's units;          world          the same point in the world
///   tint           the graphic's own colour;       time           seconds, for what moves
/// and the look's values under their names. A texture's name is a sampler.
struct ShaderLook {
    enum class For : uint8_t { Canvas, Mesh };
    using Value = std::variant<float, Vec4, std::monostate>;  // monostate: a texture

    std::string name;
    std::vector<std::pair<std::string, Value>> values;  // with their defaults
    std::string code;
    For use = For::Canvas;
    bool moves = false;  // reads the time, so what is drawn with it changes by itself; found out by `Shaders`
};

class Shaders {
public:
    /// Games add their own looks here, once, before a material names them. A name that is taken keeps its look.
    static void Add(ShaderLook look);
    /// Null for an unknown name.
    static const ShaderLook* Find(std::string_view name);
};

}  // namespace engine
