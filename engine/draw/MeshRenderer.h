#pragma once
#include "engine/draw/Material.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/Texture.h"
#include "engine/draw/WorldGraphic.h"

namespace engine {

/// Shows a mesh in the world. Without materials it has the look "Lit".
class MeshRenderer : public WorldGraphic {
public:
    Ref<Mesh> mesh;
    std::vector<Ref<Material>> materials;  // one a part of the mesh; the last serves the rest
    // This renderer's own values, on whatever material it shares:
    Ref<Texture> texture;     // in place of the material's "_MainTex"
    Vec4 window{1, 1, 0, 0};  // of that texture: how often it repeats in x and y, and its shift
    Vec4 numbers;             // for looks that ask for them
    float boxed = 0;          // darkens downward, as if it stood in a box that is this crowded
    bool castsShadow = true, receivesShadow = true;
    FIELDS_OF(WorldGraphic, mesh, materials, texture, window, numbers, boxed, castsShadow, receivesShadow)

    ~MeshRenderer() override;
    /// This renderer's own copy, made at the first call; it goes with the renderer. A renderer with a material of its
    /// own is drawn alone: prefer the values above.
    Material* OwnMaterial(size_t place = 0);
    /// What a part is drawn with: its own copy where there is one.
    Material* MaterialOf(size_t part) const;

    void OnEnabled() override;
    void OnDisabled() override;
    void Collect(WorldPieces& pieces) override;
    static const std::vector<MeshRenderer*>& All();

private:
    std::vector<Ref<Material>> own;
    void Complain(const std::string& what);  // once
    bool complained = false;
};

}  // namespace engine
