#include "shell/widgets/OutlineScript.h"

#include "engine/canvas/Text.h"
#include "engine/device/Device.h"
#include "engine/draw/Shaders.h"

namespace {

constexpr const char* shader = "Unlit/OutlineShader";

}  // namespace

void OutlineScript::OnFirstFrame() {
    const Vec2 screen = Device::ScreenSize();
    OutlineWidth *= std::min(screen.x / 1080, screen.y / 1920);
    auto* graphic = Owner()->Get<Graphic>();
    if (const auto* text = dynamic_cast<const Text*>(graphic); text && text->outline.a > 0)
        OutlineColor = text->outline;
    if (!graphic) return Log::Error("No Graphic Component !");
    if (!graphic->material) return Log::Error("No Material !");
    if (graphic->material->Shader() != shader) return Log::Error("Shader is Not Unlit/OutlineShader");
    Material* own = graphic->OwnMaterial();
    own->Set("_OutlineColor", OutlineColor);
    own->Set("_OutlineWidth", OutlineWidth);
    isReady = true;
    Refresh();
}

void OutlineScript::Modify(CanvasMesh& mesh) {
    if (!isReady) return;
    for (size_t i = 0; i + 3 <= mesh.size(); i += 3) Enlarge(&mesh[i], OutlineWidth);
}

void OutlineScript::Enlarge(CanvasVertex* corners, float width) {
    const Vec2 p[] = {corners[0].position, corners[1].position, corners[2].position};
    const Vec2 t[] = {corners[0].uv, corners[1].uv, corners[2].uv};
    const auto least = [](const Vec2* of) {
        return Vec2(std::min({of[0].x, of[1].x, of[2].x}), std::min({of[0].y, of[1].y, of[2].y}));
    };
    const auto most = [](const Vec2* of) {
        return Vec2(std::max({of[0].x, of[1].x, of[2].x}), std::max({of[0].y, of[1].y, of[2].y}));
    };
    const Vec2 centre = (least(p) + most(p)) * 0.5f, low = least(t), high = most(t);

    const Vec2 first = p[1] - p[0], second = p[2] - p[1];
    const bool firstLiesFlat = std::abs(first.Normalized().x) > std::abs(second.Normalized().x);
    const Vec2 across = firstLiesFlat ? first : second, up = firstLiesFlat ? second : first;
    const Vec2 acrossStep = firstLiesFlat ? t[1] - t[0] : t[2] - t[1],
               upStep = firstLiesFlat ? t[2] - t[1] : t[1] - t[0];
    if (across.Length() <= 0.00001f || up.Length() <= 0.00001f) return;  // a blank letter

    for (int i = 0; i < 3; ++i) {
        const Vec2 out(centre.x < p[i].x ? width : -width, centre.y < p[i].y ? width : -width);
        corners[i].position = corners[i].position + Vec3(out);
        corners[i].uv = t[i] + acrossStep / across.Length() * (across.x > 0 ? out.x : -out.x) +
                        upStep / up.Length() * (up.y > 0 ? out.y : -out.y);
        corners[i].uv1 = low;
        corners[i].uv2 = high;
    }
}

void OutlineScript::AddShader() {
    Shaders::Add({shader, {{"_OutlineColor", Vec4{1, 1, 1, 1}}, {"_OutlineWidth", 4.f}}, R"(
        vec2 inBox = step(uv1, uv) * step(uv, uv2);
        vec4 own = color * inBox.x * inBox.y;
        vec2 stepX = dFdx(uv) * _OutlineWidth, stepY = dFdy(uv) * _OutlineWidth;
        float around = 0.0;
        for (int i = 0; i < 12; ++i) {
            float angle = float(i) * 0.5236;
            vec2 at = uv + stepX * cos(angle) + stepY * sin(angle);
            vec2 inside = step(uv1, at) * step(at, uv2);
            around = max(around, PictureAt(at).a * inside.x * inside.y);
        }
        float rim = around * _OutlineColor.a * tint.a;
        return own + vec4(_OutlineColor.rgb, 1.0) * rim * (1.0 - own.a);)"});
}
