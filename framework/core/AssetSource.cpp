#include "framework/core/AssetSource.h"

#include "engine/scene/Scenes.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/tools/AppHooks.h"

namespace GameFramework {

namespace {
AssetSource nowhere;
}
AssetSource* AssetSource::bundles = &nowhere;
AssetSource* AssetSource::packages = &nowhere;
AssetSource& AssetSource::I() { return *(AppSetting::UseNewRes ? packages : bundles); }

std::vector<AssetSource::Loader> AssetSource::Loaders(IGameStart*) {
    return {{"GameFramework.AssetbundleModule", {}}, {"GameFramework.Resources.ResourcesModule", {}}};
}
void AssetSource::LoadScene(const std::string& scene, const std::function<void()>&) { Scenes::Load(scene); }
void AssetSource::Patch(const std::function<void()>& ready) { appHooks.updateContent(ready); }

}  // namespace GameFramework
