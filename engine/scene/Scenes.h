#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "engine/base/Delegate.h"
#include "engine/scene/SceneObject.h"

namespace engine {

enum class SceneMode : uint8_t { Single, Additive };

/// The loaded scenes, and the search through them.
class Scenes {
public:
    /// Completes in the next frame, never inside the call: the old scene is destroyed, the new one's objects are
    /// created, `loaded` is called with whether it worked, then first-frame hooks run. Another single load before that
    /// replaces this one, which is answered with false. A scene that doesn't exist leaves the old one standing.
    static void Load(std::string_view name, SceneMode mode = SceneMode::Single, Delegate<bool> loaded = {});
    static const std::string& ActiveName();
    /// At the end of the frame.
    static void Unload(std::string_view name);

    /// Moves the object to the top and keeps it when scenes change.
    static void KeepAlways(SceneObject* object);

    /// Active objects of all scenes, in tree order; also by path, "A/B".
    static SceneObject* Find(std::string_view name);
    static SceneObject* FindTagged(std::string_view tag);
    template <class T>
    static T* FindComponent(bool withInactive = false) {
        for (SceneObject* top : Tops())
            if (T* found = top->GetBelow<T>(withInactive)) return found;
        return nullptr;
    }
    template <class T>
    static std::vector<T*> FindComponents(bool withInactive = false) {
        std::vector<T*> found;
        for (SceneObject* top : Tops()) {
            auto below = top->GetAllBelow<T>(withInactive);
            found.insert(found.end(), below.begin(), below.end());
        }
        return found;
    }
    /// Objects without a parent: those that are always kept, then scene by scene.
    static std::vector<SceneObject*> Tops();

    /// Counts up when an object or component comes, goes, is switched or changes its place in the tree: where it stands
    /// still, lists made of the tree hold.
    static uint64_t Version();

    /// Where scenes come from: builds the objects of a scene and answers whether it exists. Their hooks run when all
    /// of them stand.
    using Source = std::function<bool(std::string_view name)>;
    static void SetSource(Source source);
    /// Destroys everything, for tests and at the end.
    static void Clear();
};

}  // namespace engine
