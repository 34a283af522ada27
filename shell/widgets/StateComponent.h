#pragma once
#include "engine/scene/SceneObject.h"

/// Switches named states of a part of the screen. In a template:
///
///     <with class="StateComponent" states="on: Lamp -Dark | off: -Lamp Dark"/>
///
/// names objects below this one by name or path, "." being the object itself; "-" hides. What a state doesn't name
/// stays.
class StateComponent : public Component {
public:
    struct StateObject {
        Ref<SceneObject> Target;
        bool Active = false;
    };
    struct State {
        std::vector<StateObject> StateObjects;
        State() = default;
        explicit State(std::vector<StateObject> objects) : StateObjects(std::move(objects)) {
            for (StateObject& each : StateObjects) each.Active = false;
        }
    };
    struct StateDicItem {
        std::string Name;
        StateComponent::State State;
    };

    std::vector<std::string> states;
    FIELDS(states)

    /// An unknown name changes nothing; the current one is applied again.
    void SetState(std::string_view name);
    /// Empty before the first `SetState`.
    const std::string& GetState() const { return _curState; }
    std::vector<StateDicItem>& States();

private:
    SceneObject* Find(std::string_view name) const;
    std::optional<std::vector<StateDicItem>> _stateDic;
    std::string _curState;
};
