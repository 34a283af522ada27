/*
 * Computes places, turns and sizes of objects in a tree from values held against the parent. The
 * world matrix is built on demand and cached; Moved discards it for the object and those below.
 * Resized works out the size from anchors and delta and passes the change down. Setters write
 * their fields first and then call one or both, since these read the new values.
 */
#include "engine/scene/Placement.h"

#include "engine/scene/SceneObject.h"

namespace engine {

namespace {

/// A turn seen through the parent's mirrored axes.
Quat Mirrored(Quat turn, Vec3 scale) {
    // A scale of (-1, 1, 1) keeps x and flips y and z, so 30 degrees about z becomes -30. Applying
    // it twice gives the first turn back, which is why SetRotation can undo Rotation with it.
    const float x = std::copysign(1.f, scale.x), y = std::copysign(1.f, scale.y), z = std::copysign(1.f, scale.z);
    return {turn.x * y * z, turn.y * x * z, turn.z * x * y, turn.w};
}

Vec3 Divided(Vec3 a, Vec3 by) {
    return {by.x == 0 ? 0 : a.x / by.x, by.y == 0 ? 0 : a.y / by.y, by.z == 0 ? 0 : a.z / by.z};
}

Matrix Combined(const Matrix& parent, const Matrix& own) {
    Matrix r;
    for (int c = 0; c < 4; ++c)
        for (int row = 0; row < 3; ++row)
            r.m[c][row] =
                parent.m[0][row] * own.m[c][0] + parent.m[1][row] * own.m[c][1] + parent.m[2][row] * own.m[c][2];
    for (int row = 0; row < 3; ++row) r.m[3][row] += parent.m[3][row];
    return r;
}

}  // namespace

// --- in the world ---

const Matrix& Placement::ToWorld() const {
    if (!worldKnown) {
        const Matrix own = Matrix::Place(LocalPosition(), rotation, scale);
        world = parent ? Combined(parent->ToWorld(), own) : own;
        worldKnown = true;
    }
    return world;
}

// Goes up to the root first, then undoes place, turn and scale in that order. At position (10, 0)
// with scale 2 and no turn, (14, 0) becomes (2, 0).
Vec3 Placement::ToLocal(Vec3 point) const {
    const Vec3 beside = parent ? parent->ToLocal(point) : point;
    return Divided(rotation.Inverse() * (beside - LocalPosition()), scale);
}

void Placement::SetPosition(Vec3 position) {
    if (!parent) return SetLocalPosition(position);
    Vec3 local = parent->ToLocal(position);
    // Below a scale of 0 every place looks the same; the one it had is kept for the time when the scale returns.
    const Vec3 seen = parent->WorldScale(), old = LocalPosition();
    if (seen.x == 0) local.x = old.x;
    if (seen.y == 0) local.y = old.y;
    if (seen.z == 0) local.z = old.z;
    SetLocalPosition(local);
}

Quat Placement::Rotation() const {
    Quat turn = rotation;
    for (const Placement* at = parent; at; at = at->parent) turn = at->rotation * Mirrored(turn, at->scale);
    return turn;
}

void Placement::SetRotation(Quat turn) {
    std::vector<const Placement*> above;
    for (const Placement* at = parent; at; at = at->parent) above.push_back(at);
    // `above` starts with the nearest parent, so it is walked backwards: the outermost turn was
    // applied last in Rotation and has to come off first.
    for (size_t i = above.size(); i-- > 0;) turn = Mirrored(above[i]->rotation.Inverse() * turn, above[i]->scale);
    SetLocalRotation(turn);
}

Vec3 Placement::WorldScale() const {
    if (!parent) return scale;
    const Matrix& place = ToWorld();
    // Taking the turn out of the matrix axes leaves signed lengths, so a mirrored axis reads
    // negative. What an axis leans to the side, as under an unevenly scaled parent, is dropped.
    const Quat back = Rotation().Inverse();
    return {(back * place.Direction(Vec3::Right())).x, (back * place.Direction(Vec3::Up())).y,
            (back * place.Direction(Vec3::Forward())).z};
}

// --- against the parent ---

Vec2 Placement::FromAnchor() const {
    if (!parent) return {};
    // With both anchors at (0, 0), in a parent of 200 by 100 with its pivot in the middle, this is
    // (-100, -50).
    return (anchorMin + (anchorMax - anchorMin) * pivot - parent->pivot) * parent->size;
}

Vec3 Placement::LocalPosition() const { return Vec3(FromAnchor() + anchored, depth); }

void Placement::SetLocalPosition(Vec3 position) {
    anchored = Vec2(position) - FromAnchor();
    depth = position.z;
    Moved();
}

void Placement::SetLocalRotation(Quat turn) {
    rotation = turn;
    Moved();
}

void Placement::SetLocalScale(Vec3 to) {
    scale = to;
    Moved();
}

// --- the rectangle ---

void Placement::SetAnchors(Vec2 min, Vec2 max) {
    anchorMin = min, anchorMax = max;
    // Needed even if the size stays the same, since Resized returns early then and the anchors
    // have still shifted the place.
    Moved();
    Resized();
}

void Placement::SetPivot(Vec2 to, bool keepPicture) {
    // Read before the pivot changes, because between spread anchors the local position depends on
    // the pivot.
    const Vec3 old = LocalPosition();
    // For a size of 100 by 40, going from the middle to (0, 0) gives (-50, -20); moving the pivot
    // by that, scaled and turned, leaves the rectangle where it was.
    const Vec2 shift = (to - pivot) * size;
    pivot = to;
    Moved();
    if (keepPicture) SetLocalPosition(old + rotation * (scale * Vec3(shift)));
}

void Placement::SetAnchoredPosition(Vec2 position) {
    anchored = position;
    Moved();
}

void Placement::SetSizeDelta(Vec2 delta) {
    sizeDelta = delta;
    Resized();
}

// The reverse of the sum in Resized: spanning a parent 200 wide, a width of 150 needs a delta of
// -50.
void Placement::SetSize(Vec2 to) { SetSizeDelta(to - (anchorMax - anchorMin) * ParentSize()); }

Vec2 Placement::OffsetMin() const { return anchored - sizeDelta * pivot; }
Vec2 Placement::OffsetMax() const { return anchored + sizeDelta * (Vec2(1, 1) - pivot); }

void Placement::SetOffsets(Vec2 min, Vec2 max) {
    anchored = min + (max - min) * pivot;
    Moved();
    SetSizeDelta(max - min);
}

void Placement::Stretch(float left, float bottom, float right, float top) {
    // The anchors are written directly, as SetOffsets calls Moved and reaches Resized anyway.
    // Borders of 10 all round give a delta of -20, so a parent 200 wide leaves 180.
    anchorMin = {0, 0}, anchorMax = {1, 1};
    SetOffsets({left, bottom}, {-right, -top});
}

Rect Placement::Area() const { return {-pivot.x * size.x, -pivot.y * size.y, size.x, size.y}; }

std::array<Vec3, 4> Placement::Corners() const {
    const Rect area = Area();
    const Matrix& place = ToWorld();
    return {place.Point({area.x, area.y}), place.Point({area.x, area.Top()}), place.Point({area.Right(), area.Top()}),
            place.Point({area.Right(), area.y})};
}

// --- changes ---

uint64_t Placement::changes = 0;

void Placement::Moved() {
    // Counted before the early return, so Changes() also notices moves made while the matrix is
    // unknown.
    ++changes;
    if (!worldKnown) return;  // then nothing below it is known either
    worldKnown = false;
    ++version;
    for (SceneObject* child : static_cast<SceneObject*>(this)->children) child->Moved();
}

void Placement::Resized() {
    const Vec2 now = (anchorMax - anchorMin) * ParentSize() + sizeDelta;
    // Ends the walk down where anchors meet and the size doesn't depend on the parent; the
    // parent's Moved has already discarded the place.
    if (now.x == size.x && now.y == size.y) return;
    size = now;
    Moved();
    // Children take their sizes before this object's own OnResized hooks run.
    auto& object = static_cast<SceneObject&>(*this);
    // Hooks may add and take away: what is new has seen the new size already.
    for (size_t i = 0; i < object.children.size(); ++i) object.children[i]->Resized();
    for (size_t i = 0; i < object.components.size(); ++i)
        if (object.components[i]->on) Guarded("OnResized", [&] { object.components[i]->OnResized(); });
}

// Copies the values alone: the parent, the cached matrix and the counters stay untouched, and no
// hook is called.
void Placement::TakeValues(const Placement& from) {
    anchorMin = from.anchorMin, anchorMax = from.anchorMax, pivot = from.pivot;
    anchored = from.anchored, sizeDelta = from.sizeDelta, size = from.size;
    depth = from.depth, rotation = from.rotation, scale = from.scale;
}

}  // namespace engine
