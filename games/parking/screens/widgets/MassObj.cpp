#include "games/parking/screens/widgets/MassObj.h"

#include "framework/tools/CLog.h"

namespace Proj_Tavik {

void MassObj::OnUpdate() {
    auto* renderer = Owner()->Get<MeshRenderer>();
    if (!renderer || !renderer->mesh) return;
    if (renderer->mesh->Id() != measured) Measure(*renderer);
    Swing(Clock::I().delta);
    const Vec3 at = Owner()->Position();
    Material* material = renderer->OwnMaterial();
    material->Set("_MainPos", Vec4(at.x, at.y, at.z, 0));
    material->Set("_FollowPos", Vec4(follow.x, follow.y, follow.z, 0));
    material->Set("_W_Bottom", at.y + bottom);
}

void MassObj::Measure(MeshRenderer& renderer) {
    const auto& box = renderer.mesh->Bounds();
    measured = renderer.mesh->Id();
    follow = Owner()->Position();
    bottom = box.middle.y - box.half.y;
    CLog::Log(Format("MassObj {0} to {1}", bottom, box.middle.y + box.half.y));
    renderer.OwnMaterial()->Set("_MeshH", 2 * box.half.y);
}

/// In short steps: a stiff spring would grow without end in one long frame.
void MassObj::Swing(float seconds) {
    constexpr float Longest = 1.f / 60;
    const int steps = std::clamp(int(std::ceil(seconds / Longest)), 1, 60);
    const float step = std::min(seconds / float(steps), Longest);
    for (int i = 0; i < steps; ++i) {
        const Vec3 force = (Owner()->Position() - follow) * stiffness;
        velocity = velocity + (force - velocity * damping) * step;
        follow = follow + velocity * step;
    }
}

}  // namespace Proj_Tavik
