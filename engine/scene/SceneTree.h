#pragma once
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

namespace engine {

/// The objects without a parent that belong together and go together.
struct Scene {
    std::string name;
    std::vector<SceneObject*> tops;
    bool live = false;  // while it is being built no hooks run
};

/// The side of the scenes that the frame loop steps.
class SceneTree {
public:
    /// Completes the scene loads that were asked for in earlier frames.
    static void StepLoads();
    static void StepFixed();
    /// Also for those that are switched on while it runs.
    static void StepFirstFrames();
    /// Components that are switched on while these run wait for their first frame.
    static void StepUpdates();
    static void StepLateUpdates();

    /// Scenes that stand side by side now, and the game's time when the last took the place of all others.
    static int Count();
    static double LoadedAt();

    static void TellFocus(bool focused);
    static void TellPause(bool paused);
    static void TellQuit();

private:
    friend class Component;
    friend class SceneObject;
    friend class Scenes;
    static uint64_t version;
    enum Hook { First, Fixed, Update, Late, HookCount };

    /// Takes part in the hooks of a frame, behind those that do already.
    static void Enter(Component& component);
    static void Leave(Component& component);
    static void LeaveHook(Component& component, Hook hook);
    static void StepHook(Hook hook, void (Component::*call)(), const char* name);
    static void TellAll(const char* name, const std::function<void(Component&)>& call);
    /// Where objects without a parent go.
    static Scene* ActiveScene();
};

namespace detail {
/// Runs a hook; an exception is logged with the component, the hook and the object's path.
template <class F>
void RunHook(const Component& component, const char* name, F&& call);
void LogHookFailure(const Component& component, const char* name);
}  // namespace detail

template <class F>
void detail::RunHook(const Component& component, const char* name, F&& call) {
    try {
        call();
    } catch (...) {
        LogHookFailure(component, name);
    }
}

}  // namespace engine
