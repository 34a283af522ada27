#include "games/parking/toolkit/widgets/UIProgress.h"

#include "engine/draw/Shaders.h"
#include "engine/scene/SceneObject.h"

namespace Proj_Tavik {

void UIProgress::AddLook() {
    Shaders::Add({"Progress", {{"_Progress", 0.f}}, R"(
        vec2 from = uv1 - 0.5;
        return color * step(fract(atan(from.x, from.y) / 6.2831853), _Progress);)"});
}

void UIProgress::OnCreated() {
    image = Owner()->Get<Image>();
    if (!image || !material_copy) return;
    image->SetMaterial(material_copy.Get());
    own = image->OwnMaterial();
}

void UIProgress::SetProgress(float progress) {
    if (own) own->Set("_Progress", std::clamp(progress, 0.f, 1.f));
    if (image) image->Refresh();
}

/// The triangles come as lower left, upper left, upper right, upper right, lower right, lower left.
void UIProgress::Modify(CanvasMesh& mesh) {
    constexpr Vec2 corners[] = {{0, 0}, {0, 1}, {1, 1}, {1, 1}, {1, 0}, {0, 0}};
    for (size_t i = 0; i < mesh.size(); ++i) mesh[i].uv1 = corners[i % std::size(corners)];
}

}  // namespace Proj_Tavik
