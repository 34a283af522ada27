#pragma once
#include <array>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/draw/TextureData.h"

// What the files of this folder share about the graphics card. Objects on the card belong to one context: each
// remembers which, and is made anew after a restart of the renderer.

namespace engine {

struct MaterialState;
struct ShaderLook;

/// Pictures of the letters of all fonts: layers of one size that hold, in 8 bits, the distance to the letter's edge.
struct GlyphPages {
    static constexpr int size = 1024;
    static constexpr int spread = 8;  // pixels from the edge (127.5) to 0 or 255
    struct Rows {
        int begin = 0, end = 0;
    };

    std::vector<std::vector<uint8_t>> layers;
    std::vector<Rows> changed;  // by layer, since the last `Bind`
    void Bind(int unit);
    static GlyphPages& I();

private:
    unsigned id = 0;
    int context = 0, layersOnCard = 0;
};

class Gpu {
public:
    /// 0 without a context; another number for each new one.
    static int Context();
    /// What a program is made for, so that each pixel pays only for what its batch needs.
    // clang-format off
    enum Parts {
        ManyPictures = 2, Glyphs = 4, Masks = 8, Clip = 16,          // on canvases
        Mesh = 1, Gloss = 2, Shadows = 4, Lamp = 8, DepthOnly = 32,  // in the world
        allParts = 63
    };
    // clang-format on
    /// Binds a linked program for the look, with the material's values or its own; a broken look is replaced by the
    /// plain one. Its name, 0 when there is none.
    static unsigned Use(const ShaderLook& look, const MaterialState* material, int parts);
    /// For canvases; null takes the plain look.
    static unsigned Use(const MaterialState* material, int parts);
    static constexpr int meshPictureUnit = 0, shadowMapUnit = 5, firstMaterialUnit = 6;
    static unsigned White();
    /// The picture of a mesh, white where it has none. Repeated both ways if wanted, whatever the texture says.
    static void BindMeshPicture(TextureData* picture, bool repeats);
    static int Uniform(unsigned program, const char* name);
    static void SetMatrix(unsigned program, const char* name, const Matrix& matrix);
    /// RGBA from the top, no longer premultiplied.
    static std::vector<uint8_t> ReadPixels(unsigned framebuffer, int width, int height);
};

}  // namespace engine
