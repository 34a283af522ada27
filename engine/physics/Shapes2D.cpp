/*
 * Keeps shapes attached to solver bodies and describes their outlines. An enabled shape only joins
 * the queue `fresh`; the next Solver2D::Sync finds its body and calls Outline to make the
 * fixtures. Disabling takes it out of the queue or off its body, whichever applies.
 */
#include "engine/physics/Shapes2D.h"

#include "engine/physics/Solver2D.h"

namespace engine {

Shape2D::Shape2D() = default;
Shape2D::~Shape2D() = default;

void Shape2D::OnEnabled() {
    if (!std::exchange(waits, true)) Solver2D::I().fresh.push_back(this);
}

void Shape2D::OnDisabled() {
    if (std::exchange(waits, false)) std::erase(Solver2D::I().fresh, this);
    // Comes before the check of `solid`: a shape's own Solid2D clears that pointer as it goes, so
    // Remove runs only for a shape on a Body2D.
    own.reset();
    if (solid) solid->Remove(*this);
}

void Shape2D::Changed() {
    // A waiting shape is read only when Sync adds it, so later changes are seen anyway.
    if (waits && Enabled()) return;
    Shape2D::OnDisabled();
    if (Enabled()) Shape2D::OnEnabled();
}

Rect Shape2D::Bounds() const {
    // Without this, a shape enabled just now would have no fixtures to measure.
    Solver2D::I().Sync();
    if (!solid) return {};
    std::optional<b2AABB> all;
    for (const b2Fixture* fixture = solid->solver->GetFixtureList(); fixture; fixture = fixture->GetNext()) {
        if (ShapeOf(*fixture) != this) continue;
        for (int child = 0; child < fixture->GetShape()->GetChildCount(); ++child) {
            b2AABB area;
            fixture->GetShape()->ComputeAABB(&area, solid->solver->GetTransform(), child);
            all ? all->Combine(area) : void(all = area);
        }
    }
    if (!all) return {};
    // The solver gives polygons a thin skin.
    const float skin = dynamic_cast<const CircleShape2D*>(this) ? 0 : b2_polygonRadius;
    const Vec2 from = FromSolver(all->lowerBound) + Vec2(skin, skin),
               to = FromSolver(all->upperBound) - Vec2(skin, skin);
    return {from.x, from.y, to.x - from.x, to.y - from.y};
}

void BoxShape2D::Outline(ShapeParts2D& parts) const {
    const Vec2 half = size / 2;
    const Vec2 corners[] = {
        offset - half, {offset.x + half.x, offset.y - half.y}, offset + half, {offset.x - half.x, offset.y + half.y}};
    parts.Polygon(corners);
}

void CircleShape2D::Outline(ShapeParts2D& parts) const { parts.Circle(offset, radius); }

void PolygonShape2D::Outline(ShapeParts2D& parts) const {
    std::vector<Vec2> moved = points;
    for (Vec2& point : moved) point += offset;
    parts.Polygon(moved);
}

void ChainShape2D::Outline(ShapeParts2D& parts) const {
    std::vector<Vec2> moved = points;
    for (Vec2& point : moved) point += offset;
    parts.Chain(moved, closed);
}

}  // namespace engine
