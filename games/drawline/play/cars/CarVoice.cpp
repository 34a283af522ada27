#include "games/drawline/play/cars/CarVoice.h"

#include "engine/physics/Physics2D.h"
#include "engine/physics/Shapes2D.h"
#include "engine/scene/SceneObject.h"
#include "framework/data/audio/UIAudioManager.h"
#include "framework/data/effects/EffectModule.h"
#include "games/drawline/data/Effects.h"
#include "games/drawline/data/Sounds.h"
#include "games/drawline/play/cars/Car.h"
#include "games/drawline/play/cars/CarView.h"
#include "games/drawline/play/props/Tags.h"

using namespace GameFramework;

namespace Proj_Quib {

void CarVoice::OnFirstFrame() {
    car = Owner()->GetAbove<Car>(true);
    view = Owner()->Get<CarView>();
}

void CarVoice::OnUpdate() {
    if (!car || !car->rig() || !view) return;
    const Vec2 velocity = car->rig()->Velocity(), at = car->Owner()->Position();
    const float fell = std::exchange(fallSpeed, velocity.y);
    if (velocity.y - fell > 1.5f && fell < -1.5f) Land(at, fell);
    bravely -= Clock::I().delta;
    if (std::abs(velocity.x) < 0.4f || !car->IsCanBoom()) {
        view->onLine = false;
        return Roll(false);
    }
    constexpr int line = 1 << Tags::LineLayer, road = line | 1;
    const auto below = [at](float aside, float down, int layers) {
        const Hit2D hit = Physics2D::Ray(at + Vec2(aside, 0.6f), {0, -1}, 0.6f + down, layers);
        // A line that is still drawn carries nobody.
        return hit && !(hit.shape->trigger && hit.shape->Owner()->Layer() == Tags::LineLayer);
    };
    // There are gaps between the pieces of a line.
    offLine = below(0, 0.3f, line) ? 0 : offLine + Clock::I().delta;
    view->onLine = offLine < 0.15f;
    Roll(view->onLine);
    // Beyond its own outline, which lies among the obstacles.
    const float ahead = velocity.x > 0 ? 1 : -1;
    if (bravely > 0 || velocity.y < -1) return;
    for (float far : {1.3f, 1.42f, 1.57f})
        if (below(far * ahead, 2, road)) return;
    bravely = 2;
    UIAudioManager::PlaySound(Sounds::Gulp);
    view->Frighten();
}

void CarVoice::Roll(bool on) {
    if (on == (rolling != 0)) return;
    if (on)
        rolling = UIAudioManager::PlaySound(Sounds::Rolling);
    else
        UIAudioManager::Instance().StopParallelAudioByGUID(std::exchange(rolling, 0));
}

void CarVoice::Land(Vec2 at, float fall) {
    const auto now = static_cast<float>(Clock::I().time);
    if (now < quietUntil) return;
    quietUntil = now + 0.3f;
    UIAudioManager::PlayVaried(Sounds::CarLands);
    if (fall < -2.5f) EffectModule::I().Show(Effects::Dust, at, nullptr);
}

}  // namespace Proj_Quib
