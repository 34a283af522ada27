#include "framework/ui/PartNames.h"

#include "framework/ui/UIOutlet.h"

namespace GameFramework {

PartNames::PartNames(const SceneObject& root) : root(root) {
    parts.emplace(root.Name(), const_cast<SceneObject*>(&root));
    AddBelow(root);
}

void PartNames::AddBelow(const SceneObject& object) {
    for (SceneObject* child : object.Children()) {
        parts.emplace(child->Name(), child);  // the first of a name counts
        if (!child->Children().empty() && !child->Get<UIOutlet>()) AddBelow(*child);
    }
}

SceneObject* PartNames::Find(std::string_view name) const {
    const auto found = parts.find(name);
    return found != parts.end() ? found->second : root.FindDeep(name);
}

}  // namespace GameFramework
