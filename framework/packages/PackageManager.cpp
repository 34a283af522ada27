#include "framework/packages/PackageManager.h"

#include <filesystem>

#include "engine/base/Json.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/device/Web.h"
#include "engine/scene/Scenes.h"
#include "framework/core/GameFrameworkException.h"
#include "framework/packages/PackageDownloader.h"
#include "framework/tools/MD5Utils.h"

namespace GameFramework {

namespace {

/// A manifest names files to write: only one that stays in its folder is taken.
std::optional<PackageManifest> ReadManifest(const std::string& text) {
    PackageManifest manifest;
    if (!FromJson(text, manifest)) return std::nullopt;
    const bool sound = std::ranges::all_of(
        manifest.Bundles, [](const PackageBundle& bundle) { return Files::SafeName(bundle.FileName); });
    return sound && Files::SafeName(manifest.PackageVersion) ? std::optional(std::move(manifest)) : std::nullopt;
}

Later<bool> Now(bool value = true) {
    Later<bool> later;
    later.Set(value);
    return later;
}

}  // namespace

// --- manifests ---

std::string ResourcePackage::CachePath(const std::string& file) const {
    return Device::DataFolder() + "Packages/" + name + "/" + file;
}

Task<PackageResult> ResourcePackage::InitializeAsync(PackageParameters given) {
    parameters = std::move(given);
    const std::string folder = parameters.builtInRoot + "/" + name + "/";
    const WebAnswer version = co_await engine::WebRequest::Send({.address = folder + VersionFile()}).Answer();
    if (version.Ok()) {
        const WebAnswer list =
            co_await engine::WebRequest::Send({.address = folder + ManifestFile(std::string(Trim(version.body)))})
                .Answer();
        if (auto read = list.Ok() ? ReadManifest(list.body) : std::nullopt) builtIn = std::move(*read);
    }
    manifest = builtIn;
    if (parameters.playMode == EPlayMode::HostPlayMode)
        if (const auto saved = Files::Read(CachePath(VersionFile())))
            if (const auto list = Files::Read(CachePath(ManifestFile(*saved))))
                if (auto read = ReadManifest(*list); read && read->Number() > builtIn.Number())
                    manifest = std::move(*read);  // else the app was updated since
    if (manifest.PackageVersion.empty() && !parameters.remote)
        co_return PackageResult::Failure("no manifest of " + name);
    co_return PackageResult();
}

Task<std::optional<std::string>> ResourcePackage::ReadRemote(std::string file, int timeoutSeconds) {
    if (!parameters.remote) co_return std::nullopt;
    for (const std::string& address :
         {parameters.remote->GetRemoteMainURL(file), parameters.remote->GetRemoteFallbackURL(file)}) {
        const WebAnswer answer =
            co_await engine::WebRequest::Send({.address = address, .timeoutSeconds = timeoutSeconds}).Answer();
        if (answer.Ok()) co_return answer.body;
    }
    co_return std::nullopt;
}

Task<std::optional<PackageManifest>> ResourcePackage::ReadRemoteManifest(std::string version, int timeoutSeconds) {
    if (!Files::SafeName(version)) co_return std::nullopt;
    const auto text = co_await ReadRemote(ManifestFile(version), timeoutSeconds);
    co_return text ? ReadManifest(*text) : std::nullopt;
}

Task<PackageResult> ResourcePackage::RequestPackageVersionAsync(int timeoutSeconds) {
    const auto version = co_await ReadRemote(VersionFile(), timeoutSeconds);
    if (!version) co_return PackageResult::Failure("no version of " + name);
    co_return PackageResult{.PackageVersion = std::string(Trim(*version))};
}

Task<PackageResult> ResourcePackage::PreDownloadContentAsync(std::string version, int timeoutSeconds) {
    next = co_await ReadRemoteManifest(version, timeoutSeconds);
    co_return next ? PackageResult() : PackageResult::Failure("no manifest of " + name + " " + version);
}

Task<PackageResult> ResourcePackage::UpdatePackageManifestAsync(std::string version, int timeoutSeconds) {
    if (!next || next->PackageVersion != version) next = co_await ReadRemoteManifest(version, timeoutSeconds);
    if (!next) co_return PackageResult::Failure("no manifest of " + name + " " + version);
    // The version comes last: it names a manifest that is there.
    if (!Files::Write(CachePath(ManifestFile(version)), ToJson(*next)) ||
        !Files::Write(CachePath(VersionFile()), version))
        co_return PackageResult::Failure("the manifest can't be saved");
    manifest = *next;
    co_return PackageResult();
}

std::shared_ptr<IPackageDownloader> ResourcePackage::CreateResourceDownloader(const PackageDownloadOptions& options) {
    std::vector<PackageBundle> missing;
    for (const PackageBundle& bundle : (next ? *next : manifest).Bundles) {
        const bool wanted = options.tags.empty() || std::ranges::any_of(bundle.Tags, [&](const std::string& tag) {
                                return std::find(options.tags.begin(), options.tags.end(), tag) != options.tags.end();
                            });
        if (wanted && !IsOnDevice(bundle)) missing.push_back(bundle);
    }
    return std::make_shared<PackageDownloader>(*this, std::move(missing), options);
}

// --- bundles ---

const PackageBundle& ResourcePackage::BundleAt(const std::string& location) const {
    if (const PackageBundle* bundle = manifest.BundleOf(location)) return *bundle;
    throw GameFrameworkException("The location is not in the package " + name + ": " + location);
}

std::string ResourcePackage::GetBundleFile(const std::string& location) const { return BundleAt(location).FileName; }

std::string ResourcePackage::PathOf(const PackageBundle& bundle) const {
    const bool cameWithApp = GameQueryServices(&builtIn).Query(name, bundle.FileName, bundle.BundleName);
    return cameWithApp ? parameters.builtInRoot + "/" + name + "/" + bundle.FileName : CachePath(bundle.FileName);
}

bool ResourcePackage::IsOnDevice(const PackageBundle& bundle) const {
    std::error_code missing;
    return std::filesystem::file_size(PathOf(bundle), missing) == static_cast<uint64_t>(bundle.FileSize);
}

Task<std::string> ResourcePackage::Fetch(PackageBundle bundle) {
    const auto bytes = co_await ReadRemote(bundle.FileName, 60);
    if (!bytes || MD5Utils::MD5(*bytes) != bundle.FileHash)
        throw GameFrameworkException("can't be downloaded: " + bundle.BundleName);
    if (parameters.playMode == EPlayMode::WebPlayMode) co_return *bytes;
    if (!Files::Write(CachePath(bundle.FileName), *bytes))
        throw GameFrameworkException("can't be stored: " + bundle.BundleName);
    co_return std::string();
}

ResourcePackage::BundleRef ResourcePackage::Open(const PackageBundle& bundle, std::string bytes) {
    if (const BundleRef* open = opened.Find(bundle.FileName)) return *open;
    const auto method = static_cast<LoadMethod>(bundle.loadMethod);
    const DecryptFileInfo file{bundle.BundleName, PathOf(bundle), std::move(bytes), method};
    const IDecryptionServices& services = *parameters.decryption;
    Bundle* made = nullptr;
    if (method == LoadMethod::Plain) {
        made = file.EncryptedData.empty() ? Bundle::Open(file.FilePath)
                                          : Bundle::Open(bundle.BundleName, file.EncryptedData);
    } else if (method == LoadMethod::FileOffset) {
        made = Bundle::Open(file.FilePath, services.LoadFromFileOffset(file));
    } else if (method == LoadMethod::Stream) {
        const auto stream = services.LoadFromStream(file);
        std::string plain(std::filesystem::file_size(file.FilePath), '\0');  // whatever the list says
        plain.resize(stream->Read(plain, 0, plain.size()));
        made = Bundle::Open(bundle.BundleName, std::move(plain));
    } else {
        made = Bundle::Open(bundle.BundleName, services.LoadFromMemory(file));
    }
    if (!made) throw GameFrameworkException("can't be opened: " + bundle.BundleName);
    return opened.Put(bundle.FileName, std::make_shared<Ref<Bundle>>(made));
}

void ResourcePackage::UnloadUnusedAssets() {
    for (const auto& [file, bundle] : std::exchange(opened, {})) {
        if (bundle.use_count() > 1)
            opened.Put(file, bundle);
        else
            Close(bundle);
    }
}

void ResourcePackage::Close(const BundleRef& bundle) {
    if (!*bundle) return;
    if (CustomUnLoad.Alive())
        CustomUnLoad(bundle->Get(), true);
    else
        (*bundle)->Close(true);
}

void ResourcePackage::OnDestroyed() {
    for (const auto& [file, bundle] : std::exchange(opened, {})) Close(bundle);
}

// --- loads ---

AssetHandle ResourcePackage::Start(const std::string& location, HandleCallBack done,
                                   std::function<Later<bool>(PackageHandle&)> finish) {
    const auto handle = std::make_shared<PackageHandle>();
    scope.Start(Load(location, handle, std::move(done), std::move(finish)));
    return handle;
}

Routine ResourcePackage::Load(std::string location, AssetHandle handle, HandleCallBack done,
                              std::function<Later<bool>(PackageHandle&)> finish) {
    co_await NextFrame();  // never inside the call
    try {
        const PackageBundle bundle = BundleAt(location);
        std::string bytes;
        if (!opened.Has(bundle.FileName) && !IsOnDevice(bundle)) bytes = co_await Fetch(bundle);
        handle->bundle = Open(bundle, std::move(bytes));
        if (!co_await finish(*handle)) handle->LastError = "not in its bundle: " + location;
    } catch (const std::exception& error) {
        handle->LastError = error.what();
    }
    if (!handle->LastError.empty()) Log::Error("Package " + name + ": " + handle->LastError);
    handle->IsDone = true;
    finish = nullptr;
    if (done) std::exchange(done, nullptr)(std::exchange(handle, nullptr));  // a finished load keeps nothing open
}

AssetHandle ResourcePackage::LoadAssetAsync(const std::string& location, const std::type_info& type,
                                            HandleCallBack done) {
    return Start(location, std::move(done), [location, &type](PackageHandle& handle) {
        handle.AssetObject = (*handle.bundle)->LoadAny(location, type);
        return Now(static_cast<bool>(handle.AssetObject));
    });
}

AssetHandle ResourcePackage::LoadAllAssetsAsync(const std::string& location, HandleCallBack done) {
    return Start(location, std::move(done), [](PackageHandle& handle) {
        for (const std::string& each : (*handle.bundle)->AssetNames())
            handle.AllAssetObjects.emplace_back((*handle.bundle)->LoadAny(each));
        return Now();
    });
}

AssetHandle ResourcePackage::LoadSceneAsync(const std::string& location, const std::string& scene, bool additive,
                                            HandleCallBack done) {
    return Start(location, std::move(done), [scene, additive](PackageHandle&) {
        Later<bool> loaded;
        Scenes::Load(scene, additive ? SceneMode::Additive : SceneMode::Single,
                     [loaded](bool worked) { loaded.Set(worked); });
        return loaded;
    });
}

AssetHandle ResourcePackage::LoadAssetSync(const std::string& location, const std::type_info& type) {
    const auto handle = std::make_shared<PackageHandle>();
    handle->IsDone = true;
    try {
        const PackageBundle& bundle = BundleAt(location);
        if (!opened.Has(bundle.FileName) && !IsOnDevice(bundle))
            throw GameFrameworkException("not on the device: " + location);
        handle->bundle = Open(bundle);
        handle->AssetObject = (*handle->bundle)->LoadAny(location, type);
    } catch (const std::exception& error) {
        handle->LastError = error.what();
        Log::Error("Package " + name + ": " + handle->LastError);
    }
    return handle;
}

bool ResourcePackage::BuildScene(std::string_view scene) {
    for (const auto& [file, bundle] : opened)
        if (*bundle && (*bundle)->BuildScene(scene)) return true;
    return false;
}

// --- all packages ---

ResourcePackage* PackageManager::TryGetPackage(const std::string& name) {
    const auto* found = packages.Find(name);
    return found ? found->Get() : nullptr;
}

ResourcePackage* PackageManager::CreatePackage(const std::string& name) {
    return packages.Put(name, New<ResourcePackage>(name)).Get();
}

void PackageManager::DestroyPackage(const std::string& name) {
    if (ResourcePackage* package = TryGetPackage(name)) DestroyNow(package);
    packages.Remove(name);
}

bool PackageManager::BuildScene(std::string_view scene) {
    for (const auto& [name, package] : packages)
        if (package && package->BuildScene(scene)) return true;
    return false;
}

}  // namespace GameFramework
