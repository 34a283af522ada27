#include "framework/components/MLangImage.h"

#include "engine/scene/SceneObject.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"
#include "framework/ui/UIExtension.h"

namespace GameFramework {

Image* MLangImage::Target() const { return Owner()->Get<Image>(); }

void MLangImage::SetKey(const std::string& newKey) {
    if (newKey == key) return;
    key = newKey;
    Show();
}

void MLangImage::Refresh() {
    const auto& picture = LangModule::I().GetImageData(key);
    if (picture.size() == 2) CLog::LogByColor(1, 0, 0, 1, "str0:" + picture[0], " str1:" + picture[1]);
    Show();
}

void MLangImage::Show() {
    const auto& picture = LangModule::I().GetImageData(key);
    if (picture.size() == 2 && !picture[1].empty())
        UIExtension::SetSprite(Target(), picture[0], picture[1], autoSetSize);
}

}  // namespace GameFramework
