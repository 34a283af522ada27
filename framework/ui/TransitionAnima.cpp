#include "framework/ui/TransitionAnima.h"

#include "engine/assets/Assets.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Groups.h"
#include "engine/canvas/Image.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Scenes.h"
#include "engine/tween/Tween.h"

namespace GameFramework {

TransitionAnima& TransitionAnima::I() {
    if (!instance) instance = CreateView();
    return *instance;
}

TransitionAnima* TransitionAnima::CreateView() {
    SceneObject* root = SceneObject::Make("TransitionAnimaView");
    Scenes::KeepAlways(root);
    auto* made = root->Add<TransitionAnima>();
    root->Add<Canvas>()->SetSorting("Top", 9999);

    SceneObject* cover = SceneObject::Make("imgObj", root);
    cover->SetSize({4000, 4000});
    made->receiver = root->Add<PointerReceiver>();
    made->image = cover->Add<Image>();
    made->image->SetColor(Color::Clear());
    if (auto* picture = BuiltIn::Load<Template>("UI/GameCover")) {
        made->loading = picture->Make(root)->GetOrAdd<AlphaGroup>();
        made->SetAlpha(0);
        made->loading->Owner()->SetActive(false);
    }
    return made;
}

void TransitionAnima::Turn(TransitionAnimaType to, std::function<void()> over) {
    if (currentState == to) {
        if (over) over();
        return;
    }
    currentState = to;
    PlayFade(to == TransitionAnimaType::Show, std::move(over));
}

void TransitionAnima::PlayFade(bool isShow, std::function<void()> over) {
    SetSeen(true);
    const int fade = ++newestFade;
    image->SetColor(Color::Black());
    SetAlpha(isShow ? 1 : 0);
    // Fades may overlap: all callbacks run, but only the newest fade touches the cover. What it uncovers needs a moment
    // to stand there: until then black would be seen.
    Tween::Run(
        [this, fade, isShow](float part) {
            if (fade == newestFade) SetAlpha(isShow ? std::min(1.f, 3 - 3 * part) : part);
        },
        0.5f)
        .SetUnscaled()
        .Under(this)
        .OnComplete([this, fade, isShow, over = std::move(over)] {
            Guarded("TransitionAnima", [&] {
                if (over) over();
            });
            if (isShow && fade == newestFade) SetSeen(false);
        });
}

void TransitionAnima::SetAlpha(float alpha) {
    image->SetAlpha(
        loading && alpha < 1 ? 0 : alpha);  // half of both would darken the screen on its way to a bright picture
    if (loading) loading->SetAlpha(alpha);
}

void TransitionAnima::SetSeen(bool on) {
    if (loading) loading->Owner()->SetActive(on);
    receiver->SetEnabled(on);
    image->SetEnabled(on);
}

}  // namespace GameFramework
