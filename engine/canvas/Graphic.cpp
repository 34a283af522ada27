/*
 * Turns an image or text into coloured points for the canvas tree. Setters and component events
 * only call Refresh, which marks the graphic stale; Rebuild later runs Build, then the enabled
 * modifiers, and converts the mesh to points. The canvas node holds the enabled graphics and
 * counts the enabled modifiers beside them.
 */
#include "engine/canvas/Graphic.h"

#include "engine/canvas/CanvasNode.h"
#include "engine/canvas/CanvasTree.h"
#include "engine/scene/SceneObject.h"

namespace engine {

Graphic::Graphic() = default;
Graphic::~Graphic() { Destroy(own); }

void Graphic::SetColor(Color to) {
    if (color == to) return;
    color = to;
    Refresh();
}

void Graphic::SetTint(Color to) {
    if (tint == to) return;
    tint = to;
    Refresh();
}

void Graphic::SetMaterial(Material* to) {
    // Passing the graphic's own copy again keeps it; anything else destroys it.
    if (own != to) Destroy(std::exchange(own, nullptr));
    material = to;
    // Rebuild sets the look only when there is a material, so the old one would outlast a change
    // to null.
    look = nullptr;
    Refresh();
}

Material* Graphic::OwnMaterial() {
    if (own && material == own) return own.Get();
    Material* copy = material ? material->Copy() : New<Material>();
    SetMaterial(copy);
    // Set after SetMaterial, which first destroys an earlier copy still held here.
    own = copy;
    return copy;
}

void Graphic::Refresh() {
    stale = true;
    ++revision;
    CanvasTree::somethingStale = true;
}

void Graphic::Rebuild() {
    // Shared by all graphics, so Build and Modify must not lead into another Rebuild.
    static CanvasMesh& mesh = *new CanvasMesh;  // kept for its memory
    mesh.clear();
    // Cleared before Build, so a Refresh during it leaves the graphic stale for another round.
    stale = liesStill = false;
    Guarded("mesh of " + Owner()->Name(), [&] {
        Build(mesh);
        if (Owner()->canvasNode && Owner()->canvasNode->modifiers > 0)
            for (MeshModifier* modifier : Owner()->GetAll<MeshModifier>())
                if (modifier->Enabled()) {
                    modifier->Modify(mesh);
                    liesStill = liesStill || modifier->LiesStill();
                }
    });
    picture = Picture();
    if (material) look = material->State();
    points.resize(mesh.size());
    hasGlyphs = std::any_of(mesh.begin(), mesh.end(), [](const CanvasVertex& vertex) { return vertex.glyph.used; });
    // An empty mesh stays clear.
    clear = true;
    for (size_t i = 0; i < mesh.size(); ++i) {
        const CanvasVertex& from = mesh[i];
        CanvasPoint& to = points[i];
        to.x = from.position.x, to.y = from.position.y;
        const float channels[4] = {from.color.r * tint.r, from.color.g * tint.g, from.color.b * tint.b,
                                   from.color.a * tint.a};
        // Rounds to the nearest step: a colour of 0.5 with a tint of 0.5 gives 63.75, stored as
        // 64.
        for (size_t c = 0; c < 4; ++c) to.color[c] = static_cast<uint8_t>(Clamp01(channels[c]) * 255 + 0.5f);
        clear = clear && to.color[3] == 0;
        to.uv = from.uv, to.uv1 = from.uv1, to.uv2 = from.uv2;
        to.picture = from.glyph.used ? CanvasPoint::Glyph : picture ? 0 : CanvasPoint::None;
        to.page = from.glyph.page, to.edge = from.glyph.edge, to.blur = from.glyph.blur;
    }
}

void Graphic::OnEnabled() {
    CanvasNode::Of(*Owner()).graphics.push_back(this);
    ++CanvasNode::changes;
    Refresh();
}

void Graphic::OnDisabled() {
    CanvasNode& node = CanvasNode::Of(*Owner());
    std::erase(node.graphics, this);
    node.FreeWhenEmpty(*Owner());
}

void Graphic::OnFieldsSet() {
    look = nullptr;
    Refresh();
}
void Graphic::OnResized() { Refresh(); }

void MeshModifier::Refresh() {
    for (Graphic* graphic : Owner()->GetAll<Graphic>()) graphic->Refresh();
}

void MeshModifier::OnEnabled() {
    ++CanvasNode::Of(*Owner()).modifiers;
    Refresh();
}

void MeshModifier::OnDisabled() {
    CanvasNode& node = CanvasNode::Of(*Owner());
    // Counted down before the node is asked whether it is empty; the node isn't used after that.
    --node.modifiers;
    node.FreeWhenEmpty(*Owner());
    Refresh();
}

}  // namespace engine
