#pragma once
#include "framework/core/GameFrameModule.h"
#include "framework/core/games/GameFrameworkLoad.h"
#include "framework/packages/PackageManager.h"

namespace GameFramework {

/// Loads all of a game's assets out of its package, where the app settings choose that road; they don't in any game of
/// ours. Locations are taken in any letter case, and each load asks the package anew.
class YOResourcesModule : public GameFrameModule {
public:
    /// [play mode, `TeamType` or address of the store, suffix of the package's name there]
    void Init(const Args& args) override;
    void Shutdown() override;

    AssetHandle LoadAsset(const std::string& location, HandleCallBack done, Args userData = {}) {
        return Load<Asset>(location, std::move(done), std::move(userData));
    }
    template <class T>
    AssetHandle LoadAsset(const std::string& location, HandleCallBack done, Args userData = {}) {
        return Load<T>(location, std::move(done), std::move(userData));
    }
    void LoadAssetNoExtName(const std::string& location, HandleCallBack done, Args userData = {}) {
        Load<Asset>(location, std::move(done), std::move(userData));
    }
    AssetHandle LoadPrefab(const std::string& path, HandleCallBack done, Args userData = {}) {
        return Load<Asset>(path + ".prefab", std::move(done), std::move(userData));
    }
    AssetHandle LoadSpriteAtlas(const std::string& name, HandleCallBack done, Args userData = {}) {
        return Load<Asset>(AtlasLocation(name), std::move(done), std::move(userData));
    }
    /// Null before the module is ready.
    AssetHandle LoadAssetSync(const std::string& location) { return LoadSync(location, typeid(Asset)); }
    template <class T>
    AssetHandle LoadAssetSync(const std::string& location) {
        return LoadSync(location, typeid(T));
    }

    template <class T>
    Later<AssetHandle> LoadAssetAsync(const std::string& location) {
        Later<AssetHandle> later;
        Load<T>(location, [later](const AssetHandle& handle) { later.Set(handle); }, {});
        return later;
    }
    Later<AssetHandle> LoadPrefabAsync(const std::string& path, const std::string& /*assetName*/ = {}) {
        return LoadAssetAsync<Asset>(path + ".prefab");
    }
    Later<AssetHandle> GetSpriteByTexture(const std::string& path);
    Later<AssetHandle> LoadSpriteAtlasAsync(const std::string& name) {
        return LoadAssetAsync<Asset>(AtlasLocation(name));
    }

    AssetHandle LoadAllAssets(const std::string& location, HandleCallBack done);
    /// `progress` is never called.
    AssetHandle LoadScene(const std::string& sceneName, HandleCallBack done, bool additive = false,
                          std::function<void(float)> progress = {}, Args userData = {});

    void UnloadUnusedAssets();
    std::string GetLocalVersion() const { return package ? package->GetPackageVersion() : ""; }
    std::string GetBundleName(const std::string& location) const;
    bool GetIsWebPlayMode() const { return playMode == EPlayMode::WebPlayMode; }
    static std::string GetAppVersionName();

    ResourcePackage* Package() const { return package.Get(); }
    EPlayMode PlayMode() const { return playMode; }
    static inline std::string CustomVersionUrl;  // takes the place of the address below

    // --- addresses ---
    static std::string GetCdnPrefix(const Value& selector);
    static std::string GetHostServerURL(const Value& selector, const std::string& suffix);
    static std::string BuildVersionUrl(const Value& selector);

private:
    static std::string AtlasLocation(const std::string& name) { return "UIAtlas/" + name + ".spriteatlas"; }
    template <class T>
    AssetHandle Load(const std::string& location, HandleCallBack done, Args userData) {
        return Load(location, typeid(T), std::move(done), std::move(userData));
    }
    AssetHandle Load(const std::string& location, const std::type_info& type, HandleCallBack done, Args userData);
    AssetHandle LoadSync(const std::string& location, const std::type_info& type);
    std::optional<PackageParameters> ParametersFor(const Value& selector, const std::string& suffix) const;
    std::string BuiltInRoot() const;
    Routine InitPackage(PackageParameters parameters);
    void OnInitializationCompleted(const PackageResult& result);
    void End(bool ready);

    EPlayMode playMode = EPlayMode::None;
    Ref<ResourcePackage> package;
    std::string googleDeliveryRootPath;
    bool starting = false;
};

}  // namespace GameFramework
