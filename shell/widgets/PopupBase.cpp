#include "shell/widgets/PopupBase.h"

void PopOpen(SceneObject* target, std::function<void()> onComplete, bool useScaledTime) {
    constexpr float StartScale = 0.5f, Seconds = 0.2f;
    if (!target) {  // a screen whose design lacks its body must still be closable
        if (onComplete) onComplete();
        return;
    }
    Tween::StopAll(target);
    target->SetLocalScale(StartScale);
    ScaleTo(target, 1, Seconds)
        .SetUnscaled(!useScaledTime)
        .OnBegin([target = Ref(target)] { target->SetActive(true); })
        .OnComplete(std::move(onComplete));
}

void PopupBase::InitializeComponent() {
    BaseUI::InitializeComponent();
    if (obj) obj->SetActive(false);
}

void PopupBase::OpenLater() {
    BaseUI::OpenLater();
    PopOpen(obj.Get(), scope.Guard([this] { RegisterClickEvents(); }));
}
