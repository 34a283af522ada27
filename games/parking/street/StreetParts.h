#pragma once
#include "engine/input/PointerEvents.h"
#include "engine/scene/Component.h"
#include "engine/world/BoxCollider.h"

// Small things that stand on the street.

namespace Proj_Tavik {

class PlayerControl;

/// Where cars go that have left.
class Park : public Component {
public:
    static inline Ref<Park> Instance;
    void OnCreated() override { Instance = this; }
};

/// The edge of the car park: a car that comes out looks along the road first.
class PlayerEnterRoad : public Component, public BoxEnterHandler {
public:
    void OnBoxEnter(BoxCollider& other) override;
};

/// The middle of the road: from here on a car follows it by itself.
class PlayerSwitchAStarCollider : public Component, public BoxEnterHandler {
public:
    void OnCreated() override;
    void OnBoxEnter(BoxCollider& other) override;
    static void SwitchToPathFollowing(PlayerControl& car);
};

class TyreRotate : public Component {
public:
    void OnUpdate() override;
};

/// A thing of the world that can be pressed, for guides.
class The3DGuideObj : public Component, public ColliderPressHandler {
public:
    void initAction(Delegate<> onClick, Delegate<> click) {
        onClickAction = std::move(onClick), clickAction = std::move(click);
    }
    void OnColliderPress() override;

private:
    Delegate<> onClickAction, clickAction;
};

/// Marks a building of the city.
class Build : public Component {};

/// A building that appears with a motion of its own.
class BuildEffect : public Component {
public:
    bool isDestroy = false;
    virtual void StopEffect() {}
    virtual void PlayEffect() {}
    void OnFirstFrame() override;
    void OnDestroyed() override { isDestroy = true; }
};

}  // namespace Proj_Tavik
