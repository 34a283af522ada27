#include "engine/draw/StillThings.h"

#include "engine/draw/MeshRenderer.h"
#include "engine/scene/SceneObject.h"

namespace engine {

namespace {

bool Joins(const MeshRenderer& each) {
    return each.Enabled() && each.mesh && each.materials.empty() && !each.MaterialOf(0) && !each.texture &&
           each.color.a == 1 && each.grey == 0 && each.boxed == 0;
}

/// The renderer's colour goes into the corners; nobody dyes them any more.
void Append(Mesh& to, const MeshRenderer& from, const Matrix& place) {
    const Mesh& mesh = *from.mesh;
    const int first = int(to.vertices.size());
    const Vec3 columns[] = {place.Direction({1, 0, 0}), place.Direction({0, 1, 0}), place.Direction({0, 0, 1})};
    const Vec3 across[] = {Cross(columns[1], columns[2]), Cross(columns[2], columns[0]), Cross(columns[0], columns[1])};
    const float side = Dot(columns[0], across[0]) < 0 ? -1.f : 1.f;
    for (size_t i = 0; i < mesh.vertices.size(); ++i) {
        to.vertices.push_back(place.Point(mesh.vertices[i]));
        const Vec3 normal = i < mesh.normals.size() ? mesh.normals[i] : Vec3(0, 0, -1);
        to.normals.push_back((across[0] * normal.x + across[1] * normal.y + across[2] * normal.z).Normalized() * side);
        Finish finish = i < mesh.finishes.size() ? mesh.finishes[i] : Finish();
        const Color paint = i < mesh.colors.size() ? mesh.colors[i] : Color::White();
        to.colors.push_back(paint * Lerp(Color::White(), from.color, float(finish.dye) / 255));
        finish.dye = 0;
        to.finishes.push_back(finish);
    }
    std::vector<int>& corners = to.parts[0];
    for (const auto& part : mesh.parts)
        for (size_t i = 0; i + 2 < part.size(); i += 3) {
            corners.insert(corners.end(), {first + part[i], first + part[i + 1], first + part[i + 2]});
            if (side < 0) std::swap(corners.back(), corners[corners.size() - 2]);  // still clockwise from outside
        }
}

}  // namespace

StillThings::~StillThings() {
    for (const Ref<Mesh>& mesh : merged) Destroy(mesh);
}

void StillThings::TakeApart() {
    for (const Ref<MeshRenderer>& each : std::exchange(shown, {})) DestroyNow(each);
    for (const Ref<Mesh>& mesh : std::exchange(merged, {})) DestroyNow(mesh);
    for (const Ref<MeshRenderer>& part : std::exchange(parts, {}))
        if (part) part->SetEnabled(true);
}

void StillThings::OnCreated() { Merge(); }

void StillThings::Merge() {
    TakeApart();
    const Matrix fromWorld = Owner()->ToWorld().Inverse();
    std::map<std::array<bool, 3>, Mesh*> alike;  // by what they do with shadows, and by their sides
    for (MeshRenderer* each : Owner()->GetAllBelow<MeshRenderer>()) {
        if (each->Owner() == Owner() || !Joins(*each)) continue;
        Mesh*& mesh = alike[{each->castsShadow, each->receivesShadow, each->mesh->closed}];
        if (!mesh) mesh = New<Mesh>();
        Append(*mesh, *each, fromWorld * each->Owner()->ToWorld());
        each->SetEnabled(false);
        parts.emplace_back(each);
    }
    for (const auto& [kind, mesh] : alike) {
        mesh->SetName(Owner()->Name());
        mesh->Changed();
        merged.push_back(mesh);
        auto* all = Owner()->Add<MeshRenderer>();
        shown.emplace_back(all);
        all->mesh = mesh;
        all->castsShadow = kind[0], all->receivesShadow = kind[1], mesh->closed = kind[2];
    }
}

}  // namespace engine
