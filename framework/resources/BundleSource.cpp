#include "framework/resources/BundleSource.h"

#include "engine/assets/Assets.h"
#include "engine/sound/Sound.h"
#include "framework/core/AssetSource.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/resources/AssetBundleManager.h"
#include "framework/resources/LoadHelper.h"
#include "framework/resources/ResLoadHelper.h"
#include "framework/resources/ResourcesModule.h"
#include "framework/tools/CLog.h"

namespace GameFramework {

using Resources::ResourcesInfo;
using Resources::ResourcesModule;

namespace {

ResourcesModule& Records() { return *GameFrameEntry::GetModule<ResourcesModule>(); }

/// A load that failed leaves an empty record, which would answer all who ask later; without it the next one tries
/// again.
void ForgetFailed(ResourcesInfo* info) {
    if (info && !info->MyAssetBundle() && !info->isUnloaded) Records().UnloadUnusedBundle(info);
}

void LoadAtlas(const std::string& location, bool now, const AssetSource::Done<Object>& done) {
    const auto loaded = [location, done](ResourcesInfo* info) {
        Atlas* atlas = info ? info->LoadAsset<Atlas>(location) : nullptr;
        ForgetFailed(info);
        done(atlas, [] {});
    };
    if (now)
        ResLoadHelper::LoadAssetNow(location, loaded);
    else
        ResLoadHelper::LoadAsset(location, loaded);
}

template <class T>
Routine Pass(Later<Ref<T>> loading, AssetSource::Done<Object> done, Release release) {
    const Ref<T> loaded = co_await loading;
    done(loaded.Get(), release);
}

template <class T>
void Begin(
    Later<Ref<T>> loading, AssetSource::Done<Object> done, Release release = [] {}) {
    GameFrameEntry::GetModule<AssetbundleModule>()->scope.Start(
        Pass(std::move(loading), std::move(done), std::move(release)));
}

void LoadClip(const std::string& location, const AssetSource::Done<Object>& done) {
    Log::Info("加载音频：" + Lower(location));
    const std::string key = AssetbundleModule::BundleKey(location);
    if (Bundle* pack = ResourcesModule::PackOf(key)) {
        CLog::Log("触发firstpackLoad:+" + key);
        SoundClip* clip = pack->Load<SoundClip>(location);
        CLog::Log("音频文件:+" + (clip ? clip->Name() : ""));
        return done(clip, [] {});
    }
    Begin(LoadHelper::LoadSound(location), done, [key] { AssetBundleManager::UnloadAssetBundle(key); });
}

/// A bundle for each asset, named like its path.
class BundleSource : public AssetSource {
    void LoadScene(const std::string& scene, const std::function<void()>& loaded) override {
        Records().LoadScene(scene, [loaded](ResourcesInfo*) { loaded(); });
    }
    void Open(const std::string& location, const Opened& opened) override {
        ResLoadHelper::LoadAsset(location, opened);
    }

    void LoadAny(const std::string& location, const std::type_info& type, When when,
                 const Done<Object>& done) override {
        std::string_view name = AssetbundleModule::LastPart(location);
        name = name.substr(0, name.rfind('.'));
        if (type == typeid(Atlas))
            LoadAtlas(location, when == When::Now, done);
        else if (type == typeid(Sprite))
            Begin(LoadHelper::LoadSpriteForAll(location), done);
        else if (type == typeid(Texture))
            Begin(LoadHelper::LoadAsset<Texture>(location, name), done);
        else if (type == typeid(SoundClip))
            LoadClip(location, done);
        else if (type == typeid(Template))
            GameFrameEntry::GetModule<AssetbundleModule>()->SynLoadAsset<Template>(
                location, name, [done](Template* model) { done(model, [] {}); });
        else
            done(nullptr, [] {});
    }

    std::string SoundPath(const std::string& location) override {
        const size_t name = location.rfind('/') + 1;
        const std::string file = Lower(location.substr(0, name)) + location.substr(name);
        std::string path =
            AppSetting::PlatformName() + "/" + KeywordEncryption::GetValue(AppSetting::MineGameName()) + "/" + file;
        // A patch may have brought a newer file to the device.
        const auto* module = GameFrameEntry::HaveModule<ResourcesModule>();
        if (module && module->bundleServices) {
            const auto info = module->bundleServices->GetRawAssetInfo(file);
            if (!info.IsInAPP) path = info.LocalPath;
        }
        CLog::AudioLog("SDK加载音频路径：" + path);
        return path;
    }

    void LoadTemplate(const std::string& path, const Done<SceneObject>& done) override {
        const int load = ++newestLoad[path];
        Records().LoadPrefab(path, [this, path, load, done](ResourcesInfo* info) {
            CLog::AssetBundleLog(Format("LoadPrefab{0}完成[{1}]", path, info ? info->bundleName : ""));
            SceneObject* copy = info ? info->Instantiate(path + ".prefab", false) : nullptr;
            ForgetFailed(info);
            done(copy, [this, path, load] {
                if (newestLoad[path] == load) CloseTemplates({path});
            });
        });
    }
    void OpenTemplate(const std::string& path, const MakerDone& opened) override {
        Records().LoadPrefab(path, [path, opened](ResourcesInfo* info) {
            if (!info || !info->MyAssetBundle()) return opened({});
            const std::string asset = ResLoadHelper::GetIntactBundleName(path + ".prefab", *info->MyAssetBundle());
            opened([record = Ref(info), asset] { return record ? record->Instantiate(asset, false) : nullptr; });
        });
    }
    void CloseTemplates(const std::vector<std::string>& paths) override {
        auto* module = GameFrameEntry::HaveModule<ResourcesModule>();
        for (const std::string& path : paths)
            if (module) module->UnloadUnusedBundle(path + ".prefab");
    }

    /// By template. Bundles don't count their users: who let go of an older copy would close it for a newer one.
    std::unordered_map<std::string, int> newestLoad;
} bundleSource;

}  // namespace

void FillResourceHooks() { AssetSource::bundles = &bundleSource; }

}  // namespace GameFramework
