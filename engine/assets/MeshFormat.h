#pragma once
#include <array>
#include <string>
#include <vector>

#include "engine/base/Maths.h"

namespace engine {

class ByteReader;

/// A mesh as bundles hold it. Lists other than the vertices may be empty.
struct StoredMesh {
    using Bytes = std::array<uint8_t, 4>;
    std::vector<Vec3> vertices, normals;
    std::vector<Vec2> uv;
    std::vector<Bytes> colours, finishes;  // red, green, blue, alpha; the fields of `Finish`
    std::vector<std::vector<int>> parts;   // triangles, one list a material
    bool closed = false;                   // see `Mesh::closed`
};

std::string StoreMesh(const StoredMesh& mesh);
/// Throws when the bytes end too early or a triangle names a corner that isn't there.
StoredMesh ReadStoredMesh(ByteReader& reader);

}  // namespace engine
