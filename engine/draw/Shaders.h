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
///
/// For meshes there is more; `place` is then in the mesh's own units:
///   normal, finish     which way the surface looks, in the world; open, gloss, glow, dye (see `Finish`)
///   numbers            the renderer's own numbers
///   Lit(color)         the colour in the scene's light, with shadows, gloss and grading: mostly the last line
///   Lit(paint, normal, open, gloss, glow)   the same for a surface of your own making
///   Sunlit()           0 to 1, how much of the sun comes here;   Graded(light)  from linear light to the picture
/// `discard` makes holes. Names that begin with the light's own words (`sunWay`, `skyLight` ...) are taken.
struct ShaderLook {
    enum class For : uint8_t { Canvas, Mesh };
    using Value = std::variant<float, Vec4, std::monostate>;  // monostate: a texture

    std::string name;
    std::vector<std::pair<std::string, Value>> values;  // with their defaults
    std::string code;
    For use = For::Canvas;
    /// For meshes, the body of `vec3 Bend(vec3 at)`: moves the corners, in the mesh's own units. It knows `numbersIn`,
    /// `time`, the rows `row0` to `row2` that place the mesh, and the look's values.
    std::string bend = {};
    int queue = 0;       // that its materials begin with (see `Material::queue`); 0: 2000 for meshes, 3000 on canvases
    bool moves = false;  // reads the time, so what is drawn with it changes by itself; found out by `Shaders`
};

class Shaders {
public:
    /// Games add their own looks here, once, before a material names them. A name that is taken keeps its look.
    static void Add(ShaderLook look);
    /// Null for an unknown name.
    static const ShaderLook* Find(std::string_view name);
    static std::vector<const ShaderLook*> All();
};

}  // namespace engine
