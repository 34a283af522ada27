#include "shell/widgets/AtlasExtension.h"

#include "framework/tools/CLog.h"
#include "framework/ui/UIExtension.h"

void AtlasExtension::SetSpriteNew(Image* image, const std::string& spriteName, const std::string& atlasName,
                                  bool autoSetSize, Delegate<> done) {
    const auto shown = [=, image = Ref(image)] {
        if (image && !image->sprite) CLog::Warning("Atlas:" + atlasName + " no find Sprite:" + spriteName);
        done();
    };
    GameFramework::UIExtension::SetSprite(image, spriteName, atlasName, autoSetSize, shown);
}
