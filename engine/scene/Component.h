#pragma once
#include "engine/base/Object.h"
#include "engine/base/Routine.h"

namespace engine {

class SceneObject;
struct ClassInfo;

/// A piece of looks or behaviour of a scene object. Override the hooks that you need; one that isn't overridden costs
/// nothing. Name with FIELDS what templates set and copies keep.
class Component : public Object {
public:
    SceneObject* Owner() const { return owner; }
    bool EnabledSelf() const { return enabled; }
    /// Switched on, and its object is active.
    bool Enabled() const;
    void SetEnabled(bool on);

    /// Ends when the object is switched off or destroyed. `scope.Start` goes on while the object is off.
    RoutineHandle StartRoutine(Routine routine);
    void StopRoutines();  // this component's own

    // Hooks, in the order of a life.
    virtual void OnCreated() {}  // inside the call that adds or copies, once the object is active for the first time
    virtual void OnEnabled() {}
    virtual void OnFirstFrame() {}  // before its first update; after all `OnCreated` of a scene
    virtual void OnDisabled() {}
    // OnDestroyed() comes from Object; it runs only where OnCreated did.
    virtual void OnAppFocus(bool /*focused*/) {}
    virtual void OnAppPause(bool /*paused*/) {}
    virtual void OnAppQuit() {}

    /// After fields were set by a copy (and so by a template), before `OnCreated`.
    virtual void OnFieldsSet() {}
    /// The rectangle of the object has another size. Called while the component is enabled.
    virtual void OnResized() {}

private:
    // Each frame. The bodies here only note that a class has no such hook, so nobody calls them.
    virtual void OnFixedStep();
    virtual void OnUpdate();
    virtual void OnLateUpdate();

    friend class SceneObject;
    friend class SceneTree;
    friend class Placement;
    void Settle();
    void Dismantle() override;

    SceneObject* owner = nullptr;
    const ClassInfo* info = nullptr;
    bool enabled = true;
    bool created = false, on = false, begun = false;
    uint8_t idleHooks = 0;                      // bits of the frame hooks found not overridden
    std::array<int, 4> places{-1, -1, -1, -1};  // in the lists of the frame hooks
    Scope whileActive;
};

}  // namespace engine
