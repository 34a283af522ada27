#pragma once
#include <string_view>
#include <unordered_map>

namespace engine {
class SceneObject;
}

namespace GameFramework {

/// All named parts of a window or an item, found in one walk for whoever asks for many of them. Valid while the tree
/// stands as it is.
class PartNames {
public:
    explicit PartNames(const engine::SceneObject& root);
    /// What `UIOutlet::Find` answers.
    engine::SceneObject* Find(std::string_view name) const;

private:
    void AddBelow(const engine::SceneObject& object);

    const engine::SceneObject& root;
    std::unordered_map<std::string_view, engine::SceneObject*> parts;
};

}  // namespace GameFramework
