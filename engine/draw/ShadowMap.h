#pragma once
#include "engine/base/Maths.h"
#include "engine/draw/SceneLight.h"
#include "engine/draw/Shown.h"

namespace engine {

class Sun;
struct WorldPlace;

/// How far away from the sun things lie that cast shadows. It is fitted to them, no finer than the softness of their
/// edges needs, and moves by whole points only, so that edges stand still while things move.
class ShadowMap {
public:
    /// From the sun's side: x and y across its light, z along it.
    struct Bounds {
        Vec3 least{1e9f, 1e9f, 1e9f}, most{-1e9f, -1e9f, -1e9f};
        bool Empty() const { return least.x > most.x; }
    };
    explicit ShadowMap(const Sun& sun);
    /// Adds a box that stands at that place.
    void Cover(const WorldPlace& place, Vec3 middle, Vec3 half);
    /// Shadows are only seen between the points that are given here.
    void Limit(Vec3 corner);
    /// Fits it to what was covered, and tells the light where to look; false when there is nothing.
    bool Fit(const Sun& sun, SceneLight& light);

    /// Of its picture, in points.
    static int PictureSide(const Sun& sun);
    const Matrix& ToMap() const { return toMap; }
    int Width() const { return width; }
    int Height() const { return height; }

private:
    Vec3 Seen(Vec3 world) const { return {Dot(right, world), Dot(up, world), Dot(way, world)}; }
    Vec3 right, up, way;
    Bounds covered, limit;
    Matrix toMap;
    int width = 0, height = 0;
};

/// The picture of a shadow map. It is drawn again only when something that casts has changed.
class ShadowPicture {
public:
    static constexpr int margin = 2;  // points without shadow all around
    /// True when it has to be drawn: it is bound and cleared then.
    bool Begin(const ShadowMap& map, int side, const Shown::Sum& casters);
    static void End();
    void Bind() const;

private:
    int context = 0, side = 0;
    unsigned texture = 0, framebuffer = 0;
    Shown::Sum drawn;
};

}  // namespace engine
