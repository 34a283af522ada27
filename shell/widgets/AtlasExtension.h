#pragma once
#include "engine/canvas/Image.h"

/// Pictures from the shared atlases.
struct AtlasExtension {
    /// Shows a sprite of "UIAtlas/<atlasName>" as soon as the atlas is loaded; of several requests for one image the
    /// last one counts. Until then, and when it fails, the image keeps its picture, and `done` isn't called.
    static void SetSpriteNew(Image* image, const std::string& spriteName, const std::string& atlasName,
                             bool autoSetSize = false, Delegate<> done = {});
};

/// Names a sprite for whoever fills the picture.
class AtlasSprite : public Component {
public:
    std::string atlasName, spriteName;
    FIELDS(atlasName, spriteName)
};
