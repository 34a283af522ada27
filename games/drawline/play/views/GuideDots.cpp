#include "games/drawline/play/views/GuideDots.h"

#include "engine/draw/MeshRenderer.h"
#include "engine/scene/Scenes.h"
#include "games/drawline/play/Solution.h"

namespace Proj_Quib {

void GuideDots::OnCreated() {
    const auto* solution = Scenes::FindComponent<Solution>();
    if (!solution) return;
    constexpr float apart = 0.3f;
    float ahead = 0;
    for (size_t i = 1; i < solution->stroke.size(); ++i) {
        const Vec2 from = solution->stroke[i - 1], to = solution->stroke[i];
        const float length = Distance(from, to);
        for (; ahead < length; ahead += apart) {
            SceneObject* dot = SceneObject::Make("Dot", Owner());
            dot->SetLocalPosition({Lerp(from, to, ahead / length), -0.2f});
            dot->SetLocalScale(0.13f);
            auto* seen = dot->Add<MeshRenderer>();
            ReadField("Sphere", seen->mesh);
            seen->color = Color::Hex(0xffffff);
            seen->castsShadow = false;
        }
        ahead -= length;
    }
}

}  // namespace Proj_Quib
