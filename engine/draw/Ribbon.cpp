#include "engine/draw/Ribbon.h"

#include "engine/base/Steps.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Shaders.h"
#include "engine/draw/WorldPieces.h"
#include "engine/scene/SceneObject.h"

namespace engine {

Ribbon::Ribbon() : mesh(New<Mesh>()) { mesh->SetName("Ribbon"); }
Ribbon::~Ribbon() { Destroy(mesh); }

void Ribbon::OnEnabled() {
    WorldGraphic::OnEnabled();
    last = Owner()->Position();
    Clear();
}

void Ribbon::Clear() {
    points.clear();
    if (!mesh->vertices.empty()) Build();
}

void Ribbon::OnLateUpdate() {
    const Vec3 now = Owner()->Position();
    if (points.empty() && now == last) return;  // it rests
    for (Point& point : points) point.age += Clock::I().delta;
    std::erase_if(points, [this](const Point& point) { return point.age >= seconds; });
    // The last point travels with the object, and stays behind when it is far enough from the one before.
    if (draws && !(now == last)) {
        if (points.empty()) points.push_back({last, 0});
        if (points.size() < 2 || Distance(points[points.size() - 2].at, now) >= step) points.push_back({now, 0});
        points.back() = {now, 0};
    }
    last = now;
    Build();
}

void Ribbon::Build() {
    mesh->vertices.clear(), mesh->normals.clear(), mesh->uv.clear(), mesh->colors.clear(), mesh->parts[0].clear();
    const Camera* eye = flat ? nullptr : Camera::Main();
    for (size_t i = 0; points.size() > 1 && i < points.size(); ++i) {
        const Vec3 ahead = points[std::min(i + 1, points.size() - 1)].at - points[i > 0 ? i - 1 : 0].at;
        const Vec3 up = eye ? (eye->Owner()->Position() - points[i].at).Normalized() : Vec3::Up();
        const float part = Clamp01(points[i].age / std::max(seconds, 0.01f));
        const Vec3 side = Cross(up, ahead).Normalized() * (Between(widths, part, 0.f) / 2);
        const Color tint = Between(colors, part, Color(1, 1, 1, 1 - part));
        for (const float way : {-1.f, 1.f}) {
            mesh->vertices.push_back(points[i].at + side * way);
            mesh->normals.push_back(up);
            mesh->uv.push_back({part, (way + 1) / 2});
            mesh->colors.push_back(tint);
        }
        if (i == 0) continue;
        const int right = int(i) * 2 + 1;
        for (const int corner : {right - 3, right - 1, right - 2, right - 2, right - 1, right})
            mesh->parts[0].push_back(corner);
    }
    mesh->Changed();
}

void Ribbon::Collect(WorldPieces& pieces) {
    static const ShaderLook* unlit = Shaders::Find("Unlit");
    if (mesh->parts[0].empty()) return;
    WorldPiece& piece = pieces.Add(*Owner(), *mesh, 0, material.Get());
    if (!material) piece.look = unlit;
    piece.queue = std::max(piece.queue, 2600);  // over the ground and its shades, under smoke and glass
    if (texture) piece.texture = texture->Data().get();
    piece.place.Set(Matrix());  // it lies in the world, not with the object
    piece.Take(*this);
    piece.castsShadow = false;
}

}  // namespace engine
