#include "shell/widgets/TargetedParticleSpawner.h"

#include "engine/base/Random.h"
#include "engine/scene/SceneObject.h"

namespace UI {

TargetedParticleSpawner::TargetedParticleSpawner() {
    playsAtOnce = false;
    rate = 0;
    most = static_cast<int>(Most);
    // a moment of freedom, then ever faster home
    m_AttractionCurve.keys = {{0, 0}, {0.25f, 0}, {1, 1, 2.6f, 0}};
    m_SpeedFactor.keys = {{0, 1}, {1, 0.4f}};
}

// --- bursts ---

Vec2 TargetedParticleSpawner::RandomSpawnDirection() const {
    const float angle = ToRadians(Random::I().Range(-0.5f, 0.5f) * m_ShapeAngle + m_ShapeDirection);
    return {std::cos(angle), std::sin(angle)};
}

void TargetedParticleSpawner::EmitParticleAtPositionToTarget(Vec3 source, Vec3 target, int count,
                                                             std::function<void()> arrived,
                                                             std::function<void()> allArrived) {
    const Vec2 from = Owner()->ToLocal(source), to = Owner()->ToLocal(target);
    Burst burst{{}, std::move(arrived), std::move(allArrived)};
    const size_t before = Living().size();
    Emit(count);
    for (size_t i = before; i < Living().size(); ++i) {
        Particle& particle = Living()[i];
        particle.position = from;
        if (m_LifetimeDependingOnDistance) particle.life *= std::max(Distance(from, to), 0.01f);
        flights.push_back({from, to, RandomSpawnDirection(),
                           to.Length() / particle.life * Random::I().Range(m_SpeedSpread.x, m_SpeedSpread.y)});
        burst.left.push_back(particle.life);
    }
    if (!burst.arrived) burst.left.clear();
    bursts.push_back(std::move(burst));
}

void TargetedParticleSpawner::EmitParticleAtPosition(Vec3 source, int count, std::function<void()> arrived,
                                                     std::function<void()> allArrived) {
    if (m_Target)
        EmitParticleAtPositionToTarget(source, m_Target->Position(), count, std::move(arrived), std::move(allArrived));
}

void TargetedParticleSpawner::SpawnParticles() { EmitParticleAtPosition(Owner()->Position(), 10); }

// --- the flight ---

Vec2 TargetedParticleSpawner::PlaceOf(const Flight& flight, float age, float life) const {
    const float part = age / life;
    const Vec2 free = flight.from + flight.way * (flight.speed * m_SpeedFactor.At(part) * age);
    return free + (flight.to - free) * std::clamp(m_AttractionCurve.At(part), 0.f, 1.f);
}

void TargetedParticleSpawner::OnUpdate() {
    if (flights.empty() && bursts.empty()) return;
    const float seconds = Clock::I().unscaledDelta;
    std::vector<Particle>& living = Living();
    size_t kept = 0;
    for (size_t i = 0; i < living.size(); ++i) {
        Particle& particle = living[i];
        particle.age += seconds;
        particle.angle += particle.spin * seconds;
        if (particle.age >= particle.life) continue;
        particle.position = PlaceOf(flights[i], particle.age, particle.life);
        flights[kept] = flights[i];
        living[kept++] = particle;
    }
    const bool landed = kept == 0 && !flights.empty();
    living.resize(kept);
    flights.resize(kept);
    Refresh();
    CallArrivals(seconds);
    if (landed && flights.empty()) Complete();
}

/// Whoever is called may let more fly, or clear all: so the calls come last.
void TargetedParticleSpawner::CallArrivals(float seconds) {
    std::vector<std::function<void()>> calls;
    std::erase_if(bursts, [&](Burst& burst) {
        std::erase_if(burst.left, [&](float& left) {
            left -= seconds;
            if (left <= 0) calls.push_back(burst.arrived);
            return left <= 0;
        });
        if (burst.left.empty() && burst.allArrived) calls.push_back(burst.allArrived);
        return burst.left.empty();
    });
    for (const auto& call : calls) call();
}

void TargetedParticleSpawner::Clear() {
    Stop(true);
    flights.clear();
    CallArrivals(std::numeric_limits<float>::infinity());
    Complete();
}

void TargetedParticleSpawner::Complete() {
    if (const auto done = std::exchange(OnAllCompleted, nullptr)) done();
}

void TargetedParticleSpawner::OnDisabled() {
    Particles::OnDisabled();
    Clear();
}

}  // namespace UI
