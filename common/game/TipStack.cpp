#include "common/game/TipStack.h"

#include "engine/canvas/Text.h"
#include "engine/tween/Tween.h"

namespace CommonGameModule {

void PlayTipAnima(SceneObject* tip, TipAnima kind, ShowUIType type, float seconds) {
    if (!tip) return;
    const bool in = type == ShowUIType::ShowIn;
    const auto scale = [&](Vec3 hidden) {
        if (in) tip->SetLocalScale(hidden);
        ScaleTo(tip, in ? Vec3(1, 1, 1) : hidden, seconds).SetUnscaled();
    };
    switch (kind) {
        case TipAnima::TipAnima_None: break;
        case TipAnima::TipAnima_Scale: scale({0, 0, 0}); break;
        case TipAnima::TipAnima_ScaleX: scale({0, 1, 1}); break;
        case TipAnima::TipAnima_ScaleY: scale({1, 0, 1}); break;
        case TipAnima::TipAnima_Alpha:
            for (Graphic* graphic : tip->GetAllBelow<Graphic>(true)) {
                const float own = graphic->color.a;
                if (in) graphic->SetAlpha(0);
                FadeTo(graphic->Owner(), in ? own : 0, seconds).SetUnscaled();
            }
    }
}

void TipStack::Begin(SceneObject* tipTemplate, const Style& look, const std::string& first) {
    copied = tipTemplate;
    style = look;
    if (!copied) return;
    copied->SetActive(false);
    if (!first.empty()) Push(first);
    for (const std::string& text : std::exchange(early, {})) Push(text);
}

SceneObject* TipStack::Write(const SceneObject* copied, const std::string& text) {
    SceneObject* tip = copied->Copy(copied->Parent());
    tip->SetActive(true);
    if (Text* shown = tip->GetBelow<Text>(true)) shown->SetText(text);
    return tip;
}

void TipStack::Push(const std::string& text) {
    if (!copied) return early.push_back(text);
    const Text* last = tips.empty() || !tips.back() ? nullptr : tips.back()->GetBelow<Text>(true);
    const bool again = last && last->text == text;
    if (again) {  // it stands there once, and doesn't blink
        Destroy(tips.back());
        tips.pop_back();
    }
    SceneObject* tip = Write(copied.Get(), text);
    tips.emplace_back(tip);
    scope.Start(Live(tip, again ? TipAnima::TipAnima_None : style.in));
    if (static_cast<int>(tips.size()) > style.most) scope.Start(Remove(tips.front()));
    MoveUp();
}

void TipStack::HideAll() {
    early.clear();
    for (const auto& tip : std::exchange(tips, {})) Destroy(tip);
}

void TipStack::MoveUp() {
    const float lowest = copied->AnchoredPosition().y, height = copied->Size().y;
    for (size_t i = 0; i + 1 < tips.size(); ++i)
        if (tips[i])
            MoveAnchoredAxisTo(tips[i].Get(), Axis::Y, lowest + height * static_cast<float>(tips.size() - 1 - i),
                               style.comes)
                .SetUnscaled();
}

Routine TipStack::Live(Ref<SceneObject> tip, TipAnima in) {
    PlayTipAnima(tip.Get(), in, ShowUIType::ShowIn, style.comes);
    co_await RealSeconds(style.comes + style.stays);
    scope.Start(Remove(tip));
}

Routine TipStack::Remove(Ref<SceneObject> tip) {
    constexpr double Delay = 0.1;
    if (!tip) co_return;
    PlayTipAnima(tip.Get(), style.out, ShowUIType::ShowOut, style.comes);
    co_await RealSeconds(Delay);
    if (!tip) co_return;
    std::erase(tips, tip);
    Destroy(tip);
}

}  // namespace CommonGameModule
