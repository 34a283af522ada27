#include "framework/ui/AtlasLoader.h"

#include "engine/canvas/LateSprites.h"
#include "framework/core/AssetSource.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/resources/AssetBundleManager.h"
#include "framework/resources/ResourcesModule.h"
#include "framework/tools/CLog.h"

namespace GameFramework {

void AtlasLoader::OnEnabled() {
    if (!AppSetting::UseNewRes) LateSprites::SetOpener(Bind<&AtlasLoader::RequestAtlas>(this));
}
void AtlasLoader::OnDisabled() { LateSprites::SetOpener({}); }
void AtlasLoader::OnDestroyed() { LateSprites::Forget(); }

void AtlasLoader::RequestAtlas(const std::string& tag, Answer answer) {
    if (IsDisabled) return;
    CLog::AssetBundleLog("RequestAtlas:" + tag);
    const std::string path = "UIAtlas/" + tag + ".spriteatlas";
    Atlas* atlas = LoadAtlasFromLoadedBundles(Lower(path) + AppSetting::ExtName, tag);
    if (atlas || !isAutoLoaderAtlas) return answer(atlas);
    CLog::Log(tag + "图集未找到，重新加载");
    AssetSource::I().Load<Atlas>(path, [tag, answer = std::move(answer)](Atlas* loaded, const Release&) {
        if (loaded) {
            Log::Info("图集名称" + tag);
            CLog::Log("图集重新加载成功：" + loaded->Name());
        } else {
            CLog::Warning("图集加载失败");
        }
        answer(loaded);
    });
}

Atlas* AtlasLoader::LoadAtlasFromLoadedBundles(const std::string& bundleName, const std::string& atlasName) {
    if (Bundle* pack = Resources::ResourcesModule::PackOf(bundleName)) return pack->Load<Atlas>(atlasName);
    const LoadedAssetBundle* bundle = AssetBundleManager::GetLoadedAssetBundle(bundleName);
    if (!bundle) {
        CLog::AssetBundleLog("图集资源包未加载：" + bundleName);
        return nullptr;
    }
    Atlas* atlas = bundle->m_AssetBundle ? bundle->m_AssetBundle->Load<Atlas>(atlasName) : nullptr;
    if (!atlas) CLog::AssetBundleLog("图集资源加载失败：" + atlasName);
    return atlas;
}

}  // namespace GameFramework
