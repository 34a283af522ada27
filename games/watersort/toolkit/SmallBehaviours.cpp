#include "games/watersort/toolkit/SmallBehaviours.h"

#include "engine/base/Texts.h"
#include "engine/scene/Scenes.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/data/Lists.h"
#include "games/watersort/data/ProcessControl.h"
#include "shell/widgets/LetRest.h"

namespace DrombPuzzle {

// --- pressed buttons ---

void BtnChildGray::OnCreated() {
    button = Owner()->Get<Button>();
    if (button) tint = std::exchange(button->pressed, button->normal);  // which would tint its own picture twice
}

void BtnChildGray::OnEnabled() {
    pressTween.Stop();
    Restore();
    Owner()->SetLocalScale(1);
}

void BtnChildGray::OnDisabled() {
    pressTween.Stop();
    Owner()->SetLocalScale(1);
}

void BtnChildGray::Scale(float to) {
    pressTween.Stop();
    pressTween = ScaleTo(Owner(), to, 0.1f).SetUnscaled().Under(this);
}

void BtnChildGray::OnPress(PointerEvent&) {
    constexpr float Small = 0.9f;
    if (!CanPress()) return;
    if (isOpenGrayAnim && savedColors.empty())
        for (Graphic* graphic : Owner()->GetAllBelow<Graphic>()) {
            const Color own = graphic->color;
            savedColors.emplace_back(graphic, own);
            graphic->SetColor({own.r * tint.r, own.g * tint.g, own.b * tint.b, own.a});
        }
    if (isOpenScaleAnim && Owner()->LocalScale().x == 1) Scale(Small);
}

void BtnChildGray::OnRelease(PointerEvent&) {
    Restore();
    if (isOpenScaleAnim) Scale(1);
}

void BtnChildGray::Restore() {
    for (const auto& [graphic, color] : std::exchange(savedColors, {}))
        if (graphic) graphic->SetColor(color.WithAlpha(graphic->color.a));
}

// --- what costs something ---

void RestsUnderWindows::OnEnabled() {
    GameFramework::MsgDispatcher::AddEventListener(GameFramework::GlobalEventType::CloseUI,
                                                   Bind<&RestsUnderWindows::OnWindowClosed>(this));
}

void RestsUnderWindows::OnDisabled() {
    GameFramework::MsgDispatcher::RemoveEventListener(GameFramework::GlobalEventType::CloseUI,
                                                      Bind<&RestsUnderWindows::OnWindowClosed>(this));
}

void RestsUnderWindows::OnWindowClosed(const Args&) { LetRest(Owner()); }

// --- endless sounds ---

void AudioSpecialDeal::OnEnabled() { secondTimer.AddTimeCount({}, Bind<&AudioSpecialDeal::Check>(this)); }

void AudioSpecialDeal::OnDisabled() {
    audioRoot = nullptr;
    secondTimer.RemoveTimeCount();
}

void AudioSpecialDeal::Check() {
    constexpr std::string_view prefix = "loop_";
    if (!audioRoot)
        for (SceneObject* top : Scenes::Tops())
            if (top->Name() == "AudioRoot") audioRoot = top;
    const SceneObject* holder = audioRoot ? audioRoot->Child(0) : nullptr;
    const GameServices* services = GameServices::TryGet();
    if (!holder || !services) return;
    for (int place = holder->ChildCount() - 1; place >= 0; --place) {
        const std::string& name = holder->Child(place)->Name();
        const auto playing = StartsWith(name, prefix) ? ParseInt(name.substr(prefix.size())) : std::nullopt;
        if (playing && !Contains(services->curPlayAudioID_Loop, *playing)) DestroyNow(holder->Child(place));
    }
}

void VideoVersionHide::OnCreated() {
    for (const Ref<SceneObject>& object : objs)
        if (object) object->SetActive(!ProcessControl::I().isVideoStickModel);
}

}  // namespace DrombPuzzle
