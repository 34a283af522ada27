/*
 * Gives a street its short effects: cars that fall onto the board, bursts of particles and a
 * dimming of the sun. DropIn and Burst keep nothing between calls. Gloom notes the sun's own
 * values in Begin, scales them in Shade and puts them back in End.
 */
#include "common/street/StreetMood.h"

#include "engine/scene/SceneObject.h"

namespace CommonGameModule {

void DropIn(const std::vector<CarBody>& cars) {
    constexpr float height = 3, seconds = 0.3f, sweep = 0.3f, begin = 0.12f;  // the curtain is still opening
    float near = 1e9f, far = -1e9f;
    for (const CarBody& car : cars) {
        const float place = car.body ? car.body->Position().z : 0;
        near = std::min(near, place), far = std::max(far, place);
    }
    for (const CarBody& car : cars) {
        SceneObject* body = car.body.Get();
        if (!body) continue;
        // The farthest car gets 0 and the nearest 1, so over a depth of 20 they start after 0.12
        // and 0.42 seconds. The least divisor of 1 avoids a division by zero when all are level.
        const float part = (far - body->Position().z) / std::max(far - near, 1.f);
        Tween::StopAll(body);  // it may still fall, as a board can come to light twice
        body->SetLocalPosition({0, height, 0});
        Tween::Run(
            [body](float done) {
                body->SetLocalPosition({0, height * (1 - done * done), 0});
            },
            seconds)
            .SetEase(Ease::Linear)
            .SetDelay(begin + sweep * part)
            .Under(body)
            .OnComplete([springs = car.springs] {
                if (springs) springs->Boarded();
            });
    }
}

void Burst(WorldParticles* bits, Vec3 at, int count) {
    if (!bits) return;
    bits->Owner()->SetPosition(at);
    bits->Emit(count);
}

void Gloom::Begin(Sun* over) {
    // Restores the sun first, so that a second Begin doesn't take dimmed values for the real ones.
    End();
    sun = over;
    if (!sun) return;
    saturation = sun->saturation, light = sun->light;
    fading = Tween::Run([this](float part) { Shade(part); }, 0.65f).Under(over);
}

void Gloom::End() {
    fading.Stop();
    Shade(0);
    sun = nullptr;
}

void Gloom::Shade(float part) {
    if (!sun) return;
    sun->saturation = saturation * (1 - 0.45f * part);
    sun->light = light * (1 - 0.25f * part);
}

}  // namespace CommonGameModule
