#pragma once
#include "framework/core/GameFrameModule.h"
#include "framework/resources/BundleServices.h"
#include "framework/resources/ResLoader.h"

namespace GameFramework::Resources {

/// Loads bundles for the games, usually through `ResLoadHelper`. Loads are begun at the module's next step, at most 100
/// at once; each request is answered exactly once. A record stays until somebody releases it for all.
class ResourcesModule : public GameFrameModule {
public:
    int Priority() const override { return ModulePriority::ResourcesModule; }
    void Init(const Args& args) override;
    void UpdateModule(float elapseSeconds, float realElapseSeconds) override;
    void Shutdown() override;

    /// The bundle named like the path, in lower case, with ".engine3d" behind.
    ResLoader* LoadAsset(std::string_view path, LoadAssetCompleteHandler handler, Args args = {});
    ResLoader* LoadPrefab(std::string_view path, LoadAssetCompleteHandler handler, Args args = {});
    ResLoader* LoadAssetNoExtName(std::string_view path, LoadAssetCompleteHandler handler, Args args = {});
    /// Begins inside the call; a bundle that is there already answers inside the call.
    ResLoader* LoadAssetNow(std::string_view path, LoadAssetCompleteHandler handler, Args args = {});
    /// The handler gets null: a scene has no record.
    ResLoader* LoadScene(std::string_view path, LoadAssetCompleteHandler handler, bool additive = false,
                         LoadProgressHandler progress = {});

    void UnloadUnusedBundle(ResourcesInfo* record);
    void UnloadUnusedBundle(std::string_view path);
    /// Closes the atlas at once, whoever uses it.
    void UnloadAtlasForce(std::string_view atlasName);
    /// Releases all but these paths, the game's configuration and the first pack. Unfinished asset loads answer null.
    /// "data/config" is appended to the caller's list.
    void UnloadAllAssetBundle(std::vector<std::string>& keep);
    void UnloadAllAssetBundle(const std::vector<std::string>& keep) {
        std::vector<std::string> copy = keep;
        UnloadAllAssetBundle(copy);
    }

    ResourcesInfo* GetBundleInfo(std::string_view bundleName) const;
    /// The id of the download; -1 when there is nothing to download, or nowhere to get it from.
    int DownloadAsset(std::string_view bundleName, int priority);
    bool CheckLocalAssetHave(std::string_view bundleName) {
        return bundleServices && bundleServices->CheckHaveLocalAsset(bundleName);
    }
    void ChangeDownloadPriority(int id, int priority);

    /// Bundles that lie inside another one: their loads take the pack instead.
    static void AddABPack(const std::vector<std::string>& names, Bundle* pack);
    /// Null where there is none, or where it was closed.
    static Bundle* PackOf(std::string_view bundleName);

    std::shared_ptr<IBundleServices> bundleServices;  // of the running game; set by the version module

    static constexpr int MaxLoadingCount = 100;

private:
    friend class ResLoader;
    friend class AssetResLoader;
    friend class SceneLoader;

    template <class Loader>
    Loader* GetOrCreateLoader(OrderedMap<std::string, Ref<Loader>>& cache, const std::string& bundleName);
    ResLoader* Queue(ResLoader* loader);
    AssetResLoader* Request(const std::string& bundleName, LoadAssetCompleteHandler handler, Args args);
    void OnLoaderFinished(ResLoader* loader);
    ResourcesInfo* RecordLoadedBundle(AssetResLoader* loader, Bundle* bundle);
    std::vector<Ref<AssetResLoader>> GiveUpLoaders(const std::vector<std::string>& kept);
    void EmptyRecords(const std::vector<std::string>& kept);
    void LetGo(ResourcesInfo* record);
    Routine LoadFirstPack();

    bool starting = false;
    int freeLoadSlots = MaxLoadingCount;
    std::deque<Ref<ResLoader>> waitingLoaders;
    std::vector<Ref<ResLoader>> newLoaders;
    OrderedMap<std::string, Ref<AssetResLoader>> loaderCache;  // by bundle name
    OrderedMap<std::string, Ref<SceneLoader>> sceneLoaders;
    OrderedMap<std::string, Ref<ResourcesInfo>> loadedAssetBundle;  // by lower-case bundle name
    std::vector<Ref<ResourcesInfo>> emptied;  // released records whose pictures may still be shown

    static inline OrderedMap<std::string, Ref<Bundle>> ABPackBundles;
};

}  // namespace GameFramework::Resources
