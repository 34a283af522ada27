#include "shell/widgets/AtlasExtension.h"

#include "framework/ui/UIExtension.h"

void AtlasExtension::SetSpriteNew(Image* image, const std::string& spriteName, const std::string& atlasName, bool autoSetSize, Delegate<> done) {
    GameFramework::UIExtension::SetSprite(image, spriteName, atlasName, autoSetSize, std::move(done));
}
