#include "shell/widgets/PostEffectBase.h"

#include "engine/canvas/Canvas.h"
#include "engine/device/Device.h"
#include "engine/draw/Shaders.h"

Material* PostEffectBase::_Material() {
    if (!material && Shaders::Find(shader)) material = New<Material>(shader);
    return material.Get();
}

void PostEffectBase::OnEnabled() {
    camera = Owner()->Get<Camera>();
    if (!camera || !_Material()) return;
    const Vec2 size = Device::ScreenSize();
    picture = New<RenderTexture>(static_cast<int>(size.x), static_cast<int>(size.y));
    camera->target = picture;
    screen = SceneObject::Make("PostEffect");
    screen->Add<Canvas>()->SetOrder(std::numeric_limits<int16_t>::min());
    SceneObject* shown = SceneObject::Make("Picture", screen.Get());
    shown->Stretch();
    auto* image = shown->Add<RawImage>();
    image->touchable = false;
    image->SetTexture(picture.Get());
    image->SetMaterial(material.Get());
}

void PostEffectBase::OnDisabled() {
    if (camera) camera->target = nullptr;
    Destroy(screen);
    Destroy(picture);
}

void PostEffectBase::OnLateUpdate() {
    if (material) SetValues(*material);
}

ColorAdjustEffect::ColorAdjustEffect() {
    shader = "ColorAdjust";
    Shaders::Add(
        {shader,
         {{"_Brightness", 1.f}, {"_Saturation", 1.f}, {"_Contrast", 1.f}},
         "vec3 c = color.rgb * _Brightness; c = mix(vec3(dot(c, vec3(0.2125, 0.7154, 0.0721))), c, _Saturation);"
         "c = mix(vec3(0.5 * color.a), c, _Contrast); return vec4(clamp(c, 0.0, color.a), color.a);"});
}

void ColorAdjustEffect::SetValues(Material& material) {
    material.Set("_Brightness", brightness);
    material.Set("_Saturation", saturation);
    material.Set("_Contrast", contrast);
}
