#pragma once
#include "engine/canvas/Particles.h"
#include "shell/widgets/AnimationCurve.h"

namespace UI {

/// Particles that burst out of one point and are drawn to another: coins on their way to the purse. Points are places
/// in the world. Nothing flies but by the operations below.
///
///     coins->EmitParticleAtPositionToTarget(button->Position(), purse->Position(), 10, [this] { CountOne(); });
class TargetedParticleSpawner : public Particles {
public:
    Ref<SceneObject> m_Target;
    AnimationCurve m_AttractionCurve;  // over the life: how far the free flight is pulled onto the target, 0 to 1
    AnimationCurve m_SpeedFactor;      // over the life: of the free flight
    Vec2 m_SpeedSpread{1, 1};          // each particle has its own factor between these
    float m_ShapeAngle = 360, m_ShapeDirection = 0;  // the fan in which they start, in degrees; 0 is to the right
    bool m_LifetimeDependingOnDistance = false;
    FIELDS_OF(Particles, m_Target, m_AttractionCurve, m_SpeedFactor, m_SpeedSpread, m_ShapeAngle, m_ShapeDirection,
              m_LifetimeDependingOnDistance)

    TargetedParticleSpawner();

    /// `arrived` runs for each particle, `allArrived` once behind the last of them.
    void EmitParticleAtPositionToTarget(Vec3 source, Vec3 target, int count, std::function<void()> arrived = {},
                                        std::function<void()> allArrived = {});
    void EmitParticleAtPosition(Vec3 source, int count, std::function<void()> arrived = {},
                                std::function<void()> allArrived = {});
    void SpawnParticles();
    /// Nothing flies any more; what waited for an arrival runs now.
    void Clear();
    /// Once, when nothing flies any more.
    std::function<void()> OnAllCompleted;

    void OnUpdate() override;
    void OnDisabled() override;

private:
    static constexpr size_t Most = 1000;
    struct Flight {
        Vec2 from, to, way;
        float speed;
    };
    struct Burst {
        std::vector<float> left;  // seconds to each arrival
        std::function<void()> arrived, allArrived;
    };
    Vec2 RandomSpawnDirection() const;
    Vec2 PlaceOf(const Flight& flight, float age, float life) const;
    void CallArrivals(float seconds);
    void Complete();

    std::vector<Flight> flights;  // one for each living particle, in their order
    std::vector<Burst> bursts;
};

}  // namespace UI
