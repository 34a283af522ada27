#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Maths.h"

namespace engine {

struct MeshData;

/// What a corner of a mesh knows beside its colour: the paint of a model without textures.
struct Finish {
    uint8_t open = 255;  // how much of the sky reaches it: the shade of corners and gaps, worked out when packing
    uint8_t gloss = 0;
    uint8_t glow = 0;   // how much it shines by itself
    uint8_t dye = 255;  // how much of its renderer's colour it takes: a car's body all, its tyres none
    friend bool operator==(const Finish&, const Finish&) = default;
};

class Mesh : public Asset {
public:
    Mesh();
    ~Mesh() override;
    std::vector<Vec3> vertices, normals;
    std::vector<Vec2> uv, uv2;
    std::vector<Color> colors;  // as painted; alpha is seen on clear things only
    std::vector<Finish> finishes;
    std::vector<std::vector<int>> parts{1};  // triangles, one list a material; clockwise from where they are seen
    bool closed = false;                     // its triangles are never seen from behind, so that side isn't drawn
    /// After changing any of them.
    void Changed();
    void MakeNormals();
    /// The least box around all corners, as its middle and half its size.
    struct Box {
        Vec3 middle, half;
    };
    const Box& Bounds() const;

    /// One for all that name it: "Quad", "Cube" or "Sphere"; else null.
    static Mesh* Named(std::string_view shape);
    static Mesh* Quad();
    static Mesh* Cube();
    static Mesh* Sphere(int rings = 12);
    std::shared_ptr<MeshData> data;

private:
    mutable Box bounds;
    mutable bool boundsKnown = false;
};
/// See `Named`; others are looked for in the open bundles.
bool ReadField(std::string_view text, Ref<Mesh>& into);

}  // namespace engine
