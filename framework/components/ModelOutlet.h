#pragma once
#include "engine/draw/Texture.h"
#include "engine/scene/SceneObject.h"

namespace GameFramework {

/// Marks a model whose parts code reaches by name.
class ModelOutlet : public Component {
public:
    /// The first part of that name at any depth, or null.
    SceneObject* GetNode(std::string_view name) const { return Owner()->FindDeep(name); }
    /// Null when there is no such part, or it has no such component.
    template <class T>
    T* GetComponent(std::string_view name) const {
        SceneObject* node = GetNode(name);
        return node ? node->Get<T>() : nullptr;
    }
};

}  // namespace GameFramework
