#include "engine/draw/ContactShade.h"

#include "engine/draw/MeshRenderer.h"
#include "engine/draw/Shaders.h"
#include "engine/draw/WorldPieces.h"
#include "engine/scene/SceneObject.h"

namespace engine {

void ContactShade::Collect(WorldPieces& pieces) {
    static const ShaderLook* look = Shaders::Find("Contact");
    const SceneObject& owner = *Owner();
    Vec3 middle;
    Vec2 half = size / 2;
    if (size == Vec2())
        if (const MeshRenderer* shown = owner.Get<MeshRenderer>(); shown && shown->mesh) {
            const Mesh::Box& box = shown->mesh->Bounds();
            middle = {box.middle.x, 0, box.middle.z};
            half = {std::max(box.half.x - blur / 2, 0.01f), std::max(box.half.z - blur / 2, 0.01f)};
        }
    if (half.x <= 0 || half.y <= 0) return;
    const float fade = std::max(blur, 0.01f);
    const Vec2 out(half.x + fade, half.y + fade);
    WorldPiece& piece = pieces.Add(owner, *Mesh::Named("Quad"), 0, nullptr);
    // The square lies down and grows to what it covers.
    piece.place.Set(owner.ToWorld() *
                    Matrix::Place(middle + Vec3(0, height, 0), Quat::Euler(90, 0, 0), {out.x * 2, out.y * 2, 1}));
    piece.Take(*this);
    piece.place.numbers = {out.x / fade, out.y / fade, 0, 0};
    piece.look = look;
    piece.queue = look->queue;
}

}  // namespace engine
