#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Atlas;
}

namespace GameFramework {

/// Finds, or loads, the atlas of images whose sprites were not bound when the template was built. Works with the bundle
/// loader only.
class AtlasLoader : public Component {
public:
    using Answer = std::function<void(Atlas*)>;

    static inline bool IsDisabled = false;  // requests then stay unanswered
    bool isAutoLoaderAtlas = true;          // off: an atlas that isn't loaded is answered with none
    FIELDS(isAutoLoaderAtlas)

    void OnEnabled() override;
    void OnDisabled() override;
    /// Answers each request once, with null when there is no such atlas.
    void RequestAtlas(const std::string& tag, Answer answer);
    static Atlas* LoadAtlasFromLoadedBundles(const std::string& bundleName, const std::string& atlasName);
};

}  // namespace GameFramework
