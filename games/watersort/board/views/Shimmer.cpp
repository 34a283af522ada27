#include "games/watersort/board/views/Shimmer.h"

#include "engine/draw/Shaders.h"
#include "engine/scene/SceneObject.h"
#include "games/watersort/data/ConfigHelper.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/diamonds/SpecialLevels.h"
#include "games/watersort/modes/LevelMode.h"

namespace DrombPuzzle {

bool Shimmer::IsOpen() { return ProcessControl::I().curProcessData.isOpenShinmingLevel; }

void Shimmer::Init(RawImage* picture) {
    if (!picture || !IsOpen()) return;
    const SettingConfig& settings = ConfigMgr::Instance().settingConfig;
    auto* material = New<Material>("ZephArt/Flicker_M");
    picture->SetMaterial(material);
    picture->OwnMaterial();
    Destroy(material);
    Material* own = picture->OwnMaterial();
    own->Set("_Float0", static_cast<float>(settings.shnimingEff_Time) / 10);
    own->Set("_Float1", static_cast<float>(settings.shnimingEff_Tiling01));
    own->Set("_Float2", static_cast<float>(settings.shnimingEff_Step02));
    own->Set("_Float3", static_cast<float>(settings.shnimingEff_Step01));
    own->Set("_Float4", static_cast<float>(settings.shnimingEff_Tiling02));
}

void Shimmer::Show(RawImage* picture, SceneObject* holder, int colour) {
    if (!picture || !holder) return;
    const auto& marked = SpecialLevels::Instance().curShinmingColorIds;
    const bool on = IsOpen() && LevelMode::Current().IsOnPath() &&
                    std::find(marked.begin(), marked.end(), colour) != marked.end();
    if (on) picture->OwnMaterial()->Set("_Color0", ConfigHelper::NameToShinmingColor(colour));
    holder->SetActive(on);
}

void Shimmer::AddShader() {
    // Two sets of slanted bands that drift at different speeds; light where both meet.
    Shaders::Add({"ZephArt/Flicker_M",
                  {{"_Float0", 1.f}, {"_Float1", 3.f}, {"_Float2", 5.f}, {"_Float3", 5.f}, {"_Float4", 4.f},
                   {"_Color0", Vec4{1, 1, 1, 1}}},
                  R"(
        float first = sin((uv1.x + uv1.y * 0.6) * _Float1 * 3.0 + time * _Float0 * 3.0) * 0.5 + 0.5;
        float second = sin((uv1.x * 0.7 - uv1.y) * _Float4 * 3.0 - time * _Float0 * 2.0) * 0.5 + 0.5;
        float light = pow(first, max(_Float3, 0.1)) * 0.6 + pow(second, max(_Float2, 0.1)) * 0.4;
        return vec4(_Color0.rgb, 1.0) * (color.a * light * _Color0.a);)"});
}

}  // namespace DrombPuzzle
