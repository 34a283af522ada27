#pragma once
#include "engine/assets/Bundle.h"
#include "framework/core/games/TagPatchManager.h"
#include "framework/packages/PackageServices.h"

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

/// One load. The bundle stays open as long as somebody keeps the handle.
struct PackageHandle {
    bool IsDone = false;
    std::string LastError;  // empty: it worked
    Ref<Asset> AssetObject;
    std::vector<Ref<Asset>> AllAssetObjects;  // of a load of all
    Args UserData;                            // the caller's
    std::shared_ptr<Ref<Bundle>> bundle;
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
///
/// In a package's folder "<name>.version" holds its version, "<name>_<version>.json" the manifest.
class ResourcePackage : public Object {
public:
    explicit ResourcePackage(std::string name) : name(std::move(name)) {}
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

    /// Calls back once, in a later frame.
    AssetHandle LoadAssetAsync(const std::string& location, const std::type_info& type, HandleCallBack done);
    /// All assets of the bundle that holds the location.
    AssetHandle LoadAllAssetsAsync(const std::string& location, HandleCallBack done);
    AssetHandle LoadSceneAsync(const std::string& location, const std::string& scene, bool additive,
                               HandleCallBack done);
    /// Of what lies on the device; never waits for the server.
    AssetHandle LoadAssetSync(const std::string& location, const std::type_info& type);
    void UnloadUnusedAssets();

    /// Whether the stored file is there as a whole.
    bool IsOnDevice(const PackageBundle& bundle) const;
    std::string CachePath(const std::string& file) const;
    const IRemoteServices* Remote() const { return parameters.remote.get(); }
    bool BuildScene(std::string_view scene);

    /// Closes the bundles in place of the engine, where it is set; gets whether their assets go, too.
    static inline Delegate<Bundle*, bool> CustomUnLoad;

protected:
    void OnDestroyed() override;

private:
    using BundleRef = std::shared_ptr<Ref<Bundle>>;
    AssetHandle Start(const std::string& location, HandleCallBack done,
                      std::function<Later<bool>(PackageHandle&)> finish);
    Routine Load(std::string location, AssetHandle handle, HandleCallBack done,
                 std::function<Later<bool>(PackageHandle&)> finish);
    Task<std::string> Fetch(PackageBundle bundle);  // into the cache, or into memory in the web mode
    BundleRef Open(const PackageBundle& bundle, std::string bytes = {});
    static void Close(const BundleRef& bundle);
    const PackageBundle& BundleAt(const std::string& location) const;
    std::string PathOf(const PackageBundle& bundle) const;
    Task<std::optional<std::string>> ReadRemote(std::string file, int timeoutSeconds);
    Task<std::optional<PackageManifest>> ReadRemoteManifest(std::string version, int timeoutSeconds);
    std::string VersionFile() const { return name + ".version"; }
    std::string ManifestFile(const std::string& version) const { return name + "_" + version + ".json"; }

    std::string name;
    PackageParameters parameters;
    PackageManifest builtIn, manifest;
    std::optional<PackageManifest> next;        // read, but not in use
    OrderedMap<std::string, BundleRef> opened;  // by file: an older one may still be in use beside the newer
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
