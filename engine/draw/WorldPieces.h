#pragma once
#include <memory>
#include <vector>

#include "engine/base/Maths.h"

namespace engine {

class Material;
class Mesh;
class SceneObject;
struct MaterialState;
struct MeshData;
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
};

/// A part of a mesh at one place. Valid for the frame in which it was collected.
struct WorldPiece {
    const Mesh* mesh = nullptr;
    uint32_t part = 0;
    int layer = 0, queue = 2000, sortingOrder = 0;
    const MaterialState* material = nullptr;  // null: the look "Lit"
    const TextureData* texture = nullptr;     // in place of the material's
    bool castsShadow = true;
    bool turnsToEye = false;  // keeps its place and size, and faces each camera
    bool overAll = false;     // whatever stands before it
    WorldPlace place;
};

/// What is seen in the world in this frame; see `WorldGraphic::Collect`.
class WorldPieces {
public:
    /// With queue, look and values of the material; null is the look "Lit".
    WorldPiece& Add(const SceneObject& owner, const Mesh& mesh, uint32_t part, const Material* material);
    std::vector<WorldPiece> all;
};

}  // namespace engine
