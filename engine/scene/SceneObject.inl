#pragma once
#include "engine/scene/Component.h"

namespace engine {

template <class T>
const ClassInfo& SceneObject::InfoOf() {
    // Its own, and not the registry's, so that a component can be copied whether it was registered or not.
    static const ClassInfo info = [] {
        ClassInfo made;
        made.name = ClassName<T>();
        made.shortName = ShortClassName<T>();
        made.type = &typeid(T);
        if constexpr (std::is_default_constructible_v<T>) made.create = []() -> Object* { return new T(); };
        detail::DescribeFields<T>(made);
        return made;
    }();
    return info;
}

template <class T>
T* SceneObject::Get() const {
    for (Component* component : components)
        if (T* found = dynamic_cast<T*>(component)) return found;
    return nullptr;
}

template <class T>
std::vector<T*> SceneObject::GetAll() const {
    std::vector<T*> found;
    for (Component* component : components)
        if (T* each = dynamic_cast<T*>(component)) found.push_back(each);
    return found;
}

template <class T>
T* SceneObject::GetBelow(bool withInactive) const {
    if (!withInactive && !active) return nullptr;
    if (T* found = Get<T>()) return found;
    for (SceneObject* child : children)
        if (T* found = child->GetBelow<T>(withInactive)) return found;
    return nullptr;
}

template <class T>
std::vector<T*> SceneObject::GetAllBelow(bool withInactive) const {
    if (!withInactive && !active) return {};
    std::vector<T*> found = GetAll<T>();
    for (SceneObject* child : children) {
        auto below = child->GetAllBelow<T>(withInactive);
        found.insert(found.end(), below.begin(), below.end());
    }
    return found;
}

template <class T>
T* SceneObject::GetAbove(bool withInactive) const {
    for (const SceneObject* at = this; at; at = at->Parent())
        if (withInactive || at->active)
            if (T* found = at->Get<T>()) return found;
    return nullptr;
}

}  // namespace engine
