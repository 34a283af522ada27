#include "games/parking/toolkit/widgets/MassObj.h"

#include "engine/draw/Shaders.h"
#include "framework/tools/CLog.h"

namespace Proj_Tavik {

/// The foot stands still, the top lags behind by the whole way.
void MassObj::AddLook() {
    ShaderLook look{"Springy",
                    {{"_MainPos", Vec4()}, {"_FollowPos", Vec4()}, {"_W_Bottom", 0.f}, {"_MeshH", 1.f}},
                    "return Lit(color);",
                    ShaderLook::For::Mesh};
    look.bend = R"(
        float high = clamp((at.y + _MainPos.y - _W_Bottom) / max(_MeshH, 0.001), 0.0, 1.0);
        vec3 lag = (_FollowPos.xyz - _MainPos.xyz) * high * high;
        vec3 x = vec3(row0.x, row1.x, row2.x), y = vec3(row0.y, row1.y, row2.y), z = vec3(row0.z, row1.z, row2.z);
        return at + vec3(dot(x, lag) / dot(x, x), dot(y, lag) / dot(y, y), dot(z, lag) / dot(z, z));)";
    Shaders::Add(std::move(look));
}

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
