#pragma once
#include <vector>

#include "engine/base/Maths.h"
#include "engine/draw/Material.h"
#include "engine/draw/Texture.h"
#include "engine/scene/Component.h"

namespace engine {

struct CanvasVertex {
    Vec3 position;  // local
    Color color;
    Vec2 uv, uv1, uv2;
};
/// Triangles, three vertices each; a character or a plain image makes two: lower left, upper left, upper right, upper
/// right, lower right, lower left.
using CanvasMesh = std::vector<CanvasVertex>;

/// Changes the triangles of the image or text beside it, in the order of the components.
class MeshModifier : public Component {
public:
    virtual void Modify(CanvasMesh& mesh) = 0;
    void OnEnabled() override;
    void OnDisabled() override;
    void Refresh();
};

/// What is seen on a canvas: images and texts.
class Graphic : public Component {
public:
    Color color;
    bool touchable = true;  // takes taps, or hands them to what lies above it in the tree
    Ref<Material> material;
    FIELDS(color, touchable, material)

    void SetColor(Color color);
    void SetAlpha(float alpha) { SetColor(color.WithAlpha(alpha)); }
    void SetMaterial(Material* material);
    /// This graphic's own copy.
    Material* OwnMaterial();
    /// To be rebuilt before the next drawing.
    void Refresh();

    /// Whether a point in local units hits; the rectangle contains it.
    virtual bool HitAt(Vec2 /*local*/) const { return true; }
    /// Fills the triangles, within `Owner()->Area()`.
    virtual void Build(CanvasMesh& mesh) = 0;
    virtual std::shared_ptr<TextureData> Picture() const { return nullptr; }

    void OnEnabled() override;
    void OnDisabled() override;
    void OnFieldsSet() override;
    void OnResized() override;
    void OnDestroyed() override;
};

}  // namespace engine
