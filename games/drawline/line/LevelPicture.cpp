#include "engine/device/Device.h"
#include "framework/resources/ResLoadHelper.h"
#include "framework/tools/Utils.h"
#include "framework/ui/ScreenFit.h"
#include "games/drawline/level/LevelProgress.h"
#include "games/drawline/line/DrawLine.h"

using namespace GameFramework;

namespace Proj_Quib {

void DrawLine::OnFirstFrame() {
    guide.obstacleMask = 1;
    for (int i = 1; i < Owner()->ChildCount(); ++i) Owner()->Child(i)->SetActive(false);
    ShowLooks();
    DealWithAdjust();
    ShowLastStroke();
}

/// The sky behind the level and the earth in it change every ten levels.
void DrawLine::ShowLooks() {
    auto& levels = Levels();
    const LevelSceneBgConfig* look = levels.GetMapBgConfig();
    if (!look) return;
    if (auto* camera = Owner()->Get<Camera>()) ReadField(look->sceneCameraBackgroundColor, camera->background);
    levels.WithSky(look->sceneBgMaterial,
                   {this, [this](Material* sky) {
                        for (SceneObject* part : Owner()->Children())  // on wide screens it has several
                            if (auto* seen = part->Get<MeshRenderer>()) seen->materials = {sky};
                    }});

    const auto dress = [name = look->sceneBlockMaterialTexture] {
        auto& levels = Levels();
        const auto* earth = levels.dicMapBlockMat_Tex.Find(name);
        if (levels.blockMaterial && earth) levels.blockMaterial->Set("_MainTex", earth->Get());
    };
    if (levels.blockMaterial) return dress();
    ResLoadHelper::LoadAsset("Materials/Model/block.mat",
                             {this, [dress](Resources::ResourcesInfo* info) {
                                  if (auto* material = info ? info->mainObject<Material>() : nullptr) {
                                      Levels().blockMaterial = material;
                                      dress();
                                  }
                              }});
}

void DrawLine::DealWithAdjust() {
    auto* fit = Owner()->Add<CameraAdjust>();
    fit->ManualWidth = 1080, fit->ManualHeight = 1920;
    Owner()->SetLocalPosition({0, -1.48f, -24});
    Owner()->SetLocalEuler({5, 0, 0});
    SceneObject* quad = Owner()->Child(0);
    const Camera* camera = Owner()->Get<Camera>();
    if (!quad || !camera) return;
    constexpr float shape = 1.7777778f;
    const Vec2 screen = Device::ScreenSize();
    const float width = std::max(quad->LocalPosition().z / camera->nearPlane * screen.x / 8500, 12.f);
    quad->SetLocalScale({width, width * shape, quad->LocalScale().z});
    if (const float tall = screen.y / screen.x - shape; tall > 0) {
        const Vec3 place = quad->LocalPosition();
        quad->SetLocalPosition({place.x, tall / 0.1388889f, place.z});
    }
    // On screens that are wider than a phone's it goes on to both sides, mirrored, so that no seam is seen.
    const Vec3 place = quad->LocalPosition(), size = quad->LocalScale();
    const float seen = 2 * place.z * std::tan(ToRadians(camera->fieldOfView / 2)) * screen.x / screen.y;
    for (float away = size.x, turned = -1; seen > 2 * away - size.x; away += size.x, turned = -turned)
        for (const float x : {-away, away}) {
            SceneObject* more = quad->Copy(Owner());
            more->SetLocalPosition({place.x + x, place.y, place.z});
            more->SetLocalScale({turned * size.x, size.y, size.z});
        }
}

}  // namespace Proj_Quib
