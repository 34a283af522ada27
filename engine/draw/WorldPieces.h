#pragma once
#include <memory>
#include <vector>

#include "engine/base/Maths.h"

namespace engine {

class Material;
class Mesh;
class SceneObject;
class Sprite;
class WorldGraphic;
struct MaterialState;
struct MeshData;
struct ShaderLook;
struct TextureData;

/// One placement of a mesh, as the graphics card reads it.
struct WorldPlace {
    Vec4 rows[3];             // to the world
    Vec4 window{1, 1, 0, 0};  // of the texture
    Vec4 numbers;             // the renderer's own, for its look
    uint8_t color[4]{255, 255, 255, 255};
    uint8_t grey = 0, flash = 0, boxed = 0, shaded = 255;
    void Set(const Matrix& toWorld);
    void Set(Color color);
    bool Mirrored() const;
    /// From where to where a box of the mesh reaches along an axis of the world.
    Vec2 Span(Vec3 axis, Vec3 middle, Vec3 half) const;
    static uint8_t Byte(float part) { return uint8_t(Clamp01(part) * 255 + 0.5f); }
};

/// A part of a mesh at one place. Valid for the frame in which it was collected.
struct WorldPiece {
    /// From this queue on things are clear: sorted, and without writing their depth. Those of just this queue lie on
    /// others like paint, so that their distance doesn't matter.
    static constexpr int clear = 2500;

    const Mesh* mesh = nullptr;
    const ShaderLook* look = nullptr;
    const MaterialState* material = nullptr;  // null: the look's own values
    TextureData* texture = nullptr;
    uint32_t part = 0;
    int layer = 0, queue = 2000, sortingOrder = 0;
    bool castsShadow = true;
    bool turnsToEye = false;  // keeps its place and size, and faces each camera
    bool overAll = false;     // whatever stands before it
    WorldPlace place;

    void Show(const Sprite& sprite);  // in place of a texture
    /// What every graphic may have of its own; see `WorldGraphic`.
    void Take(const WorldGraphic& from);
};

/// What is seen in the world in this frame; see `WorldGraphic::Collect`.
class WorldPieces {
public:
    /// Standing like that object, with queue, look and values of the material; null is the look "Lit".
    WorldPiece& Add(const SceneObject& owner, const Mesh& mesh, uint32_t part, const Material* material);
    std::vector<WorldPiece> all;
};

}  // namespace engine
