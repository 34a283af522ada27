#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Atlas;
}

namespace GameFramework {

/// Finds the atlas of a tag in the open bundles, or loads it, for pictures that come late (`LateSprites`) and for
/// whoever asks. Stands on the canvas of a game's windows, and works with the bundle loader only.
class AtlasLoader : public Component {
public:
    using Answer = std::function<void(Atlas*)>;

    static inline bool IsDisabled = false;  // requests then stay unanswered
    bool isAutoLoaderAtlas = true;          // off: an atlas that isn't open is answered with none
    FIELDS(isAutoLoaderAtlas)

    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;
    /// Answers each request once; null when there is no such atlas.
    void RequestAtlas(const std::string& tag, Answer answer);
    static Atlas* LoadAtlasFromLoadedBundles(const std::string& bundleName, const std::string& atlasName);
};

}  // namespace GameFramework
