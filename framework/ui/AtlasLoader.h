#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Atlas;
}

namespace GameFramework {

/// Finds the atlas of a tag in the open bundles, or loads it. For pictures whose sprites a template doesn't name; those
/// that it names come with their bundles. Works with the bundle loader only.
class AtlasLoader : public Component {
public:
    using Answer = std::function<void(Atlas*)>;

    static inline bool IsDisabled = false;  // requests then stay unanswered
    bool isAutoLoaderAtlas = true;          // off: an atlas that isn't open is answered with none
    FIELDS(isAutoLoaderAtlas)

    /// Answers each request once; null when there is no such atlas.
    void RequestAtlas(const std::string& tag, Answer answer);
    static Atlas* LoadAtlasFromLoadedBundles(const std::string& bundleName, const std::string& atlasName);
};

}  // namespace GameFramework
