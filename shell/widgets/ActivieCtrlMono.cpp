#include "shell/widgets/ActivieCtrlMono.h"

#include "engine/canvas/Groups.h"
#include "engine/scene/SceneObject.h"

void ActivieCtrlMono::Prepare() {
    if (std::exchange(isPrepared, true)) return;
    if (isSingleGraphics) {
        if (auto* graphic = Owner()->Get<Graphic>()) graphic->touchable = raycastTarget;
    } else {
        auto* group = Owner()->GetOrAdd<AlphaGroup>();
        group->SetTouchable(interactabel);
        group->blocks = blocksRaycasts;
    }
    SetActive(defaultAlpha == 1);
}

void ActivieCtrlMono::SetActive(bool show) {
    Prepare();  // it may be shown before its object has ever been active
    const float alpha = show ? 1.f : 0.f;
    if (auto* graphic = isSingleGraphics ? Owner()->Get<Graphic>() : nullptr)
        graphic->SetAlpha(alpha);
    else if (auto* group = isSingleGraphics ? nullptr : Owner()->Get<AlphaGroup>())
        group->SetAlpha(alpha);
    else
        return;
    isActive = show;
}

void WaitFrameShow::OnCreated() {
    if (activieCtrlMonos.empty())
        for (ActivieCtrlMono* element : Owner()->GetAllBelow<ActivieCtrlMono>(true))
            activieCtrlMonos.push_back(element);
}

void WaitFrameShow::ShowOperaObjs(bool show) {
    for (const Ref<ActivieCtrlMono>& element : activieCtrlMonos)
        if (element) element->SetActive(show);
}

void WaitFrameShow::OnUpdate() {
    if (!isAutoShow) return;
    if (showTimer < static_cast<float>(autoShowMT) / 1000) {
        showTimer += Clock::I().delta;
    } else if (showTimer > 0) {
        ShowOperaObjs(true);
        isAutoShow = false;
    }
}
