#include "games/watersort/board/views/Shimmer.h"

#include "engine/draw/Shaders.h"
#include "engine/scene/SceneObject.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/data/ConfigHelper.h"
#include "games/watersort/data/Lists.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/modes/LevelMode.h"

namespace DrombPuzzle {

bool Shimmer::IsOpen() { return Switches().isOpenShinmingLevel; }

void Shimmer::Init(RawImage* picture) {
    if (!picture || !IsOpen()) return;
    const SettingConfig& settings = Settings();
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
    const bool on = IsOpen() && LevelMode::Current().IsOnPath() && Contains(CupCtrl::Instance().shiningColours, colour);
    if (on) picture->OwnMaterial()->Set("_Color0", ConfigHelper::NameToShinmingColor(colour));
    holder->SetActive(on);
}

void Shimmer::AddShader() {
    // A slanted band of light that runs across now and then, and small stars that twinkle: the colour stays to be seen.
    Shaders::Add({"ZephArt/Flicker_M",
                  {{"_Float0", 1.f},
                   {"_Float1", 3.f},
                   {"_Float2", 5.f},
                   {"_Float3", 5.f},
                   {"_Float4", 4.f},
                   {"_Color0", Vec4{1, 1, 1, 1}}},
                  R"(
        float band = sin((uv1.x + uv1.y * 0.5) * _Float1 - time * _Float0 * 1.8) * 0.5 + 0.5;
        float light = pow(band, 7.0 * max(_Float3, 0.1)) * 0.5;
        vec2 place = uv1 * _Float4 + vec2(0.5, 0.0);  // none at the glass
        vec2 cell = floor(place);
        float own = fract(sin(dot(cell, vec2(12.99, 78.23))) * 437.58);
        vec2 off = abs(fract(place) - 0.5 - (vec2(own, fract(own * 7.3)) - 0.5) * 0.3);
        float star = 1.0 - smoothstep(0.4, 0.65, sqrt(off.x) + sqrt(off.y));
        light = max(light, star * pow(sin(time * _Float0 * 1.6 + own * 6.28) * 0.5 + 0.5, 3.0 * max(_Float2, 0.1)));
        return vec4(_Color0.rgb, 1.0) * (color.a * light * _Color0.a);)"});
}

}  // namespace DrombPuzzle
