#include "engine/draw/Camera.h"

#include "engine/canvas/Canvas.h"
#include "engine/device/Device.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Texture.h"
#include "engine/scene/SceneObject.h"

namespace engine {

namespace {
std::vector<Camera*>& Cameras() {
    static auto& all = *new std::vector<Camera*>;
    return all;
}
}  // namespace

void Camera::OnEnabled() { Cameras().push_back(this); }
void Camera::OnDisabled() { std::erase(Cameras(), this); }

Camera* Camera::Main() {
    for (Camera* camera : Cameras())
        if (camera->Owner()->Tag() == "MainCamera") return camera;
    return Cameras().empty() ? nullptr : Cameras().front();
}

const std::vector<Camera*>& Camera::InOrder() {
    static auto &byDepth = *new std::vector<Camera*>, &order = *new std::vector<Camera*>;  // kept for their memory
    byDepth.clear();
    order.clear();
    for (Camera* camera : Cameras())
        byDepth.insert(std::upper_bound(byDepth.begin(), byDepth.end(), camera,
                                        [](Camera* a, Camera* b) { return a->depth < b->depth; }),
                       camera);
    for (Camera* camera : byDepth) {
        if (camera->base && camera->base->Enabled()) continue;
        order.push_back(camera);
        for (Camera* overlay : byDepth)
            if (overlay != camera && overlay->base == camera) order.push_back(overlay);
    }
    return order;
}

Vec2 Camera::PixelSize() const {
    if (target) return {static_cast<float>(target->Width()), static_cast<float>(target->Height())};
    return base && base != this ? base->PixelSize() : Device::ScreenSize();
}

Quat Camera::PlaneRotation() const {
    return upright == 0 ? Owner()->Rotation() : Owner()->Rotation() * Quat::Euler(-upright, 0, 0);
}

Matrix Camera::View() const {
    // Without the object's scale: a camera under a scaled parent still sees the world as it is.
    return Matrix::Place(Owner()->Position(), PlaneRotation(), Vec3::One()).Inverse();
}

float Camera::Aspect() const {
    const Vec2 size = PixelSize();
    return size.y > 0 ? size.x / size.y : 1;
}

float Camera::HalfHeight() const {
    const float half = orthographic ? std::max(orthographicSize, 1e-6f) : std::tan(ToRadians(fieldOfView) / 2);
    return half * std::max(1.f, frame / std::max(Aspect(), 1e-6f));
}

float Camera::Slant() const { return upright == 0 ? 0 : std::tan(ToRadians(upright)); }

Matrix Camera::Projection() const {
    const float half = HalfHeight(), wide = half * Aspect();
    Matrix lens = orthographic ? Matrix::Orthographic(-wide, wide, -half, half, nearPlane, farPlane)
                               : Matrix::Perspective(2 * ToDegrees(std::atan(half)), Aspect(),
                                                     std::max(nearPlane, 0.001f), farPlane);
    lens.m[2][1] += lens.m[1][1] * Slant();
    return lens;
}

Vec3 Camera::WorldToScreen(Vec3 world) const {
    const Vec3 seen = View().Point(world);
    const Vec2 size = PixelSize();
    const Vec3 at = Projection().Project(seen);
    return {(at.x + 1) / 2 * size.x, (at.y + 1) / 2 * size.y, seen.z};
}

Vec3 Camera::ScreenToWorld(Vec3 screen) const {
    const Vec2 size = PixelSize();
    const float half = HalfHeight() * (orthographic ? 1 : screen.z);
    const Vec3 seen((screen.x / size.x * 2 - 1) * half * Aspect(),
                    (screen.y / size.y * 2 - 1) * half - Slant() * screen.z, screen.z);
    return Owner()->Position() + PlaneRotation() * seen;
}

Camera::Ray Camera::ScreenToRay(Vec2 screen) const {
    const Vec3 from = ScreenToWorld(Vec3(screen, nearPlane));
    return {from, orthographic ? Owner()->Forward() : (ScreenToWorld(Vec3(screen, nearPlane + 1)) - from).Normalized()};
}

void Camera::Draw() {
    Canvas::UpdateAll();
    Renderer::DrawCamera(*this);
}

Vec2 ScreenToLocal(const SceneObject& rectangle, Vec2 screen, const Camera* camera) {
    Camera::Ray ray;
    if (!camera)
        if (const Canvas* canvas = Canvas::Of(&rectangle)) camera = const_cast<Canvas*>(canvas)->Root()->camera.Get();
    if (camera) {
        ray = camera->ScreenToRay(screen);
    } else {
        // Canvases without a camera lie around the world's middle, ten units high.
        const Vec2 size = Device::ScreenSize();
        ray = {Vec3((screen - size / 2) * (10 / size.y), -100), Vec3::Forward()};
    }
    const Vec3 normal = rectangle.Forward();
    const float slope = Dot(normal, ray.direction);
    if (std::abs(slope) < 1e-6f) return rectangle.ToLocal(ray.origin);
    return rectangle.ToLocal(ray.origin + ray.direction * (Dot(normal, rectangle.Position() - ray.origin) / slope));
}

}  // namespace engine
