#include "engine/assets/MeshFormat.h"

#include "engine/assets/Bytes.h"

namespace engine {

namespace {

template <class T>
void AppendList(std::string& bytes, const std::vector<T>& list) {
    Append(bytes, uint32_t(list.size()));
    bytes.append(reinterpret_cast<const char*>(list.data()), list.size() * sizeof(T));
}

template <class T>
void TakeList(ByteReader& reader, std::vector<T>& list) {
    const auto count = reader.Take<uint32_t>();
    const std::string_view bytes = reader.Take(size_t(count) * sizeof(T));
    list.resize(count);
    if (count > 0) std::memcpy(static_cast<void*>(list.data()), bytes.data(), bytes.size());
}

// Half the size of floats, and finer than the eye can tell.
using ShortNormal = std::array<int16_t, 3>;
constexpr float shortLength = 32767;

/// Meshes of the usual size name their corners in two bytes.
constexpr size_t mostShort = 65536;

}  // namespace

std::string StoreMesh(const StoredMesh& mesh) {
    std::string bytes;
    AppendList(bytes, mesh.vertices);
    std::vector<ShortNormal> normals;
    for (const Vec3 normal : mesh.normals) {
        const auto rounded = [](float part) { return int16_t(std::lround(std::clamp(part, -1.f, 1.f) * shortLength)); };
        normals.push_back({rounded(normal.x), rounded(normal.y), rounded(normal.z)});
    }
    AppendList(bytes, normals);
    AppendList(bytes, mesh.uv);
    AppendList(bytes, mesh.colours);
    AppendList(bytes, mesh.finishes);
    Append(bytes, uint32_t(mesh.parts.size()));
    for (const std::vector<int>& part : mesh.parts)
        if (mesh.vertices.size() <= mostShort)
            AppendList(bytes, std::vector<uint16_t>(part.begin(), part.end()));
        else
            AppendList(bytes, part);
    Append(bytes, uint8_t(mesh.closed));
    return bytes;
}

StoredMesh ReadStoredMesh(ByteReader& reader) {
    StoredMesh mesh;
    TakeList(reader, mesh.vertices);
    std::vector<ShortNormal> normals;
    TakeList(reader, normals);
    for (const ShortNormal& normal : normals)
        mesh.normals.push_back(Vec3(normal[0], normal[1], normal[2]) / shortLength);
    TakeList(reader, mesh.uv);
    TakeList(reader, mesh.colours);
    TakeList(reader, mesh.finishes);
    const size_t count = mesh.vertices.size();
    for (const size_t size : {mesh.normals.size(), mesh.uv.size(), mesh.colours.size(), mesh.finishes.size()})
        if (size != 0 && size != count) throw std::runtime_error("has corners that lack something");
    for (auto parts = reader.Take<uint32_t>(); parts > 0; --parts) {
        std::vector<int>& part = mesh.parts.emplace_back();
        if (count <= mostShort) {
            std::vector<uint16_t> corners;
            TakeList(reader, corners);
            part.assign(corners.begin(), corners.end());
        } else
            TakeList(reader, part);
        for (const int corner : part)
            if (corner < 0 || size_t(corner) >= count) throw std::runtime_error("has a triangle without a corner");
    }
    mesh.closed = reader.Take<uint8_t>() != 0;
    return mesh;
}

}  // namespace engine
