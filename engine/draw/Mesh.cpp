#include "engine/draw/Mesh.h"

#include "engine/draw/Material.h"
#include "engine/draw/MeshPainter.h"
#include "engine/draw/Shown.h"

namespace engine {

Mesh::Mesh() : data(std::make_shared<MeshData>()) { Shown::Change(); }
Mesh::~Mesh() = default;

void Mesh::Changed() {
    data->stale = true;
    Shown::Change();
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
    mesh->Changed();
    return mesh;
}

bool ReadField(std::string_view text, Ref<Mesh>& into) {
    struct Shape {
        std::string_view name;
        Mesh* (*make)();
        Ref<Mesh> shared;
    };
    static auto& shapes = *new std::array{Shape{"Quad", &Mesh::Quad, {}}, Shape{"Cube", &Mesh::Cube, {}},
                                          Shape{"Sphere", [] { return Mesh::Sphere(); }, {}}};
    for (Shape& shape : shapes) {
        if (text != shape.name) continue;
        if (!shape.shared) shape.shared = shape.make();
        return into = shape.shared, true;
    }
    return false;
}

namespace {
std::vector<MeshRenderer*>& Renderers() {
    static auto& all = *new std::vector<MeshRenderer*>;
    return all;
}
}  // namespace

MeshRenderer::~MeshRenderer() {
    for (const Ref<Material>& material : own) Destroy(material);
}

const std::vector<MeshRenderer*>& MeshRenderer::All() { return Renderers(); }
void MeshRenderer::OnEnabled() { Renderers().push_back(this); }
void MeshRenderer::OnDisabled() { std::erase(Renderers(), this); }

Material* MeshRenderer::MaterialOf(size_t part) const {
    if (part < own.size() && own[part]) return own[part].Get();
    return materials.empty() ? nullptr : materials[std::min(part, materials.size() - 1)].Get();
}

Material* MeshRenderer::OwnMaterial(size_t place) {
    if (own.size() <= place) own.resize(place + 1);
    if (!own[place]) {
        const Material* shared = MaterialOf(place);
        own[place] = shared ? shared->Copy() : New<Material>("Unlit");
    }
    return own[place].Get();
}

}  // namespace engine
