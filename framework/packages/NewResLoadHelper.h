#pragma once
#include "engine/draw/Texture.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/packages/YOResourcesModule.h"

namespace GameFramework {

/// How game code loads out of the running game's package; `ResLoadHelper` does it out of bundles. While the bundle
/// loader is switched on, a load logs an error and answers null.
class NewResLoadHelper {
public:
    static bool CheckUseRightResLoad();

    // By the whole location; a template's without ".prefab".
    template <class T = Asset>
    static AssetHandle LoadAsset(const std::string& location, HandleCallBack done, Args args = {}) {
        return CheckUseRightResLoad() ? Module().LoadAsset<T>(location, std::move(done), std::move(args)) : nullptr;
    }
    static AssetHandle LoadPrefabOri(const std::string& location, HandleCallBack done, Args args = {});
    static AssetHandle LoadAllAssets(const std::string& location, HandleCallBack done);

    // By the name below the folder of its kind, as with `ResLoadHelper`.
    static AssetHandle LoadPrefab(const std::string& name, HandleCallBack done, Args args = {});
    static void LoadTexture(const std::string& name, HandleCallBack done, Args args = {});
    static AssetHandle LoadMaterial(const std::string& name, HandleCallBack done, Args args = {});
    static AssetHandle LoadScene(const std::string& sceneName, HandleCallBack done, bool additive = false,
                                 std::function<void(float)> progress = {});
    static AssetHandle LoadSpriteAtlas(const std::string& atlasName, Delegate<Atlas*> result);

    template <class T>
    static Later<AssetHandle> LoadAssetAsync(const std::string& location) {
        return CheckUseRightResLoad() ? Module().LoadAssetAsync<T>(location) : None();
    }
    static Later<AssetHandle> LoadSpriteAtlasAsync(const std::string& atlasName);
    static Later<AssetHandle> LoadTextureAsync(const std::string& name);  // without ".png"

    // These ask the package whichever loader is switched on.
    template <class T = Asset>
    static AssetHandle LoadAssetSync(const std::string& location) {
        return Module().LoadAssetSync<T>(location);
    }
    static void UnloadUnusedAssets() { Module().UnloadUnusedAssets(); }
    static std::string GetLocalVersion() { return Module().GetLocalVersion(); }

    /// Takes the place of the address that the package's version is read from.
    static void SetCustomVersionUrl(const std::string& address) { YOResourcesModule::CustomVersionUrl = address; }
    /// Closes bundles from now on; gets whether their assets go, too.
    static void SetCustomUnLoadABDelegate(Delegate<Bundle*, bool> unload) {
        ResourcePackage::CustomUnLoad = std::move(unload);
    }
    /// Sends the requests for bundles from now on.
    static void SetDownLoadRequesetDelegate(ResourcePackage::RequestMaker request) {
        ResourcePackage::CustomRequest = std::move(request);
    }
    /// Only kept: packages take their bundles out of downloads by themselves.
    static void SetCustomGetABByHandlerDelegate(std::function<Bundle*(const WebAnswer&)> take) {
        ResourcePackage::CustomBundleOfDownload = std::move(take);
    }
    /// In the web mode nothing is stored on the device any more.
    static void SetCacheSystemDisableCacheOnWebGL() { ResourcePackage::KeepsWebCache = false; }

private:
    static YOResourcesModule& Module() { return *GameFrameEntry::GetModule<YOResourcesModule>(); }
    static Later<AssetHandle> None();
};

}  // namespace GameFramework
