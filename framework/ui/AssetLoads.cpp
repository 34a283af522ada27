#include "framework/ui/AssetLoads.h"

#include "engine/scene/SceneObject.h"
#include "engine/sound/Sound.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/resources/AssetBundleManager.h"
#include "framework/resources/LoadHelper.h"
#include "framework/resources/ResLoadHelper.h"
#include "framework/resources/ResourcesModule.h"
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

/// A load that failed leaves an empty record, which would answer all who ask later; without it the next one tries
/// again.
void ForgetFailed(ResourcesInfo* info) {
    if (info && !info->MyAssetBundle() && !info->isUnloaded)
        GameFrameEntry::GetModule<ResourcesModule>()->UnloadUnusedBundle(info);
}

}  // namespace

void AssetLoads::Template(const std::string& path, Done<SceneObject> done) {
    if (Asked(path, done)) return;
    GameFrameEntry::GetModule<ResourcesModule>()->LoadPrefab(path, [path, done](ResourcesInfo* info) {
        CLog::AssetBundleLog(Format("LoadPrefab{0}完成[{1}]", path, info ? info->bundleName : ""));
        SceneObject* copy = info ? info->Instantiate(NameOf(path), false) : nullptr;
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
    if (Asked<SceneObject>(path, [done](SceneObject* copy, const Release&) { done(copy); })) return;
    GameFrameEntry::GetModule<AssetbundleModule>()->SynLoadAsset<engine::Template>(
        path + ".prefab", NameOf(path), [done](engine::Template* model) { done(ResourcesInfo::Copy(model, false)); });
}

void AssetLoads::Atlas(const std::string& name, bool now, Done<engine::Atlas> done) {
    const std::string path = "UIAtlas/" + name + ".spriteatlas";
    if (Asked(path, done)) return;
    const auto loaded = [name, done](ResourcesInfo* info) {
        engine::Atlas* atlas = info ? info->LoadAsset<engine::Atlas>(name) : nullptr;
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
    if (Asked(whole ? name : "Textures/" + name + ".png", done)) return;
    Begin(whole ? LoadHelper::LoadSpriteForAll(name) : LoadHelper::LoadSprite(name), std::move(done));
}

void AssetLoads::Texture(const std::string& name, Done<engine::Texture> done) {
    if (Asked("Textures/" + name + ".png", done)) return;
    Begin(LoadHelper::LoadTexture(name), std::move(done));
}

void AssetLoads::Clip(const std::string& path, Done<SoundClip> done) {
    if (Asked(path, done)) return;
    Log::Info("加载音频：" + Lower(path));
    const Release release = [key = AssetbundleModule::BundleKey(path)] { AssetBundleManager::UnloadAssetBundle(key); };
    Begin(LoadHelper::LoadSound(path), std::move(done), release);
}

// Windows don't load out of packages, as `AppSetting::UseNewRes` stays off: these find nothing, and nothing is held.

void AssetLoads::Location(const std::string& location, Done<Object> done) {
    if (Asked(location, done)) return;
    done(nullptr, [] {});
}

void AssetLoads::UnloadUnused() {}

}  // namespace GameFramework
