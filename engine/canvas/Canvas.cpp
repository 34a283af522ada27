#include "engine/canvas/Canvas.h"

#include "engine/canvas/CanvasTree.h"
#include "engine/canvas/Layouts.h"
#include "engine/device/Device.h"
#include "engine/draw/Camera.h"

namespace engine {

Canvas::Canvas() = default;
Canvas::~Canvas() = default;

void Canvas::OnCreated() {
    CanvasNode::Put(this, &CanvasNode::canvas);
    CanvasTree::Enter(this);
}

void Canvas::OnEnabled() {
    ++CanvasNode::changes;
    Fit();
}

void Canvas::OnDisabled() { ++CanvasNode::changes; }

void Canvas::OnDestroyed() {
    CanvasTree::Leave(this);
    CanvasNode::Take(this, &CanvasNode::canvas);
}

void Canvas::SetSorting(std::string_view layer, int to) {
    sortingLayer = layer;
    SetOrder(to);
}

void Canvas::SetOrder(int to) { order = to; }

void Canvas::SetReference(Vec2 size, float sideMatch) {
    reference = size;
    match = sideMatch;
    Fit();
}

bool Canvas::IsRoot() const { return !Owner()->Parent() || !Owner()->Parent()->GetAbove<Canvas>(true); }

Canvas* Canvas::Root() {
    Canvas* root = this;
    for (SceneObject* above = Owner()->Parent(); above; above = above->Parent())
        if (Canvas* canvas = above->Get<Canvas>()) root = canvas;
    return root;
}

Canvas* Canvas::Of(const SceneObject* object) { return object ? object->GetAbove<Canvas>(true) : nullptr; }

float Canvas::PixelScale() const {
    const Canvas& root = *const_cast<Canvas*>(this)->Root();
    const Vec2 screen = root.camera ? root.camera->PixelSize() : Device::ScreenSize();
    if (root.mode == Mode::World || root.reference.x <= 0 || root.reference.y <= 0 || screen.x <= 0 || screen.y <= 0)
        return 1;
    return std::exp2(Lerp(std::log2(screen.x / root.reference.x), std::log2(screen.y / root.reference.y), root.match));
}

void Canvas::Fit() {
    if (mode != Mode::Screen || !IsRoot()) return;
    const Vec2 size = (camera ? camera->PixelSize() : Device::ScreenSize()) / PixelScale();
    if (size.y <= 0) return;
    SceneObject& object = *Owner();
    Vec3 position;
    Quat rotation;
    float height = 10;
    if (camera) {
        const bool flat = camera->orthographic;
        if (flat) height = 2 * camera->orthographicSize;
        // Where the picture of a perspective camera is ten units high, too.
        const float distance =
            flat ? (camera->nearPlane + camera->farPlane) / 2 : 5 / std::tan(ToRadians(camera->fieldOfView) / 2);
        rotation = camera->Owner()->Rotation();
        position = camera->Owner()->Position() + rotation * Vec3(0, 0, std::min(distance, 100.f));
    }
    // Each setter tells everything below that it has moved, so only real changes go through.
    const Vec2 middle(0.5f, 0.5f);
    if (!(object.AnchorMin() == middle) || !(object.AnchorMax() == middle)) object.SetAnchors(middle);
    if (!(object.Pivot() == middle)) object.SetPivot(middle);
    if (!(object.Size() == size)) object.SetSize(size);
    if (!(object.Position() == position)) object.SetPosition(position);
    if (AngleBetween(object.Rotation(), rotation) > 0.001f) object.SetRotation(rotation);
    const float scale = height / size.y;
    const float above = object.Parent() ? object.Parent()->WorldScale().y : 1;
    const float local = above != 0 ? scale / above : scale;
    if (std::abs(object.LocalScale().x - local) > local * 1e-5f) object.SetLocalScale(local);
}

void Canvas::UpdateAll() {
    static uint64_t placements = ~0ull;
    for (CanvasTree* tree : CanvasTree::All()) tree->root.Fit();
    Arranger::ArrangeAll();
    const bool moved = placements != Placement::Changes();
    CanvasPicture::rebuilt = 0;
    for (CanvasTree* tree : CanvasTree::All()) tree->Update(moved);
    CanvasTree::somethingStale = false;
    placements = Placement::Changes();
}

void PointerReceiver::OnEnabled() { CanvasNode::Put(this, &CanvasNode::receiver); }
void PointerReceiver::OnDisabled() { CanvasNode::Take(this, &CanvasNode::receiver); }

}  // namespace engine
