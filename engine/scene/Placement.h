#pragma once
#include <array>

#include "engine/base/Maths.h"

namespace engine {

enum class Keep : uint8_t { World, Local };

/// Where a scene object stands, how it is turned and scaled, and the rectangle that it spans.
///
/// Every object has a rectangle. One that was never sized is a plain point: its anchors meet in the middle of the
/// parent and its size is 0. All values are right as soon as they are read, without waiting for a layout pass.
class Placement {
public:
    // In the world
    Vec3 Position() const { return ToWorld().Point({}); }
    void SetPosition(Vec3 position);
    Quat Rotation() const;
    void SetRotation(Quat rotation);
    Vec3 Euler() const { return Rotation().EulerAngles(); }
    void SetEuler(Vec3 degrees) { SetRotation(Quat::Euler(degrees)); }
    Vec3 WorldScale() const;

    // Against the parent: positions from the parent's pivot
    Vec3 LocalPosition() const;
    void SetLocalPosition(Vec3 position);
    Quat LocalRotation() const { return rotation; }
    void SetLocalRotation(Quat rotation);
    Vec3 LocalEuler() const { return rotation.EulerAngles(); }
    void SetLocalEuler(Vec3 degrees) { SetLocalRotation(Quat::Euler(degrees)); }
    Vec3 LocalScale() const { return scale; }
    /// 0 is legal; the object is then neither seen nor hit.
    void SetLocalScale(Vec3 scale);
    void SetLocalScale(float all) { SetLocalScale(Vec3(all, all, all)); }

    Vec3 Forward() const { return Rotation() * Vec3::Forward(); }
    Vec3 Right() const { return Rotation() * Vec3::Right(); }
    Vec3 Up() const { return Rotation() * Vec3::Up(); }
    void LookAt(Vec3 point) { SetRotation(Quat::LookRotation(point - Position())); }

    const Matrix& ToWorld() const;
    Vec3 ToWorld(Vec3 local) const { return ToWorld().Point(local); }
    /// An axis that is scaled to 0 reads as 0; the others stay right.
    Vec3 ToLocal(Vec3 world) const;

    // The rectangle. Anchors are parts of the parent's rectangle (0 0 lower left, 1 1 upper right); the anchored
    // position is that of the pivot, from the anchors; the size delta adds to the size that the anchors span.
    Vec2 AnchorMin() const { return anchorMin; }
    Vec2 AnchorMax() const { return anchorMax; }
    void SetAnchors(Vec2 min, Vec2 max);
    void SetAnchors(Vec2 point) { SetAnchors(point, point); }
    Vec2 Pivot() const { return pivot; }
    /// With `keepPicture` the rectangle stays where it is seen.
    void SetPivot(Vec2 pivot, bool keepPicture = false);
    Vec2 AnchoredPosition() const { return anchored; }
    void SetAnchoredPosition(Vec2 position);
    Vec2 SizeDelta() const { return sizeDelta; }
    void SetSizeDelta(Vec2 delta);
    /// Distances of the lower left and the upper right corner from their anchors.
    Vec2 OffsetMin() const;
    Vec2 OffsetMax() const;
    void SetOffsets(Vec2 min, Vec2 max);
    /// Spans the parent, less the given borders.
    void Stretch(float left = 0, float bottom = 0, float right = 0, float top = 0);

    Vec2 Size() const { return size; }
    /// Sets the size whatever the anchors are.
    void SetSize(Vec2 size);
    void SetWidth(float width) { SetSize({width, Size().y}); }
    void SetHeight(float height) { SetSize({Size().x, height}); }
    /// In local units, seen from the pivot.
    Rect Area() const;
    /// Lower left, upper left, upper right, lower right, in the world.
    std::array<Vec3, 4> Corners() const;

    /// Counts up with every change of this placement or of one above it.
    uint32_t Version() const {
        if (!worldKnown) ToWorld();  // so that the next change counts
        return version;
    }
    /// Counts up with every change of any placement: where it stands still, nothing has moved.
    static uint64_t Changes() { return changes; }

protected:
    Placement() = default;
    ~Placement() = default;
    Placement(const Placement&) = delete;

    friend class SceneObject;
    void Moved();    // position, rotation or scale changed
    void Resized();  // takes the new size from anchors and delta, and tells those who depend on it
    /// From the parent's pivot to where this pivot's anchor lies.
    Vec2 FromAnchor() const;
    Vec2 ParentSize() const { return parent ? parent->size : Vec2(); }
    void TakeValues(const Placement& from);

    Placement* parent = nullptr;
    Vec2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}, pivot{0.5f, 0.5f}, anchored, sizeDelta, size;
    float depth = 0;  // local z
    Quat rotation;
    Vec3 scale{1, 1, 1};

    mutable Matrix world;
    mutable bool worldKnown = false;  // only while the parent's is known, too
    uint32_t version = 1;
    static uint64_t changes;
};

}  // namespace engine
