#include "framework/ui/UIOutlet.h"

namespace GameFramework {

std::vector<OutletInfo> UIOutlet::OutletInfos() const {
    std::vector<OutletInfo> parts;
    Owner()->Walk([&](SceneObject& part) {
        if (&part == Owner()) return true;
        if (!part.Name().empty()) parts.push_back({part.Name(), "", &part});
        return !part.Get<UIOutlet>();
    });
    return parts;
}

SceneObject* UIOutlet::Find(const SceneObject& root, std::string_view name) {
    const auto find = [name](const auto& find, const SceneObject& at) -> SceneObject* {
        for (SceneObject* child : at.Children()) {
            if (child->Name() == name) return child;
            if (child->Children().empty() || child->Get<UIOutlet>()) continue;
            if (SceneObject* found = find(find, *child)) return found;
        }
        return nullptr;
    };
    if (root.Name() == name) return const_cast<SceneObject*>(&root);
    SceneObject* found = find(find, root);
    return found ? found : root.FindDeep(name);
}

}  // namespace GameFramework
