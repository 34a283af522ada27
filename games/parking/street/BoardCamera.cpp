#include "games/parking/street/BoardCamera.h"

#include "engine/draw/Camera.h"
#include "engine/scene/SceneObject.h"
#include "framework/tools/CLog.h"
#include "games/parking/street/BoardMode.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/StreetGround.h"

namespace Proj_Tavik {

namespace {

/// How much of the frame the board may take; above and below it stand buttons.
constexpr float Wide = 0.98f, High = 0.74f;

/// Steps back until all corners are in the frame, and aside until they stand in its middle.
void Fit(Camera& camera, int width, int height) {
    SceneObject& eye = *camera.Owner();
    const float roads = 6, top = 1.6f;
    const Vec3 ahead = eye.Forward(), right = eye.Right(), up = eye.Up();
    const float halfHigh = std::tan(ToRadians(camera.fieldOfView) / 2), halfWide = halfHigh * camera.frame;
    std::vector<Vec3> corners;
    for (float x : {0.f, float(width) + roads})
        for (float z : {0.f, float(height) + roads})
            for (float y : {0.f, top}) corners.push_back({x, y, z});
    Vec3 aim(float(width) / 2 + 3, 0, float(height) / 2 + 3);
    float back = 0;
    for (int round = 0; round < 8; ++round) {
        back = 0;
        for (const Vec3& corner : corners) {
            const Vec3 from = corner - aim;
            const float need =
                std::max(std::abs(Dot(from, right)) / (halfWide * Wide), std::abs(Dot(from, up)) / (halfHigh * High));
            back = std::max(back, need - Dot(from, ahead));
        }
        Vec2 low(1e9f, 1e9f), high(-1e9f, -1e9f);
        for (const Vec3& corner : corners) {
            const Vec3 from = corner - aim;
            const float far = back + Dot(from, ahead);
            const Vec2 seen(Dot(from, right) / far, Dot(from, up) / far);
            low = {std::min(low.x, seen.x), std::min(low.y, seen.y)},
            high = {std::max(high.x, seen.x), std::max(high.y, seen.y)};
        }
        aim += (right * ((low.x + high.x) / 2) + up * ((low.y + high.y) / 2)) * back;
    }
    eye.SetPosition(aim - ahead * back);
}

/// Around the board with its roads, from wherever it is seen.
void SetPlanes(Camera& camera, Vec2 size) {
    const SceneObject& eye = *camera.Owner();
    const auto away = [&](float x, float z) { return Dot(Vec3(x, 0, z) - eye.Position(), eye.Forward()); };
    const float middle = std::max(1.f, away(size.x / 2, size.y / 2));
    const float nearest = std::min({away(0, 0), away(size.x, 0), away(0, size.y), away(size.x, size.y)});
    camera.nearPlane = std::max(1.f, std::min(middle * 0.4f, nearest * 0.6f));
    camera.farPlane = middle * 2.5f;
}

}  // namespace

void BoardCamera::Show(const LevelCameraConfig* row, int levelId, int width, int height) {
    Camera* camera = GameManager::Instance()->mainCamera();
    if (!camera) return;
    camera->Owner()->SetLocalEuler(GameManager::Instance()->Mode().CameraAngles(levelId));
    if (ownView == 0) ownView = camera->fieldOfView;
    camera->fieldOfView = row && row->camera_field_view >= 1 ? float(row->camera_field_view) : ownView;
    if (row && row->camera_pos.size() == 3) {
        const std::vector<int>& at = row->camera_pos;
        CLog::LogByColor(0, 1, 0, 1, "camera_pos", at[0], at[1], at[2]);
        GameManager::Instance()->SetCameraPos({float(at[0]), float(at[1]), float(at[2])});
    } else {
        Fit(*camera, width, height);
    }
    SetPlanes(*camera, {float(width) + 2 * Road, float(height) + 2 * Road});
}

}  // namespace Proj_Tavik
