#pragma once
#include "engine/base/Maths.h"
#include "engine/draw/Sun.h"
#include "engine/scene/Component.h"

namespace engine {

class RenderTexture;

/// Looks along its object's forward axis. Cameras draw in the order of their depth.
class Camera : public Component {
public:
    bool orthographic = true;
    float orthographicSize = 5;  // half the height, in world units
    float fieldOfView = 60;      // vertical, degrees
    /// Width to height of a frame that is always seen whole: the two values above then measure that frame, and a
    /// screen of another shape shows more around it. 0: the screen's own height.
    float frame = 0;
    /// Degrees by which the picture plane stands more upright than the view: what stands upright seems to do so, while
    /// its top is still seen.
    float upright = 0;
    float nearPlane = 0.3f, farPlane = 1000;
    float depth = 0;
    int layers = -1;  // bit mask
    bool clears = true;
    Color background{0, 0, 0, 1};
    Ref<RenderTexture> target;  // the screen where there is none
    Ref<Camera> base;           // drawn over that camera's picture, without clearing
    Ref<Sun> sun;               // its own light; else that of the scene
    FIELDS(orthographic, orthographicSize, fieldOfView, frame, upright, nearPlane, farPlane, depth, layers, clears,
           background, base, sun)

    /// Screen points in pixels from the lower left corner; z is the distance in front of the camera.
    Vec3 WorldToScreen(Vec3 world) const;
    Vec3 ScreenToWorld(Vec3 screen) const;
    /// From the camera through a screen point.
    struct Ray {
        Vec3 origin, direction;
    };
    Ray ScreenToRay(Vec2 screen) const;
    Matrix View() const;
    Matrix Projection() const;
    Vec2 PixelSize() const;
    /// How the plane of its picture is turned: as the object, but for `upright`.
    Quat PlaneRotation() const;
    /// Draws now, for pictures taken between frames.
    void Draw();
    /// As they draw: base cameras by depth, each followed by its overlays.
    static const std::vector<Camera*>& InOrder();

    void OnEnabled() override;
    void OnDisabled() override;

    /// The enabled camera whose object bears the tag "MainCamera", else the first.
    static Camera* Main();

private:
    float Aspect() const;
    float HalfHeight() const;  // of what is seen; one unit away where it widens
    float Slant() const;       // how much higher a point lies in the picture for each unit of distance
};

/// A screen point on the plane of a rectangle, in its local units. Without a camera the canvas's own is taken.
Vec2 ScreenToLocal(const SceneObject& rectangle, Vec2 screen, const Camera* camera = nullptr);

}  // namespace engine
