#include "framework/ui/UIUtils.h"

#include "engine/canvas/Groups.h"
#include "engine/tween/Tween.h"
#include "framework/tools/CLog.h"

namespace GameFramework {

std::string UIUtils::PathOf(const UIObject& view) {
    const std::string& name = ClassNameOf(view);
    const size_t dot = name.rfind('.');
    if (dot == std::string::npos) return name;
    const size_t before = name.rfind('.', dot - 1);
    return name.substr(before + 1, dot - before - 1) + "/" + name.substr(dot + 1);
}

namespace {

/// From clear to how it looks now, or from that to clear.
void Fade(SceneObject& target, bool in, float seconds) {
    if (auto* group = target.Get<AlphaGroup>()) {
        CLog::UILog(Format("target[{0}]找到了CanvasGroup，优先使用CanvasGroup控制UI渐隐", target.Name()));
        group->SetAlpha(in ? 0.f : 1.f);
        FadeTo(&target, in ? 1.f : 0.f, seconds);
        return;
    }
    const auto graphics = target.GetAllBelow<Graphic>();
    for (auto at = graphics.rbegin(); at != graphics.rend(); ++at) {
        Graphic* graphic = *at;
        const auto alpha = [graphic] { return graphic->color.a; };
        Tween::To(
            alpha, [graphic](float to) { graphic->SetAlpha(to); }, 0, seconds)
            .SetFrom(in)
            .Under(graphic);
    }
}

}  // namespace

Routine UIUtils::ObjectAnim(Ref<SceneObject> target, EUIAnim animation, float seconds) {
    if (!target) co_return;
    switch (animation) {
        case EUIAnim::FadeIn: Fade(*target, true, seconds); break;
        case EUIAnim::FadeOut: Fade(*target, false, seconds); break;
        case EUIAnim::ScaleIn: ScaleTo(target.Get(), 0, seconds).SetFrom().SetEase(Ease::OutBack); break;
        case EUIAnim::ScaleOut: ScaleTo(target.Get(), 0, seconds).SetEase(Ease::InBack); break;
        default: co_return;
    }
    co_await Seconds(seconds);
}

}  // namespace GameFramework
