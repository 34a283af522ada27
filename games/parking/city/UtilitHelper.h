#pragma once
#include "engine/draw/Camera.h"
#include "engine/scene/SceneObject.h"

namespace Proj_Tavik {

struct ConstHelp {
    static constexpr Vec2 zeroScale{0, 0}, oneScale{1, 1};
};

struct UtilitHelper {
    /// The first of each object, depth first. Objects that are switched off themselves are left out, but not what lies
    /// below them.
    template <class T>
    static std::vector<T*> GetComponentsByTraversal(SceneObject& root) {
        std::vector<T*> found;
        root.Walk([&](SceneObject& object) {
            if (T* component = object.ActiveSelf() ? object.Get<T>() : nullptr) found.push_back(component);
            return true;
        });
        return found;
    }

    /// What a camera sees at that distance: upper left, upper right, lower left, lower right.
    static std::array<Vec3, 4> GetCamCornersView(const Camera& camera, float distance) {
        const Vec2 screen = camera.PixelSize();
        return {camera.ScreenToWorld({0, screen.y, distance}), camera.ScreenToWorld({screen.x, screen.y, distance}),
                camera.ScreenToWorld({0, 0, distance}), camera.ScreenToWorld({screen.x, 0, distance})};
    }
};

}  // namespace Proj_Tavik
