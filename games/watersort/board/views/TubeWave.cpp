#include "games/watersort/board/views/TubeWave.h"

#include "engine/canvas/Particles.h"
#include "framework/core/pools/NormalPool.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/board/CupItemCtrl.h"
#include "games/watersort/data/ConfigHelper.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/modes/BoardLook.h"

namespace DrombPuzzle {

namespace {

constexpr const char *splashPath = "effect/ui/jyv_effect_shuihua", *bubblePath = "effect/ui/jyv_effect_bubble_white";

}  // namespace

void TubeWave::SetSize(Vec2 size) {
    SceneObject* wave = imgReceiveWave.Object();
    if (!wave) return;
    wave->SetSize(size);
    wave->SetAnchoredPosition({});
    wave->SetActive(false);
}

void TubeWave::SetReceiveParShow(bool show, Color colour) {
    if (!imgReceiveWave) return;
    imgReceiveWave->SetColor(colour);
    if (!show && bubbles) bubbles->SetParent(view->gameObject.Get());  // outlives the hidden wave
    imgReceiveWave.Object()->SetActive(show);
    SetWaterWavePar(show);
}

void TubeWave::SetReceiveWavePos(float fill, int capacity, float layerHeight) {
    if (!imgReceiveWave) return;
    const auto layers = static_cast<float>(capacity);  // each overlaps the one below by a unit
    imgReceiveWave.Object()->SetAnchoredPosition({0, fill * layerHeight * layers - layers});
    imgReceiveWave->Refresh();
}

void TubeWave::SetWaterWavePar(bool show) {
    if (!show) {
        GiveBack(splash);
        GiveBack(own);
        return FadeBubbles();
    }
    if (!splash) {
        const CupSizeVConfig* tube = BoardLook::Now().TubeRow();
        Spawn(tube ? tube->waveEffABPath : splashPath, &TubeWave::splash);
    }
    if (!own && !ownEffect.empty()) Spawn(ownEffect, &TubeWave::own);
    if (!Switches().isAddBubbyEff) return;
    bubbleTween.Stop();
    if (!bubbles) return Spawn(bubblePath, &TubeWave::bubbles);
    SetBubbleAlpha(1);
    bubbles->SetParent(imgReceiveWave.Object());
    bubbles->SetLocalPosition({0, imgReceiveWave.Object()->Size().y / 2, 0});
}

void TubeWave::Spawn(const std::string& path, Ref<SceneObject> TubeWave::*slot) {
    Pool().SpawnFor(this, path, [this, slot](SceneObject* object) { return Take(object, slot); });
}

bool TubeWave::Take(SceneObject* object, Ref<SceneObject> TubeWave::*slot) {
    object->SetParent(GameServices::I().UIRootRect(), Keep::Local);
    SceneObject* wave = recycled ? nullptr : imgReceiveWave.Object();
    if (!wave || this->*slot || !wave->Active()) return false;
    this->*slot = object;

    const CupSizeAdpatSystem& sizes = CupCtrl::Instance().cupSizeAdpatSystem;
    Color colour = imgReceiveWave->color;
    float scale = sizes.cupWaterWaveParScupW_value.CurValue01();
    if (slot != &TubeWave::splash) {
        colour = ConfigHelper::NameToParColor(ConfigHelper::ColorToName(colour));
        scale = sizes.cupWaterWavePar02ScupW_value.CurValue01();
    }
    for (Particles* particles : object->GetAllBelow<Particles>(true)) particles->startColor = colour;
    object->SetParent(wave, Keep::Local);
    object->SetLocalPosition({0, wave->Size().y / 2, 0});
    object->SetLocalEuler({});
    object->SetLocalScale(scale);
    return true;
}

void TubeWave::GiveBack(Ref<SceneObject>& object) {
    if (SceneObject* held = std::exchange(object, nullptr).Get()) Pool().UnSpawn(held);
}

void TubeWave::FadeBubbles() {
    if (!bubbles) return;
    if (cup && cup->IsCom()) return GiveBack(bubbles);
    bubbleTween.Stop();
    SetBubbleAlpha(1);
    bubbleTween = Tween::To([] { return 1.f; }, [this](float alpha) { SetBubbleAlpha(alpha); }, 0.8f, 1)
                      .OnComplete([this] { GiveBack(bubbles); })
                      .Under(this);
}

void TubeWave::SetBubbleAlpha(float alpha) {
    Particles* particles = bubbles ? bubbles->GetBelow<Particles>(true) : nullptr;
    if (!particles) return;
    if (cup && cup->IsCom()) return bubbleTween.Complete();
    particles->startColor = particles->startColor.WithAlpha(alpha);
}

void TubeWave::Recycle() {
    recycled = true;
    bubbleTween.Complete();
    for (auto* effect : {&splash, &bubbles, &own}) GiveBack(*effect);
}

}  // namespace DrombPuzzle
