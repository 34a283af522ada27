#include "shell/widgets/StateComponent.h"

SceneObject* StateComponent::Find(std::string_view name) const {
    if (name == ".") return Owner();
    SceneObject* found = Owner()->Find(name);
    return found ? found : Owner()->FindDeep(name);
}

std::vector<StateComponent::StateDicItem>& StateComponent::States() {
    if (_stateDic) return *_stateDic;
    _stateDic.emplace();
    for (const std::string& text : states) {
        const size_t colon = text.find(':');
        StateDicItem& item = _stateDic->emplace_back();
        item.Name = Trim(std::string_view(text).substr(0, colon));
        if (colon == std::string::npos) continue;
        for (std::string_view name : Split(Trim(std::string_view(text).substr(colon + 1)), ' ', false)) {
            const bool active = !name.starts_with('-');
            if (!active) name.remove_prefix(1);
            SceneObject* target = Find(name);
            if (!target)
                Log::Warning("state \"" + item.Name + "\" of " + Owner()->Name() + ": there is no " +
                             std::string(name));
            item.State.StateObjects.push_back({target, active});
        }
    }
    return *_stateDic;
}

void StateComponent::SetState(std::string_view name) {
    if (name.empty()) return;
    for (const StateDicItem& item : States()) {
        if (item.Name != name) continue;
        _curState = name;
        for (const StateObject& each : item.State.StateObjects)
            if (each.Target && each.Target->ActiveSelf() != each.Active) each.Target->SetActive(each.Active);
        return;
    }
}
