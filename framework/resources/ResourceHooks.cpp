#include "framework/resources/ResourceHooks.h"

#include "engine/assets/Assets.h"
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

namespace {
/// A template out of the game's package.
void LoadPackaged(const std::string& path, const std::function<void(Template*, std::function<void()>)>& done) {
    appHooks.loadPackaged(path + ".prefab", typeid(Template), PackageAnswer::OnceOpen,
                          [done](Object* found, std::function<void()> release) {
                              done(dynamic_cast<Template*>(found), std::move(release));
                          });
}
}  // namespace

void FillResourceHooks() {
    appHooks.loadGameScene = [](const std::string& scene) {
        const auto loaded = [scene] {
            // A game that can't be shown leads back to the menu; the loader has said why.
            if (Scenes::ActiveName() != scene && !GameFrameEntry::GameMenuSceneName.empty())
                GameFrameEntry::BackToGameGameMenu();
        };
        if (AppSetting::UseNewRes) return appHooks.loadPackagedScene(scene, false, loaded);
        GameFrameEntry::GetModule<ResourcesModule>()->LoadScene(scene, [loaded](ResourcesInfo*) { loaded(); });
    };
    appHooks.loadAssetBundle = [](const std::string& path, std::function<void(ResourcesInfo*)> loaded) {
        ResLoadHelper::LoadAsset(path, std::move(loaded));
    };
    appHooks.makeFromTemplate = [](const std::string& path, std::function<void(SceneObject*)> made) {
        if (!AppSetting::UseNewRes)
            return GameFrameEntry::GetModule<AssetbundleModule>()->SynLoadPrefab(path, std::move(made));
        // It stays open until the game ends, as with bundles.
        LoadPackaged(path,
                     [made](Template* model, const std::function<void()>&) { made(model ? model->Make() : nullptr); });
    };
    appHooks.openTemplate = [](const std::string& path, std::function<void(std::function<SceneObject*()>)> opened) {
        if (AppSetting::UseNewRes)
            return LoadPackaged(path, [opened](Template* model, std::function<void()> release) {
                if (!model) return opened({});
                // Let go of with the last copy of what makes copies.
                const std::shared_ptr<void> held(nullptr, [release = std::move(release)](void*) { release(); });
                opened([model = Ref(model), held] { return ResourcesInfo::Copy(model.Get(), false); });
            });
        GameFrameEntry::GetModule<ResourcesModule>()->LoadPrefab(path, [path, opened](ResourcesInfo* info) {
            if (!info || !info->MyAssetBundle()) return opened({});
            const std::string asset = ResLoadHelper::GetIntactBundleName(path + ".prefab", *info->MyAssetBundle());
            opened([record = Ref(info), asset] { return record ? record->Instantiate(asset, false) : nullptr; });
        });
    };
    appHooks.closeTemplates = [](const std::vector<std::string>& paths) {
        if (AppSetting::UseNewRes) return appHooks.unloadPackaged();
        auto* module = GameFrameEntry::HaveModule<ResourcesModule>();
        for (const std::string& path : paths)
            if (module) module->UnloadUnusedBundle(path + ".prefab");
    };
}

}  // namespace GameFramework
