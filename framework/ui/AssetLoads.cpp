#include "framework/ui/AssetLoads.h"

#include "engine/scene/SceneObject.h"
#include "engine/sound/Sound.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/resources/AssetBundleManager.h"
#include "framework/resources/LoadHelper.h"
#include "framework/resources/ResLoadHelper.h"
#include "framework/resources/ResourcesModule.h"
#include "framework/tools/AppHooks.h"
#include "framework/tools/CLog.h"

namespace GameFramework {

namespace {

using Resources::ResourcesInfo;
using Resources::ResourcesModule;

std::string_view NameOf(std::string_view path) { return path.substr(path.rfind('/') + 1); }

/// Answers from the injected source, if there is one.
template <class T>
bool Asked(const std::string& path, const AssetLoads::Done<T>& done) {
    if (!AssetLoads::source) return false;
    AssetLoads::source(path, [done](Object* found) { done(dynamic_cast<T*>(found), [] {}); });
    return true;
}

template <class T>
Routine Pass(Later<Ref<T>> loading, AssetLoads::Done<T> done, Release release) {
    const Ref<T> loaded = co_await loading;
    done(loaded.Get(), release);
}

template <class T>
void Begin(
    Later<Ref<T>> loading, AssetLoads::Done<T> done, Release release = [] {}) {
    GameFrameEntry::GetModule<AssetbundleModule>()->scope.Start(
        Pass(std::move(loading), std::move(done), std::move(release)));
}

/// Asks the game's package, where that loader is switched on.
template <class T>
bool FromPackage(const std::string& location, const AssetLoads::Done<T>& done, const std::type_info& type = typeid(T)) {
    if (!AppSetting::UseNewRes) return false;
    appHooks.loadPackaged(location, type, PackageAnswer::OnceOpen, [done](Object* found, Release release) {
        done(dynamic_cast<T*>(found), std::move(release));
    });
    return true;
}

bool TemplateFromPackage(const std::string& path, const AssetLoads::Done<SceneObject>& done) {
    return FromPackage<engine::Template>(path + ".prefab", [done](engine::Template* model, const Release& release) {
        done(ResourcesInfo::Copy(model, false), [release] {
            release();
            appHooks.unloadPackaged();
        });
    });
}

/// A load that failed leaves an empty record, which would answer all who ask later; without it the next one tries
/// again.
void ForgetFailed(ResourcesInfo* info) {
    if (info && !info->MyAssetBundle() && !info->isUnloaded)
        GameFrameEntry::GetModule<ResourcesModule>()->UnloadUnusedBundle(info);
}

}  // namespace

void AssetLoads::Template(const std::string& path, Done<SceneObject> done) {
    if (Asked(path, done) || TemplateFromPackage(path, done)) return;
    GameFrameEntry::GetModule<ResourcesModule>()->LoadPrefab(path, [path, done](ResourcesInfo* info) {
        CLog::AssetBundleLog(Format("LoadPrefab{0}完成[{1}]", path, info ? info->bundleName : ""));
        SceneObject* copy = info ? info->Instantiate(path + ".prefab", false) : nullptr;
        ForgetFailed(info);
        done(copy, [path] {
            if (auto* module = GameFrameEntry::HaveModule<ResourcesModule>())
                module->UnloadUnusedBundle(path + ".prefab");
        });
    });
}

void AssetLoads::TemplateNow(const std::string& path, Done<SceneObject> done) {
    Template(path, std::move(done));
    if (!source && !AppSetting::UseNewRes) GameFrameEntry::GetModule<ResourcesModule>()->UpdateModule(0, 0);
}

void AssetLoads::KeptTemplate(const std::string& path, const std::function<void(SceneObject*)>& done) {
    const auto kept = [done](SceneObject* copy, const Release&) { done(copy); };
    if (Asked<SceneObject>(path, kept) || TemplateFromPackage(path, kept)) return;
    GameFrameEntry::GetModule<AssetbundleModule>()->SynLoadAsset<engine::Template>(
        path + ".prefab", NameOf(path), [done](engine::Template* model) { done(ResourcesInfo::Copy(model, false)); });
}

void AssetLoads::Atlas(const std::string& name, bool now, Done<engine::Atlas> done) {
    const std::string path = "UIAtlas/" + name + ".spriteatlas";
    if (Asked(path, done) || FromPackage(path, done)) return;
    const auto loaded = [path, done](ResourcesInfo* info) {
        engine::Atlas* atlas = info ? info->LoadAsset<engine::Atlas>(path) : nullptr;
        ForgetFailed(info);
        done(atlas, [] {});
    };
    if (now)
        ResLoadHelper::LoadAssetNow(path, loaded);
    else
        ResLoadHelper::LoadAsset(path, loaded);
}

void AssetLoads::Picture(const std::string& name, Done<Sprite> done) {
    const bool whole = name.find("Textures/") != std::string::npos || NameOf(name).find('.') != std::string::npos;
    const std::string path = whole ? name : "Textures/" + name + ".png";
    if (Asked(path, done) || FromPackage(path, done)) return;
    Begin(whole ? LoadHelper::LoadSpriteForAll(name) : LoadHelper::LoadSprite(name), std::move(done));
}

void AssetLoads::Texture(const std::string& name, Done<engine::Texture> done) {
    const std::string path = "Textures/" + name + ".png";
    if (Asked(path, done) || FromPackage(path, done)) return;
    Begin(LoadHelper::LoadTexture(name), std::move(done));
}

void AssetLoads::Clip(const std::string& path, Done<SoundClip> done) {
    if (Asked(path, done) || FromPackage(path, done)) return;
    Log::Info("加载音频：" + Lower(path));
    const std::string key = AssetbundleModule::BundleKey(path);
    if (Bundle* pack = ResourcesModule::PackOf(key)) {
        CLog::Log("触发firstpackLoad:+" + key);
        return done(pack->Load<SoundClip>(path), [] {});
    }
    Begin(LoadHelper::LoadSound(path), std::move(done), [key] { AssetBundleManager::UnloadAssetBundle(key); });
}

void AssetLoads::Location(const std::string& location, const std::type_info& type, Done<Object> done) {
    if (!Asked(location, done) && !FromPackage(location, done, type)) done(nullptr, [] {});
}

void AssetLoads::UnloadUnused() {
    if (AppSetting::UseNewRes) appHooks.unloadPackaged();
}

}  // namespace GameFramework
