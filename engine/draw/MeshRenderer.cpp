#include "engine/draw/MeshRenderer.h"

#include "engine/draw/WorldPieces.h"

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

void MeshRenderer::Collect(WorldPieces&) {}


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
