#pragma once
#include "engine/scene/SceneObject.h"
#include "framework/core/machines/FsmManager.h"

namespace Proj_Tavik {

struct PatrolConfig;

/// Somebody who goes round and round the same points of the city, and waits at them.
class IPatrolCharacter : public Component {
public:
    enum class PatrolState : int { Idle, Run };

    /// In any order; the first one is where it stands now.
    void SetPatrolData(std::vector<const PatrolConfig*> rows);
    Vec3 GetCurPatrolPos() const;
    /// To the next point, at that point's own pace.
    void ReSetPatrolPos();
    virtual void ExecuteIdel() {}
    virtual void ExecuteMove() {}

    float awaitTime = 0, moveSpeed = 0, turnSpeed = 0, targetDistance = 0;
    PatrolState state = PatrolState::Idle;

    void OnDestroyed() override;

private:
    std::vector<const PatrolConfig*> patrolConfigs;  // in the order of the way
    std::vector<Vec3> mPatrolPoints;
    size_t patrolPointIndex = 0;
    Ref<GameFramework::Fsm::IFsm<IPatrolCharacter>> mFsm;
};

class PatrolCar : public IPatrolCharacter {};

class PatrolPlayer : public IPatrolCharacter {
public:
    void ExecuteIdel() override { Walk(false); }
    void ExecuteMove() override { Walk(true); }

private:
    void Walk(bool on);
};

/// Lets cars and people into the city, a few more with each area that is built.
class Patrol : public Component {
public:
    void OnFirstFrame() override;
    void OnDestroyed() override;
    void CreateCharacter();

private:
    OrderedMap<int, Ref<SceneObject>> characters;  // by their ways; none yet while one loads
};

}  // namespace Proj_Tavik
