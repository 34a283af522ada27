#include "framework/resources/ResourceHooks.h"

#include "engine/scene/Scenes.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/resources/AssetbundleModule.h"
#include "framework/resources/ResLoadHelper.h"
#include "framework/resources/ResourcesModule.h"
#include "framework/tools/AppHooks.h"

namespace GameFramework {

using Resources::ResourcesInfo;
using Resources::ResourcesModule;

void CheckGameScene(const std::string& scene) {
    if (Scenes::ActiveName() != scene && !GameFrameEntry::GameMenuSceneName.empty())
        GameFrameEntry::BackToGameGameMenu();
}

void FillResourceHooks() {
    appHooks.loadGameScene = [](const std::string& scene) {
        GameFrameEntry::GetModule<ResourcesModule>()->LoadScene(scene,
                                                                [scene](ResourcesInfo*) { CheckGameScene(scene); });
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
