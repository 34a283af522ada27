#include "engine/draw/WorldSprite.h"

#include "engine/draw/Mesh.h"
#include "engine/draw/Shaders.h"
#include "engine/draw/WorldPieces.h"
#include "engine/scene/SceneObject.h"

namespace engine {

void WorldSprite::Collect(WorldPieces& pieces) {
    static const ShaderLook* unlit = Shaders::Find("Unlit");
    const Sprite* now = sprite.Get();
    if (!now || !now->texture || now->area.height <= 0) return;
    WorldPiece& piece = pieces.Add(*Owner(), *Mesh::Named("Quad"), 0, material.Get());
    if (!material) piece.look = unlit;
    piece.queue = std::max(piece.queue, 3000);
    piece.Show(*now);
    piece.place.Set(Owner()->ToWorld() *
                    Matrix::Place({}, {}, {height * now->area.width / now->area.height, height, 1}));
    piece.Take(*this);
    piece.castsShadow = false;
    piece.turnsToEye = turnsToEye;
    piece.overAll = overAll;
}

}  // namespace engine
