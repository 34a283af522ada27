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
    Vec2 uv;
    Vec2 uv1;  // place within the graphic's rectangle, 0 to 1, unless a modifier sets it
    Vec2 uv2;
    /// For letters, whose pictures hold distances: the layer, how far out the edge lies (0 to 255), how soft it is.
    struct Glyph {
        uint8_t used = 0, page = 0, edge = 0, blur = 0;
    } glyph;
};
/// Triangles, three vertices each; a character or a plain image makes two: lower left, upper left, upper right, upper
/// right, lower right, lower left.
using CanvasMesh = std::vector<CanvasVertex>;

struct CanvasPoint;
struct CanvasTree;

/// Changes the triangles of the image or text beside it, in the order of the components.
class MeshModifier : public Component {
public:
    virtual void Modify(CanvasMesh& mesh) = 0;
    /// Whether what it has made looks the same at any time, although its material reads the time: calm water.
    virtual bool LiesStill() const { return false; }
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
    /// Multiplies what is seen, beside the graphic's own colour; buttons show their state with it.
    void SetTint(Color tint);
    void SetMaterial(Material* material);
    /// This graphic's own copy, which goes with it.
    Material* OwnMaterial();
    /// To be rebuilt before the next drawing.
    void Refresh();

    /// Whether a point in local units hits; the rectangle contains it.
    virtual bool HitAt(Vec2 /*local*/) const { return true; }
    /// Fills the triangles, within `Owner()->Area()`.
    virtual void Build(CanvasMesh& mesh) = 0;
    virtual std::shared_ptr<TextureData> Picture() const { return nullptr; }
    /// What it would like to measure, for layouts; negative where it has no wish.
    virtual Vec2 Preferred() const { return {-1, -1}; }
    /// Changes the place in the drawing order given by the canvas; for particles.
    virtual void Sort(int& /*layer*/, int& /*order*/) const {}

    /// Drawn where the masks above it hide everything else: a dark cover with a hole.
    virtual bool OutsideMasks() const { return false; }

    /// With a material that reads the time: whether it makes a difference now. What lies still isn't drawn again.
    virtual bool Moves() const { return !liesStill; }

    Graphic();
    ~Graphic() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFieldsSet() override;
    void OnResized() override;

    /// Counts up with each `Refresh`, for layouts that depend on it.
    uint32_t Revision() const { return revision; }

private:
    friend struct CanvasTree;
    void Rebuild();
    std::vector<CanvasPoint> points;       // as built last, in local units
    std::shared_ptr<TextureData> picture;  // this and the look are kept alive while they are seen
    std::shared_ptr<MaterialState> look;
    Ref<Material> own;
    Color tint;
    uint32_t revision = 0;
    uint32_t place = ~0u;  // in the lists of its canvas
    bool stale = true, hasGlyphs = false;
    bool liesStill = false;
    bool clear = false;  // all of it has alpha 0, so it is hit but not drawn, whatever its material
};

}  // namespace engine
