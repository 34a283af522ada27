#include "shell/widgets/OUTLineRenderFeature.h"

#include "engine/draw/Shaders.h"
#include "engine/scene/SceneObject.h"

namespace {

constexpr const char *baseLook = "BaseRenderer", *outlineLook = "OutLineRenderer";

/// The mesh with each corner moved outwards. Faces that meet in a corner move it together, so that no gap opens.
Mesh* Grown(const Mesh& mesh, float width) {
    std::map<std::array<float, 3>, Vec3> outwards;
    const auto corner = [&](size_t i) {
        return std::array{mesh.vertices[i].x, mesh.vertices[i].y, mesh.vertices[i].z};
    };
    const size_t count = std::min(mesh.vertices.size(), mesh.normals.size());
    for (size_t i = 0; i < count; ++i) outwards[corner(i)] = outwards[corner(i)] + mesh.normals[i];
    auto* grown = New<Mesh>();
    grown->vertices = mesh.vertices;
    grown->normals = mesh.normals;
    grown->parts = mesh.parts;
    for (size_t i = 0; i < count; ++i) grown->vertices[i] = mesh.vertices[i] + outwards[corner(i)].Normalized() * width;
    grown->Changed();
    return grown;
}

}  // namespace

void OUTLineRenderFeature::AddLooks() {
    ShaderLook base = *Shaders::Find("Lit");
    base.name = baseLook;
    base.values.insert(base.values.end(), {{"_OutlineColor", Vec4{0, 0, 0, 1}}, {"_OutlineWidth", 0.05f}});
    Shaders::Add(std::move(base));
    Shaders::Add({outlineLook,
                  {{"_Eye", Vec4{0, 0, 0, 0}}, {"_OutlineColor", Vec4{0, 0, 0, 1}}},
                  "if (dot(normal, world - _Eye.xyz) <= 0.0) discard; return vec4(_OutlineColor.rgb, 1.0);",
                  ShaderLook::For::Mesh});
}

void OUTLineRenderFeature::OnEnabled() { camera = Owner()->Get<Camera>(); }

void OUTLineRenderFeature::OnDisabled() {
    for (Outlined& each : outlined) Remove(each);
    outlined.clear();
}

void OUTLineRenderFeature::Remove(Outlined& each) {
    Destroy(each.outline);
    Destroy(each.ink);
    Destroy(each.grown);
}

void OUTLineRenderFeature::OnLateUpdate() {
    if (!camera) return;
    std::erase_if(outlined, [](Outlined& each) {
        const bool gone = !each.base || !each.base->Enabled();
        if (gone) Remove(each);
        return gone;
    });
    std::vector<MeshRenderer*> found;  // mostly none
    for (MeshRenderer* base : MeshRenderer::All())
        if (const Material* material = base->MaterialOf(0); material && material->Shader() == baseLook)
            found.push_back(base);
    for (MeshRenderer* base : found) {
        const bool known =
            std::any_of(outlined.begin(), outlined.end(), [&](const Outlined& each) { return each.base == base; });
        if (known || !base->mesh || base->MaterialOf(0)->queue < 2000) continue;
        Outlined& each = outlined.emplace_back(
            Outlined{.base = base, .outline = base->Owner()->Add<MeshRenderer>(), .ink = New<Material>(outlineLook)});
        each.ink->queue = 2001;
        each.outline->materials = {each.ink};
    }
    for (Outlined& each : outlined) Follow(each);
}

void OUTLineRenderFeature::Follow(Outlined& each) const {
    const Material& look = *each.base->MaterialOf(0);
    if (each.mesh != each.base->mesh || each.width != look.Number("_OutlineWidth")) {
        each.mesh = each.base->mesh;
        each.width = look.Number("_OutlineWidth");
        Destroy(each.grown);
        each.outline->mesh = each.grown = each.mesh ? Grown(*each.mesh, each.width) : nullptr;
    }
    each.ink->Set("_OutlineColor", look.ColorOf("_OutlineColor"));
    // An orthographic camera looks from infinitely far away.
    const SceneObject& eye = *camera->Owner();
    const Vec3 from = eye.Position() - eye.Forward() * (camera->orthographic ? 1e5f : 0.f);
    each.ink->Set("_Eye", Vec4{from.x, from.y, from.z, 0});
}
