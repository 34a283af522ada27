#pragma once
#include "engine/base/Maths.h"
#include "engine/scene/Component.h"

namespace engine {

class RenderTexture;

/// Looks along its object's forward axis. Cameras draw in the order of their depth.
class Camera : public Component {
public:
    bool orthographic = true;
    float orthographicSize = 5;  // half the height, in world units
    float fieldOfView = 60;      // vertical, degrees
    float nearPlane = 0.3f, farPlane = 1000;
    float depth = 0;
    int layers = -1;  // bit mask
    bool clears = true;
    Color background{0, 0, 0, 1};
    Ref<RenderTexture> target;  // the screen where there is none
    Ref<Camera> base;           // drawn over that camera's picture, without clearing
    FIELDS(orthographic, orthographicSize, fieldOfView, nearPlane, farPlane, depth, layers, clears, background, base)

    /// Screen points in pixels from the lower left corner; z is the distance in front of the camera.
    Vec3 WorldToScreen(Vec3 world) const;
    Vec3 ScreenToWorld(Vec3 screen) const;
    /// From the camera through a screen point.
    struct Ray { Vec3 origin, direction; };
    Ray ScreenToRay(Vec2 screen) const;
    Matrix View() const;
    Matrix Projection() const;
    Vec2 PixelSize() const;
    /// Draws now, for pictures taken between frames.
    void Draw();
    /// As they draw: base cameras by depth, each followed by its overlays.
    static const std::vector<Camera*>& InOrder();

    void OnEnabled() override;
    void OnDisabled() override;

    /// The enabled camera whose object bears the tag "MainCamera", else the first.
    static Camera* Main();
};

/// A screen point on the plane of a rectangle, in its local units. Without a camera the canvas's own is taken.
Vec2 ScreenToLocal(const SceneObject& rectangle, Vec2 screen, const Camera* camera = nullptr);

}  // namespace engine
