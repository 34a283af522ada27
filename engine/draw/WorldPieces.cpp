#include "engine/draw/WorldPieces.h"

#include "engine/draw/Material.h"
#include "engine/scene/SceneObject.h"

namespace engine {

void WorldPlace::Set(const Matrix& toWorld) {
    const auto& m = toWorld.m;
    for (int row = 0; row < 3; ++row) rows[row] = {m[0][row], m[1][row], m[2][row], m[3][row]};
}

void WorldPlace::Set(Color from) {
    const float channels[] = {from.r, from.g, from.b, from.a};
    for (int i = 0; i < 4; ++i) color[i] = uint8_t(Clamp01(channels[i]) * 255 + 0.5f);
}

WorldPiece& WorldPieces::Add(const SceneObject& owner, const Mesh& mesh, uint32_t part, const Material* material) {
    WorldPiece& piece = all.emplace_back();
    piece.mesh = &mesh;
    piece.part = part;
    piece.layer = owner.Layer();
    if (material) {
        piece.queue = material->queue;
        piece.material = material->State().get();
    }
    piece.place.Set(owner.ToWorld());
    return piece;
}

}  // namespace engine
