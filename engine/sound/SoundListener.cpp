#include "engine/sound/SoundListener.h"

#include "engine/scene/SceneObject.h"
#include "engine/sound/Sound.h"

namespace engine {

namespace {

std::vector<SoundListener*>& Listeners() {
    static auto& listeners = *new std::vector<SoundListener*>;
    return listeners;
}

constexpr float speedOfSound = 343;  // units a second
constexpr float nearest = 1;         // closer than that nothing is louder
constexpr float farEar = 0.8f;       // how much the ear on the other side loses at most

}  // namespace

void SoundListener::OnEnabled() {
    before = Owner()->Position();
    Listeners().push_back(this);
}
void SoundListener::OnDisabled() { std::erase(Listeners(), this); }

void SoundListener::Step(float seconds) {
    if (Listeners().empty() || seconds <= 0) return;
    SoundListener& ears = *Listeners().back();
    const Vec3 now = ears.Owner()->Position();
    ears.velocity = (now - std::exchange(ears.before, now)) / seconds;
}

SoundListener::Heard SoundListener::Hear(const SoundSource& source, Vec3 moved, float seconds) {
    if (Listeners().empty()) return {};
    const SoundListener& ears = *Listeners().back();
    const Vec3 way = source.Owner()->Position() - ears.Owner()->Position();
    const float distance = way.Length();
    const Vec3 towards = distance > 0 ? way / distance : Vec3();
    const float volume = nearest / std::max(nearest, distance);
    const float side = Dot(way, ears.Owner()->Right()) / std::max(nearest, distance) * farEar;

    Heard heard;
    heard.left = Lerp(1.f, volume * std::min(1.f, 1 - side), source.spatial);
    heard.right = Lerp(1.f, volume * std::min(1.f, 1 + side), source.spatial);
    const Vec3 velocity = seconds > 0 ? moved / seconds : Vec3();
    const auto along = [&](Vec3 speed) {
        return std::clamp(Dot(speed, towards) * source.doppler, -speedOfSound / 2, speedOfSound / 2);
    };
    heard.pitch = Lerp(1.f, (speedOfSound + along(ears.velocity)) / (speedOfSound + along(velocity)), source.spatial);
    return heard;
}

}  // namespace engine
