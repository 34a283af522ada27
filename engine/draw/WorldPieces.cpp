#include "engine/draw/WorldPieces.h"

#include "engine/draw/Gpu.h"
#include "engine/draw/Material.h"
#include "engine/draw/MaterialState.h"
#include "engine/draw/Shaders.h"
#include "engine/draw/WorldGraphic.h"
#include "engine/scene/SceneObject.h"

namespace engine {

void WorldPlace::Set(const Matrix& toWorld) {
    const auto& m = toWorld.m;
    for (int row = 0; row < 3; ++row) rows[row] = {m[0][row], m[1][row], m[2][row], m[3][row]};
}

void WorldPlace::Set(Color from) {
    color[0] = Byte(from.r), color[1] = Byte(from.g), color[2] = Byte(from.b), color[3] = Byte(from.a);
}

bool WorldPlace::Mirrored() const {
    const auto axis = [](const Vec4& row) { return Vec3(row.x, row.y, row.z); };
    return Dot(axis(rows[0]), Cross(axis(rows[1]), axis(rows[2]))) < 0;
}

Vec2 WorldPlace::Span(Vec3 axis, Vec3 middle, Vec3 half) const {
    const auto along = [&](float Vec4::*part) {
        return axis.x * rows[0].*part + axis.y * rows[1].*part + axis.z * rows[2].*part;
    };
    const float x = along(&Vec4::x), y = along(&Vec4::y), z = along(&Vec4::z);
    const float center = x * middle.x + y * middle.y + z * middle.z + along(&Vec4::w);
    const float reach = std::abs(x) * half.x + std::abs(y) * half.y + std::abs(z) * half.z;
    return {center - reach, center + reach};
}

void WorldPiece::Show(const Sprite& sprite) {
    texture = sprite.texture.get();
    const float width = float(texture->width), height = float(texture->height);
    place.window = {sprite.area.width / width, sprite.area.height / height, sprite.area.x / width,
                    sprite.area.y / height};
}

void WorldPiece::Take(const WorldGraphic& from) {
    place.Set(from.color);
    place.grey = WorldPlace::Byte(from.grey), place.flash = WorldPlace::Byte(from.flash);
    sortingOrder = from.sortingOrder;
}

WorldPiece& WorldPieces::Add(const SceneObject& owner, const Mesh& mesh, uint32_t part, const Material* material) {
    static const ShaderLook *lit = Shaders::Find("Lit"), *unlit = Shaders::Find("Unlit");
    WorldPiece& piece = all.emplace_back();
    piece.mesh = &mesh;
    piece.part = part;
    piece.look = lit;
    piece.layer = owner.Layer();
    piece.place.Set(owner.ToWorld());
    if (!material) return piece;
    piece.queue = material->queue;
    piece.material = material->State().get();
    piece.look = piece.material->look->use == ShaderLook::For::Mesh ? piece.material->look : unlit;
    if (const auto picture = piece.material->values.find("_MainTex"); picture != piece.material->values.end())
        if (const auto* data = std::get_if<std::shared_ptr<TextureData>>(&picture->second)) piece.texture = data->get();
    return piece;
}

}  // namespace engine
