#include "engine/draw/MeshRenderer.h"

#include "engine/draw/WorldPieces.h"
#include "engine/scene/SceneObject.h"

namespace engine {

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

void MeshRenderer::OnEnabled() {
    WorldGraphic::OnEnabled();
    Renderers().push_back(this);
}

void MeshRenderer::OnDisabled() {
    WorldGraphic::OnDisabled();
    std::erase(Renderers(), this);
}

void MeshRenderer::Complain(const std::string& what) {
    if (!std::exchange(complained, true)) Log::Error(Owner()->Path() + ": " + what);
}

void MeshRenderer::Collect(WorldPieces& pieces) {
    const Mesh* shown = mesh.Get();
    if (!shown) return;
    const Vec3 size = Owner()->ToWorld().Point({1, 1, 1});
    if (!std::isfinite(size.x + size.y + size.z)) return Complain("its place or size is no number; it isn't shown");
    for (uint32_t part = 0; part < shown->parts.size(); ++part) {
        if (shown->parts[part].empty()) continue;
        const Material* material = MaterialOf(part);
        if (!material && !materials.empty())
            Complain("the material of its mesh \"" + shown->Name() + "\" is missing; it is shown without");
        WorldPiece& piece = pieces.Add(*Owner(), *shown, part, material);
        piece.Take(*this);
        piece.castsShadow = castsShadow;
        if (texture) piece.texture = texture->Data().get();
        WorldPlace& place = piece.place;
        place.window = window;
        place.numbers = numbers;
        place.boxed = WorldPlace::Byte(boxed), place.shaded = receivesShadow ? 255 : 0;
    }
}

Material* MeshRenderer::MaterialOf(size_t part) const {
    if (part < own.size() && own[part]) return own[part].Get();
    return materials.empty() ? nullptr : materials[std::min(part, materials.size() - 1)].Get();
}

Material* MeshRenderer::OwnMaterial(size_t place) {
    if (own.size() <= place) own.resize(place + 1);
    if (!own[place]) {
        const Material* shared = MaterialOf(place);
        own[place] = shared ? shared->Copy() : New<Material>("Lit");
    }
    return own[place].Get();
}

}  // namespace engine
