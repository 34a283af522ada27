#include "games/drawline/play/cars/LostCar.h"

#include "common/landscape/Earth.h"
#include "engine/draw/ContactShade.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/physics/Physics2D.h"
#include "engine/scene/Scenes.h"
#include "engine/tween/Tween.h"
#include "framework/data/effects/EffectModule.h"
#include "games/drawline/level/GameContext.h"
#include "games/drawline/play/cars/CarView.h"
#include "games/drawline/play/cars/CarVoice.h"
#include "games/drawline/play/props/Tags.h"

namespace Proj_Quib {

namespace {

constexpr float seconds = 1.2f;  // a little longer than the level takes to come

/// Upright, whatever it lay on, a moment later.
Vec3 Upright(float turned, float at) { return {0, 0, turned * std::max(0.f, 1 - at * 5)}; }

void CloseEyes(SceneObject& car, float open) {
    for (const char* name : {"EyeLeft", "EyeRight"})
        if (SceneObject* eye = car.FindDeep(name)) eye->SetLocalScale({1, open, 1});
}

/// Half under water, and clear of its banks where there is room.
Vec3 Afloat(Vec3 car) {
    constexpr float half = 1.15f, draught = 0.6f;
    for (const Water* water : Scenes::FindComponents<Water>()) {
        if (car.x < water->from - half || car.x > water->to + half) continue;
        const float middle = (water->from + water->to) / 2, room = std::max(0.f, (water->to - water->from) / 2 - half);
        return {std::clamp(car.x, middle - room, middle + room), water->level - draught, car.z};
    }
    return car;
}

/// Bobs, looks unamused, and spits.
void Swim(SceneObject& car, Vec3 from, float turned, float at) {
    const Vec3 place = Lerp(from, Afloat(from), std::min(1.f, at * 5));
    car.SetPosition(place + Vec3(0, 0.1f * std::sin(at * 1.6f * 2 * Pi), 0));
    car.SetLocalEuler(Upright(turned, at) + Vec3(0, 0, 5 * std::sin(at * 1.6f * 2 * Pi + 1)));
    CloseEyes(car, at < 0.25f ? 1 : 0.5f);
}

/// Like a balloon that has lost its knot.
void FlyOff(SceneObject& car, Vec3 from, float turned, float at) {
    const float way = Clamp01((at - 0.1f) / 0.75f);
    car.SetPosition(from + Vec3(1.3f * std::sin(way * 2 * Pi), 5.8f * way * way + 0.5f * std::sin(way * 2 * Pi), 0));
    car.SetLocalEuler({0, 0, turned - 720 * way});
    const float side = car.LocalScale().x < 0 ? -1.f : 1.f, size = at < 0.1f ? 1.15f : 1 - 0.7f * way;
    car.SetLocalScale({side * size, size, size});
    if (way >= 1) car.SetActive(false);
}

/// Thrown up a little, and down to the ground; then it blinks twice.
void Sit(SceneObject& car, Vec3 from, float turned, float at) {
    constexpr int ground = 1 | 1 << Tags::LineLayer;
    const Hit2D below = Physics2D::Ray(Vec2(from) + Vec2(0, 0.3f), {0, -1}, 5, ground);
    const float flight = Clamp01(at / 0.36f), fall = below ? from.y - below.point.y : 0;
    car.SetPosition(from + Vec3(0, 4 * 0.8f * flight * (1 - flight) - fall * flight * flight, 0));
    car.SetLocalEuler(Upright(turned, at));
    const auto blinks = [at](float begin) { return at > begin && at < begin + 0.1f; };
    CloseEyes(car, blinks(0.44f) || blinks(0.76f) ? 0.1f : 1);
}

}  // namespace

void ShowLostCar(const SceneObject& car, Mishap::End end) {
    const CarView* view = car.GetBelow<CarView>(true);
    if (!view) return;
    SceneObject* lost = SceneObject::Make("LostCar");
    lost->SetPosition(car.Position());
    lost->SetLocalScale(car.LocalScale());
    SceneObject* picture = view->Owner()->Copy(lost);
    DestroyNow(picture->Get<CarView>());
    DestroyNow(picture->Get<CarVoice>());
    for (ContactShade* shade : picture->GetAllBelow<ContactShade>()) shade->SetEnabled(false);  // it flies, or swims
    if (end == Mishap::End::Sooty)
        for (MeshRenderer* part : picture->GetAllBelow<MeshRenderer>()) part->color = Color::Hex(0x4a434f);
    const auto play = end == Mishap::End::Swims ? Swim : end == Mishap::End::FliesOff ? FlyOff : Sit;
    const float turned = WrapDegrees(car.LocalEuler().z);
    const auto step = [=, from = car.Position()](float part) { play(*lost, from, turned, part * seconds); };
    Tween::Run(step, seconds).SetEase(Ease::Linear).Under(lost);
    if (end == Mishap::End::Swims)
        Tween::Call(
            [lost] { GameFramework::EffectModule::I().Show(Effects::Spit, lost->Position() + Vec3(0, 1, 0), nullptr); },
            0.5f)
            .Under(lost);
    GameContext::Shake(0.09f);
}

}  // namespace Proj_Quib
