#include "games/drawline/line/PencilView.h"

#include "engine/tween/Tween.h"
#include "framework/data/audio/UIAudioManager.h"
#include "games/drawline/data/Sounds.h"

using GameFramework::UIAudioManager;

namespace Proj_Quib {

void PencilView::Down(Vec2 at) {
    Tween::StopAll(Owner());
    place = at;
    held = true, empty = scraped = false;
    speed = trembling = 0;
    Owner()->SetLocalPosition({at, -0.15f});
    Owner()->SetLocalScale(0.55f);
    Owner()->SetActive(true);
    ScaleTo(Owner(), 1, 0.1f).SetEase(Ease::OutBack);
}

void PencilView::Follow(Vec2 at, Vec2 finger) {
    const float seconds = std::max(Clock::I().delta, 1e-3f);
    speed += ((at.x - place.x) / seconds - speed) * std::min(1.f, seconds * 15);
    place = at;
    if (empty || Distance(at, finger) <= 0.25f) return;
    trembling = 0.3f;
    if (!std::exchange(scraped, true)) UIAudioManager::PlaySound(Sounds::PencilScrapes);
}

void PencilView::SetEmpty() {
    if (!std::exchange(empty, true)) UIAudioManager::PlaySound(Sounds::PencilEmpty);
}

void PencilView::OnUpdate() {
    if (!held) return;
    const float seconds = Clock::I().delta;
    clock += seconds;
    trembling = std::max(0.f, trembling - seconds);
    // Leans towards the middle, so that it never hides the car's face.
    const float wanted = 9 * place.x * 0.25f - 16 + std::clamp(2.2f * speed, -20.f, 20.f);
    for (int i = 0; i < 8; ++i) lean.Step(-wanted, 6, 0.45f, seconds / 8);
    const float shake =
        empty ? 9 * std::sin(clock * 2 * Pi * 11) : 4 * trembling / 0.3f * std::sin(clock * 2 * Pi * 14);
    Owner()->SetLocalPosition({place, -0.15f});
    Owner()->SetLocalEuler({0, 0, lean.value + shake});
}

void PencilView::Lift() {
    if (!std::exchange(held, false)) return;
    MoveLocalTo(Owner(), {place + Vec2(0, 0.9f), -0.15f}, 0.2f);
    ScaleTo(Owner(), 0, 0.2f).SetEase(Ease::InQuad).OnComplete([object = Ref(Owner())] {
        if (object) object->SetActive(false);
    });
}

}  // namespace Proj_Quib
