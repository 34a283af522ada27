/*
 * Cuts effects and pictures off at rectangles in the world by writing the area into their
 * materials. `RefreshMask` prunes the list and writes to what is left, and the late update calls
 * it when the area has moved. `VFXClip` writes its area once, on the first frame, while
 * `SetParSystemCol` compares colours at each update.
 */
#include "shell/widgets/VFXClip_M.h"

#include "engine/canvas/Groups.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Particles.h"
#include "engine/draw/Shaders.h"

namespace {

/// Left, bottom, right, top in the world.
Vec4 WorldArea(const SceneObject& rectangle) {
    const auto corners = rectangle.Corners();
    return {corners[0].x, corners[0].y, corners[2].x, corners[2].y};
}

void Clip(Material& material, Vec4 area) {
    material.Set("_IsClip", 1.f);
    material.Set("_Area", area);
}

bool Moved(Vec4 a, Vec4 b) {
    constexpr float Least = 0.01f;
    return std::abs(a.x - b.x) > Least || std::abs(a.y - b.y) > Least || std::abs(a.z - b.z) > Least ||
           std::abs(a.w - b.w) > Least;
}

}  // namespace

Vec4 VFXClip_M::OwnArea() const {
    const Vec4 own = WorldArea(*Owner());
    // Starts at the parent, so a clip isn't taken for its own surroundings; the recursion climbs
    // from clip to clip and ends at the outermost.
    const auto* around = Owner()->Parent() ? Owner()->Parent()->GetAbove<VFXClip_M>() : nullptr;
    if (!around) return own;
    const Vec4 outer = around->OwnArea();
    const Vec4 shared(std::max(own.x, outer.x), std::max(own.y, outer.y), std::min(own.z, outer.z),
                      std::min(own.w, outer.w));
    return shared.x < shared.z && shared.y < shared.w ? shared : outer;  // outside, nothing of it shows
}

void VFXClip_M::RefreshMask() {
    clipArea = OwnArea();
    std::erase_if(needMaskMaterials, [](const Ref<Material>& material) { return !material; });
    for (const Ref<Material>& material : needMaskMaterials) Clip(*material, clipArea);
}

void VFXClip_M::RefreshMask(Material* material) {
    if (!material) return;
    if (std::find(needMaskMaterials.begin(), needMaskMaterials.end(), material) == needMaskMaterials.end())
        needMaskMaterials.push_back(material);
    RefreshMask();
}

void VFXClip_M::OnLateUpdate() {
    // `clipArea` changes only in `RefreshMask`, so a slow drift of less than 0.01 a frame adds up
    // until it counts.
    if (Moved(OwnArea(), clipArea)) RefreshMask();
}

void VFXClip_M::AddShader() {
    // Left and bottom edges are inside, right and top ones outside. Until `Clip` sets `_IsClip`,
    // the colour passes unchanged.
    Shaders::Add({"Clipped", {{"_IsClip", 0.f}, {"_Area", Vec4()}}, R"(
        bool inside = all(greaterThanEqual(world, _Area.xy)) && all(lessThan(world, _Area.zw));
        return _IsClip > 0.5 && !inside ? vec4(0.0) : color;)"});
}

void VFXClip::OnFirstFrame() {
    const SceneObject* mask = Owner();
    while (mask && !mask->Get<Mask>() && !mask->Get<RectClip>()) mask = mask->Parent();
    if (!mask) return;
    for (Graphic* graphic : Owner()->GetAllBelow<Graphic>())
        if (graphic->material) Clip(*graphic->OwnMaterial(), WorldArea(*mask));
}

void SetParSystemCol::OnUpdate() {
    const auto* image = Owner()->Parent() ? Owner()->Parent()->Get<Image>() : nullptr;
    if (!image) return;
    // Alpha is set to 1 while `parColor` begins with 0, so the first comparison always differs and
    // the colour is written even if it is black.
    const Color colour = image->color.WithAlpha(1);
    if (colour == parColor) return;
    parColor = colour;
    for (Particles* particles : Owner()->GetAllBelow<Particles>()) particles->startColor = colour;
}

void BgMaskDeal::OnFirstFrame() {
    if (effMask) effMask->SetActive(isUseEffectMask);
    if (normalMask) normalMask->SetActive(!isUseEffectMask);
}
