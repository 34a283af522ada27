#include "engine/draw/MeshData.h"

#include <GLES3/gl3.h>

#include "engine/draw/Gpu.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/Shown.h"
#include "engine/draw/WorldPieces.h"

namespace engine {

namespace {

struct MeshPoint {
    Vec3 position;
    uint32_t normal = 0;  // three numbers of 10 bits
    Vec2 uv, uv1;
    uint8_t color[4];
    Finish finish;
};

uint32_t Packed(Vec3 normal) {
    const auto bits = [](float x) { return uint32_t(int(std::lround(std::clamp(x, -1.f, 1.f) * 511))) & 1023; };
    return bits(normal.x) | bits(normal.y) << 10 | bits(normal.z) << 20;
}

/// What is wrong with a mesh; empty for a sound one.
std::string Fault(const Mesh& mesh) {
    const size_t count = mesh.vertices.size();
    const auto finite = [](const Vec3& v) { return std::isfinite(v.x) && std::isfinite(v.y) && std::isfinite(v.z); };
    for (size_t i = 0; i < count; ++i)
        if (!finite(mesh.vertices[i])) return Format("corner {0} lies nowhere", i);
    for (size_t part = 0; part < mesh.parts.size(); ++part) {
        if (mesh.parts[part].size() % 3 != 0) return Format("part {0} ends within a triangle", part);
        for (const int corner : mesh.parts[part])
            if (corner < 0 || size_t(corner) >= count)
                return Format("part {0} has a triangle with corner {1} of {2}", part, corner, count);
    }
    return "";
}

void ReadFrom(GLuint place, int size, GLenum type, size_t stride, size_t offset, GLuint each = 0) {
    glEnableVertexAttribArray(place);
    glVertexAttribPointer(place, size, type, type != GL_FLOAT, GLsizei(stride), reinterpret_cast<const void*>(offset));
    glVertexAttribDivisor(place, each);
}

template <class Index>
void SendCorners(const Mesh& mesh, Shown::Sum& sum) {
    std::vector<Index> corners;
    for (const auto& part : mesh.parts) {
        corners.insert(corners.end(), part.begin(), part.end());
        sum.Add(part.size());
    }
    sum.AddBytes(corners.data(), corners.size() * sizeof(Index));
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(corners.size() * sizeof(Index)), corners.data(), GL_STATIC_DRAW);
}

}  // namespace

MeshData::~MeshData() {
    if (!arrays || context != Gpu::Context()) return;
    glDeleteBuffers(1, &points);
    glDeleteBuffers(1, &corners);
    glDeleteVertexArrays(1, &arrays);
}

bool MeshData::Ready(const Mesh& mesh) {
    if (!stale && context == Gpu::Context()) return good;
    const bool again = !std::exchange(stale, false);  // only for another context
    const std::string fault = Fault(mesh);
    if (!fault.empty() && !again) Log::Error("mesh \"" + mesh.Name() + "\": " + fault + "; it isn't shown");
    good = fault.empty();
    if (good) Upload(mesh);
    return good;
}

void MeshData::Upload(const Mesh& mesh) {
    if (context != Gpu::Context()) {
        context = Gpu::Context();
        placesFrom = 0;
        glGenBuffers(1, &points);
        glGenBuffers(1, &corners);
        glGenVertexArrays(1, &arrays);
    }
    std::vector<MeshPoint> sent(mesh.vertices.size());
    for (size_t i = 0; i < sent.size(); ++i) {
        const Color color = i < mesh.colors.size() ? mesh.colors[i] : Color::White();
        sent[i] = {mesh.vertices[i],
                   Packed(i < mesh.normals.size() ? mesh.normals[i] : Vec3(0, 0, -1)),
                   i < mesh.uv.size() ? mesh.uv[i] : Vec2(),
                   i < mesh.uv2.size() ? mesh.uv2[i] : Vec2(),
                   {},
                   i < mesh.finishes.size() ? mesh.finishes[i] : Finish()};
        const float channels[] = {color.r, color.g, color.b, color.a};
        for (size_t c = 0; c < 4; ++c) sent[i].color[c] = uint8_t(Clamp01(channels[c]) * 255 + 0.5f);
    }
    glossy =
        std::any_of(mesh.finishes.begin(), mesh.finishes.end(), [](const Finish& finish) { return finish.gloss > 0; });
    parts.clear();
    size_t first = 0;
    for (const auto& part : mesh.parts) {
        parts.push_back({first, part.size()});
        first += part.size();
    }
    glBindVertexArray(arrays);
    glBindBuffer(GL_ARRAY_BUFFER, points);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(sent.size() * sizeof(MeshPoint)), sent.data(), GL_STATIC_DRAW);
    ReadFrom(0, 3, GL_FLOAT, sizeof(MeshPoint), offsetof(MeshPoint, position));
    ReadFrom(1, 4, GL_INT_2_10_10_10_REV, sizeof(MeshPoint), offsetof(MeshPoint, normal));
    ReadFrom(2, 4, GL_FLOAT, sizeof(MeshPoint), offsetof(MeshPoint, uv));
    ReadFrom(3, 4, GL_UNSIGNED_BYTE, sizeof(MeshPoint), offsetof(MeshPoint, color));
    ReadFrom(4, 4, GL_UNSIGNED_BYTE, sizeof(MeshPoint), offsetof(MeshPoint, finish));
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, corners);
    wide = sent.size() > 65535;
    Shown::Sum sum;
    sum.AddBytes(sent.data(), sent.size() * sizeof(MeshPoint));
    wide ? SendCorners<uint32_t>(mesh, sum) : SendCorners<uint16_t>(mesh, sum);
    content = sum.Value();
}

void MeshData::Draw(uint32_t part, unsigned places, size_t first, size_t count) {
    glBindVertexArray(arrays);
    if (placesFrom != places || firstPlace != first) {
        placesFrom = places, firstPlace = first;
        const size_t size = sizeof(WorldPlace), at = first * size;
        glBindBuffer(GL_ARRAY_BUFFER, places);
        for (GLuint row = 0; row < 3; ++row)
            ReadFrom(5 + row, 4, GL_FLOAT, size, at + offsetof(WorldPlace, rows) + row * sizeof(Vec4), 1);
        ReadFrom(8, 4, GL_FLOAT, size, at + offsetof(WorldPlace, window), 1);
        ReadFrom(9, 4, GL_FLOAT, size, at + offsetof(WorldPlace, numbers), 1);
        ReadFrom(10, 4, GL_UNSIGNED_BYTE, size, at + offsetof(WorldPlace, color), 1);
        ReadFrom(11, 4, GL_UNSIGNED_BYTE, size, at + offsetof(WorldPlace, grey), 1);
    }
    const size_t bytes = wide ? 4 : 2;
    glDrawElementsInstanced(GL_TRIANGLES, GLsizei(parts[part].count), wide ? GL_UNSIGNED_INT : GL_UNSIGNED_SHORT,
                            reinterpret_cast<const void*>(parts[part].first * bytes), GLsizei(count));
}

}  // namespace engine
