/*
 * Runs the life of a component from a few flags. Settle compares what is wanted with what the
 * hooks were last told and calls those that are due; SetEnabled and Dismantle both go through it.
 */
#include "engine/scene/Component.h"

#include "engine/scene/SceneTree.h"

namespace engine {

bool Component::Enabled() const { return enabled && owner && owner->Active(); }

void Component::SetEnabled(bool on) {
    enabled = on;
    Settle();
}

RoutineHandle Component::StartRoutine(Routine routine) {
    RoutineHandle started = whileActive.Start(std::move(routine));
    // Only the object counts here, not the component's own switch. The caller gets a handle either
    // way, already stopped if the object is inactive.
    if (!owner || !owner->Active()) {
        started.Stop();
        Log::Warning("Routine not started: " + ClassNameOf(*this) + " is on an inactive object" +
                     (owner ? " (" + owner->Path() + ")" : ""));
    }
    return started;
}

void Component::StopRoutines() { whileActive.End(); }

/// Brings the hooks in line with the flags. They may change the flags again, which then settles inside.
void Component::Settle() {
    if (!created && !Gone() && owner->Active()) {
        // Set before the hook runs, so a nested Settle doesn't create twice; `on` below is set
        // early for the same reason.
        created = true;
        detail::RunHook(*this, "OnCreated", [this] { OnCreated(); });
    }
    const bool wanted = !Gone() && Enabled();
    // Without `created` there is no OnEnabled, so OnCreated comes first.
    if (wanted == on || !created) return;
    on = wanted;
    if (on) {
        SceneTree::Enter(*this);
        detail::RunHook(*this, "OnEnabled", [this] { OnEnabled(); });
    } else {
        SceneTree::Leave(*this);
        detail::RunHook(*this, "OnDisabled", [this] { OnDisabled(); });
    }
}

void Component::Dismantle() {
    if (!owner) return OnDestroyed();
    // Settling comes first so that a due OnDisabled runs before OnDestroyed.
    Settle();
    whileActive.Close();
    if (created) detail::RunHook(*this, "OnDestroyed", [this] { OnDestroyed(); });
    std::erase(owner->components, this);
}

void Component::OnFixedStep() { idleHooks |= 1 << SceneTree::Fixed; }
void Component::OnUpdate() { idleHooks |= 1 << SceneTree::Update; }
void Component::OnLateUpdate() { idleHooks |= 1 << SceneTree::Late; }

}  // namespace engine
