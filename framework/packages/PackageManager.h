#pragma once
#include "engine/assets/Bundle.h"
#include "engine/device/Web.h"
#include "framework/core/games/TagPatchManager.h"
#include "framework/packages/PackageCache.h"
#include "framework/packages/PackageServices.h"
#include "framework/resources/ResourcesInfo.h"

namespace GameFramework {

enum class EPlayMode : int { None, EditorSimulateMode, OfflinePlayMode, HostPlayMode, WebPlayMode };
enum class EOperationStatus : int { None, Processing, Succeed, Failed };

/// How an operation of a package ended.
struct PackageResult {
    EOperationStatus Status = EOperationStatus::Succeed;
    std::string Error;
    std::string PackageVersion;  // of a version request
    bool Succeeded() const { return Status == EOperationStatus::Succeed; }
    static PackageResult Failure(const std::string& error) { return {EOperationStatus::Failed, error, {}}; }
};

/// A bundle that a package has opened.
struct OpenedBundle {
    Ref<Bundle> bundle;
    int users = 0;  // handles that haven't let go of it, and scenes
};

/// One load. What it brought stays until `Release`, with all that this needs, also when nobody keeps the handle.
class PackageHandle : public IResCallBackInfo {
public:
    bool IsDone = false;
    std::string LastError;  // empty: it worked
    Ref<Asset> AssetObject;
    std::vector<Ref<Asset>> AllAssetObjects;  // of a load of all

    Asset* mainObject() override { return AssetObject.Get(); }
    SceneObject* Instantiate() override;
    SceneObject* Instantiate(std::string_view assetName, bool active) override;
    /// Empties the handle; what nobody else uses goes with the next `UnloadUnusedAssets`.
    void Release();

private:
    friend class ResourcePackage;
    void Take(std::shared_ptr<OpenedBundle> bundle);
    void End(const std::string& error);
    void LetGo();

    std::vector<std::shared_ptr<OpenedBundle>> bundles;  // its own comes first
    bool isReleased = false;
};
using AssetHandle = std::shared_ptr<PackageHandle>;
using HandleCallBack = std::function<void(AssetHandle)>;

class IRemoteServices {
public:
    virtual ~IRemoteServices() = default;
    virtual std::string GetRemoteMainURL(const std::string& fileName) const = 0;
    virtual std::string GetRemoteFallbackURL(const std::string& fileName) const = 0;
};

struct PackageParameters {
    EPlayMode playMode = EPlayMode::OfflinePlayMode;
    std::string builtInRoot;  // holds a folder for each package
    std::shared_ptr<IDecryptionServices> decryption;
    std::shared_ptr<IRemoteServices> remote;  // null offline
};

/// A game's content as one package: a manifest, and bundles that came with the app, were downloaded, or still lie on
/// the server.
class ResourcePackage : public Object {
public:
    explicit ResourcePackage(const std::string& name) : name(name), cache(name) {}
    const std::string& PackageName() const { return name; }
    std::string GetPackageVersion() const { return manifest.PackageVersion; }
    /// The file of the bundle that holds the asset. Throws where none does.
    std::string GetBundleFile(const std::string& location) const;

    Task<PackageResult> InitializeAsync(PackageParameters parameters);
    Task<PackageResult> RequestPackageVersionAsync(int timeoutSeconds);
    /// Reads the manifest of that version, for `CreateResourceDownloader`.
    Task<PackageResult> PreDownloadContentAsync(std::string version, int timeoutSeconds);
    /// The package is of that version from now on, also after the next start.
    Task<PackageResult> UpdatePackageManifestAsync(std::string version, int timeoutSeconds);
    /// For what the device lacks of the version read last; only bundles with one of the tags where some are given.
    std::shared_ptr<IPackageDownloader> CreateResourceDownloader(const PackageDownloadOptions& options);

    /// Whether a load would find all its bundles open.
    bool IsOpen(const std::string& location) const;
    bool Has(const std::string& location) const { return manifest.BundleOf(location); }
    /// Calls back once, in a later frame. What the device lacks is fetched.
    AssetHandle LoadAssetAsync(const std::string& location, const std::type_info& type, HandleCallBack done);
    /// All assets of the bundle that holds the location.
    AssetHandle LoadAllAssetsAsync(const std::string& location, HandleCallBack done);
    /// A scene's bundles stay open as long as the package.
    AssetHandle LoadSceneAsync(const std::string& location, const std::string& scene, bool additive,
                               HandleCallBack done);
    /// Of what lies on the device; never waits for the server.
    AssetHandle LoadAssetSync(const std::string& location, const std::type_info& type);
    void UnloadUnusedAssets();

    /// Whether the stored file is there as a whole.
    bool IsOnDevice(const PackageBundle& bundle) const;
    std::string CachePath(const std::string& file) const { return cache.Path(file); }
    std::shared_ptr<const IRemoteServices> Remote() const { return parameters.remote; }
    bool BuildScene(std::string_view scene);

    // --- set by games, through `NewResLoadHelper` ---
    /// Closes the bundles in place of the engine, where it is set; gets whether their assets go, too.
    static inline Delegate<Bundle*, bool> CustomUnLoad;
    /// Sends the request for a bundle, by its address and MD5, in place of a plain one.
    using RequestMaker = std::function<WebRequest(const std::string& address, const std::string& checksum)>;
    static inline RequestMaker CustomRequest;
    /// Takes a bundle out of a finished download. Kept for a game's own use: a package opens its bundles by itself.
    static inline std::function<Bundle*(const WebAnswer&)> CustomBundleOfDownload;
    /// In the web mode, too, what was fetched is kept for the next start.
    static inline bool KeepsWebCache = true;

protected:
    void OnDestroyed() override;

private:
    using BundleRef = std::shared_ptr<OpenedBundle>;
    using Finish = std::function<Later<bool>(PackageHandle&)>;
    struct Fetched {
        std::string error;                         // empty: it worked
        std::shared_ptr<const std::string> bytes;  // where it lies in memory alone
    };
    AssetHandle Start(const std::string& location, HandleCallBack done, Finish finish);
    Routine Load(std::string location, AssetHandle handle, HandleCallBack done, Finish finish);
    /// Ready at once for what is open or on the device; several who wait for a bundle share its download.
    Later<Fetched> Bring(const PackageBundle& bundle);
    Routine Fetch(PackageBundle bundle, Later<Fetched> done);
    BundleRef Open(const PackageBundle& bundle, const std::string* bytes = nullptr);
    Bundle* OpenStored(const PackageBundle& bundle, DecryptFileInfo file) const;
    static void Close(const OpenedBundle& opened);
    const BundleRef* FindOpen(const PackageBundle& bundle) const;
    /// The bundle, then all that it needs, also indirectly.
    std::vector<PackageBundle> WithNeeds(const PackageBundle& bundle) const;
    const PackageBundle& BundleAt(const std::string& location) const;
    std::string PathOf(const PackageBundle& bundle) const;
    Task<std::optional<std::string>> ReadRemote(std::string file, int timeoutSeconds, std::string bundleHash = {});
    Task<std::optional<PackageManifest>> ReadRemoteManifest(std::string version, int timeoutSeconds);

    const std::string name;
    const PackageCache cache;
    PackageParameters parameters;
    PackageManifest builtIn, manifest;
    std::optional<PackageManifest> next;               // read, but not in use
    OrderedMap<std::string, BundleRef> opened;         // by file: an older one may still be in use beside the newer
    OrderedMap<std::string, Later<Fetched>> fetching;  // by file
    std::set<std::string> scenes;                      // whose bundles are kept, by location
};

/// All packages, by name.
class PackageManager {
public:
    static ResourcePackage* TryGetPackage(const std::string& name);
    static ResourcePackage* CreatePackage(const std::string& name);
    static void DestroyPackage(const std::string& name);
    /// A source for `Scenes`.
    static bool BuildScene(std::string_view scene);

private:
    static inline OrderedMap<std::string, Ref<ResourcePackage>> packages;
};

}  // namespace GameFramework
