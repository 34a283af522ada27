#pragma once
#include <string_view>

#include "engine/assets/Bundle.h"

namespace engine {

/// What is built into the app: `content/builtin/`, by path without ending ("UI/UIRoot", "Font/SIMHEI").
class BuiltIn {
public:
    template <class T>
    static T* Load(std::string_view path) {
        return dynamic_cast<T*>(LoadAny(path, typeid(T)));
    }
    static Asset* LoadAny(std::string_view path, const std::type_info& type);
    static void SetBundle(Bundle* bundle);
};

/// A tree of objects to copy from: a window, an item, an effect.
class Template : public Asset {
public:
    /// A new copy, named like the template.
    SceneObject* Make(SceneObject* parent = nullptr);
    SceneObject* root = nullptr;  // inactive and in no scene

private:
    void OnDestroyed() override;
};

}  // namespace engine
