#include "engine/draw/Mesh.h"

#include "engine/assets/Bundle.h"
#include "engine/draw/MeshData.h"
#include "engine/draw/Shown.h"

namespace engine {

Mesh::Mesh() : data(std::make_shared<MeshData>()) { Shown::Change(); }
Mesh::~Mesh() = default;

void Mesh::Changed() {
    data->stale = true;
    boundsKnown = false;
    Shown::Change();
}

const Mesh::Box& Mesh::Bounds() const {
    if (std::exchange(boundsKnown, true) || vertices.empty()) return bounds;
    Vec3 least = vertices.front(), most = least;
    for (const Vec3& v : vertices) {
        least = {std::min(least.x, v.x), std::min(least.y, v.y), std::min(least.z, v.z)};
        most = {std::max(most.x, v.x), std::max(most.y, v.y), std::max(most.z, v.z)};
    }
    return bounds = {(least + most) / 2, (most - least) / 2};
}

void Mesh::MakeNormals() {
    normals.assign(vertices.size(), {});
    for (const auto& part : parts)
        for (size_t i = 0; i + 2 < part.size(); i += 3) {
            const size_t a = size_t(part[i]), b = size_t(part[i + 1]), c = size_t(part[i + 2]);
            const Vec3 normal = Cross(vertices[b] - vertices[a], vertices[c] - vertices[a]);  // larger faces weigh more
            for (size_t corner : {a, b, c}) normals[corner] += normal;
        }
    for (Vec3& normal : normals) normal = normal.Normalized();
    Changed();
}

namespace {

void AddQuad(Mesh& mesh, Vec3 center, Vec3 right, Vec3 up) {
    const int first = static_cast<int>(mesh.vertices.size());
    for (const Vec2 corner : {Vec2(0, 0), Vec2(0, 1), Vec2(1, 1), Vec2(1, 0)}) {
        mesh.vertices.push_back(center + right * (corner.x - 0.5f) + up * (corner.y - 0.5f));
        mesh.uv.push_back(corner);
    }
    for (const int corner : {0, 1, 2, 2, 3, 0}) mesh.parts[0].push_back(first + corner);
}

}  // namespace

Mesh* Mesh::Quad() {
    auto* mesh = New<Mesh>();
    AddQuad(*mesh, {}, Vec3::Right(), Vec3::Up());
    mesh->MakeNormals();
    return mesh;
}

Mesh* Mesh::Cube() {
    auto* mesh = New<Mesh>();
    for (const Vec3 out :
         {Vec3(0, 0, -1), Vec3(0, 0, 1), Vec3(1, 0, 0), Vec3(-1, 0, 0), Vec3(0, 1, 0), Vec3(0, -1, 0)}) {
        const Vec3 up = out.y == 0 ? Vec3::Up() : Vec3(0, 0, out.y);
        AddQuad(*mesh, out * 0.5f, Cross(up, -out), up);
    }
    mesh->closed = true;
    mesh->MakeNormals();
    return mesh;
}

Mesh* Mesh::Sphere(int rings) {
    auto* mesh = New<Mesh>();
    rings = std::clamp(rings, 3, 128);
    const int around = rings * 2;
    for (int ring = 0; ring <= rings; ++ring)
        for (int i = 0; i <= around; ++i) {
            const float down = Pi * float(ring) / float(rings), turn = 2 * Pi * float(i) / float(around);
            const Vec3 out(std::sin(down) * std::cos(turn), std::cos(down), std::sin(down) * std::sin(turn));
            mesh->vertices.push_back(out * 0.5f);
            mesh->normals.push_back(out);
            mesh->uv.push_back({float(i) / float(around), 1 - float(ring) / float(rings)});
            if (ring == rings || i == around) continue;
            const int a = ring * (around + 1) + i, b = a + around + 1;
            for (const int corner : {a, a + 1, b, b, a + 1, b + 1}) mesh->parts[0].push_back(corner);
        }
    mesh->closed = true;
    mesh->Changed();
    return mesh;
}

Mesh* Mesh::Named(std::string_view name) {
    struct Shape {
        std::string_view name;
        Mesh* (*make)();
        Ref<Mesh> shared;
    };
    static auto& shapes = *new std::array{Shape{"Quad", &Mesh::Quad, {}}, Shape{"Cube", &Mesh::Cube, {}},
                                          Shape{"Sphere", [] { return Mesh::Sphere(); }, {}}};
    for (Shape& shape : shapes) {
        if (name != shape.name) continue;
        if (!shape.shared) {
            shape.shared = shape.make();
            shape.shared->SetName(name);
        }
        return shape.shared.Get();
    }
    return nullptr;
}

bool ReadField(std::string_view text, Ref<Mesh>& into) {
    Mesh* found = Mesh::Named(text);
    if (!found) found = Bundle::FromAnyOpen<Mesh>(text);
    if (found) into = found;
    return found != nullptr;
}

}  // namespace engine
