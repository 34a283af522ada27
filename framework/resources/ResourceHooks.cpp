#include "framework/resources/ResourceHooks.h"

#include "engine/scene/Scenes.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/resources/AssetbundleModule.h"
#include "framework/resources/ResLoadHelper.h"
#include "framework/resources/ResourcesModule.h"
#include "framework/tools/AppHooks.h"

namespace GameFramework {

using Resources::ResourcesInfo;
using Resources::ResourcesModule;

void FillResourceHooks() {
    appHooks.loadGameScene = [](const std::string& scene) {
        const auto loaded = [scene] {
            // A game that can't be shown leads back to the menu; the loader has said why.
            if (Scenes::ActiveName() != scene && !GameFrameEntry::GameMenuSceneName.empty())
                GameFrameEntry::BackToGameGameMenu();
        };
        if (AppSetting::UseNewRes) return appHooks.loadSceneFromPackage(scene, loaded);
        GameFrameEntry::GetModule<ResourcesModule>()->LoadScene(scene, [loaded](ResourcesInfo*) { loaded(); });
    };
    appHooks.loadAssetBundle = [](const std::string& path, std::function<void(ResourcesInfo*)> loaded) {
        ResLoadHelper::LoadAsset(path, std::move(loaded));
    };
    appHooks.makeFromTemplate = [](const std::string& path, std::function<void(SceneObject*)> made) {
        GameFrameEntry::GetModule<AssetbundleModule>()->SynLoadPrefab(path, std::move(made));
    };
    appHooks.openTemplate = [](const std::string& path, std::function<void(std::function<SceneObject*()>)> opened) {
        GameFrameEntry::GetModule<ResourcesModule>()->LoadPrefab(path, [path, opened](ResourcesInfo* info) {
            if (!info || !info->MyAssetBundle()) return opened({});
            const std::string asset = ResLoadHelper::GetIntactBundleName(path + ".prefab", *info->MyAssetBundle());
            opened([record = Ref(info), asset] { return record ? record->Instantiate(asset, false) : nullptr; });
        });
    };
    appHooks.closeTemplates = [](const std::vector<std::string>& paths) {
        auto* module = GameFrameEntry::HaveModule<ResourcesModule>();
        for (const std::string& path : paths)
            if (module) module->UnloadUnusedBundle(path + ".prefab");
    };
}

}  // namespace GameFramework
