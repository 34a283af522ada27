#pragma once
#include "engine/anim/ClipPlayer.h"
#include "engine/scene/Component.h"

namespace Proj_Tavik {

/// Somebody who walks to and fro over the board, and waits while a car is right in front of him. Who runs into him has
/// lost.
class NPCControl : public Component {
public:
    std::vector<Vec2> aims;  // x and z in the world; set before `StartUp`
    static constexpr float WalkSpeed = 1.6f;

    /// From the first point on.
    void StartUp();
    /// After an accident: from the first point where no car stands by now. It would hit him again, and the chance that
    /// was paid for would be lost at once.
    void ComeBack();
    void StopNPC() { isActive = false; }
    void AngerAndStop(SceneObject* car);

    /// Out along the points and back, without standing twice at either end.
    static std::vector<Vec2> Loop(const std::vector<Vec2>& aims);

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnUpdate() override;

private:
    void ChangeModel();
    void Show(SceneObject* model);
    void Aim();
    void BeginAt(size_t point);
    void SetWalking(bool walks);
    /// In a frame he goes no further than he has looked: in a long one he would step into a car.
    static constexpr float Sight = 0.5f;
    std::vector<Vec2> pathPoints;
    size_t pathIndex = 0;
    Vec3 walkTarget;
    bool isWalking = false, isActive = false;
    Ref<ClipStates> animController;
    std::string wanted;
    OrderedMap<std::string, Ref<SceneObject>> modelCache;  // by path
    Ref<SceneObject> currentModel;
};

/// A figure that walks on the spot, or sits in the bus and shouts now and then.
class AnimatorWalk : public Component {
public:
    bool npcIsInBus = false;
    FIELDS(npcIsInBus)
    void OnEnabled() override;
    void OnUpdate() override;

private:
    float yowlTimer = 0;
};

}  // namespace Proj_Tavik
