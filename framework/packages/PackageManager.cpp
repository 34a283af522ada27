#include "framework/packages/PackageManager.h"

#include <filesystem>

#include "engine/assets/BundleFormat.h"
#include "engine/device/Files.h"
#include "engine/scene/Scenes.h"
#include "framework/core/GameFrameworkException.h"
#include "framework/packages/PackageDownloader.h"
#include "framework/tools/MD5Utils.h"

namespace GameFramework {

namespace {

Later<bool> Now(bool value = true) {
    Later<bool> later;
    later.Set(value);
    return later;
}

}  // namespace

// --- handles ---

SceneObject* PackageHandle::Instantiate() { return Resources::ResourcesInfo::Copy(AssetObject.Get(), true); }

SceneObject* PackageHandle::Instantiate(std::string_view assetName, bool active) {
    Bundle* own = bundles.empty() ? nullptr : bundles.front()->bundle.Get();
    return own ? Resources::ResourcesInfo::Copy(own->LoadAny(assetName), active) : nullptr;
}

void PackageHandle::Release() {
    isReleased = true;
    if (IsDone) LetGo();  // else once it has loaded
}

void PackageHandle::Take(std::shared_ptr<OpenedBundle> bundle) {
    ++bundle->users;
    bundles.push_back(std::move(bundle));
}

void PackageHandle::End(const std::string& error) {
    LastError = error;
    IsDone = true;
    if (isReleased || !error.empty()) LetGo();
}

void PackageHandle::LetGo() {
    for (const auto& bundle : std::exchange(bundles, {})) --bundle->users;
    AssetObject = nullptr;
    AllAssetObjects.clear();
}

// --- manifests ---

Task<PackageResult> ResourcePackage::InitializeAsync(PackageParameters given) {
    parameters = std::move(given);
    const std::string folder = parameters.builtInRoot + "/" + name + "/";
    const WebAnswer version = co_await WebRequest::Send({.address = folder + cache.VersionFile()}).Answer();
    if (version.Ok()) {
        const std::string file = cache.ManifestFile(std::string(Trim(version.body)));
        const WebAnswer list = co_await WebRequest::Send({.address = folder + file}).Answer();
        if (auto read = list.Ok() ? PackageManifest::Read(list.body) : std::nullopt) builtIn = std::move(*read);
    }
    manifest = builtIn;
    if (parameters.playMode == EPlayMode::HostPlayMode)
        if (auto saved = cache.NewerThan(builtIn)) manifest = std::move(*saved);
    if (parameters.playMode == EPlayMode::WebPlayMode && KeepsWebCache) cache.DropOlderThan(builtIn);
    if (manifest.PackageVersion.empty() && !parameters.remote)
        co_return PackageResult::Failure("no manifest of " + name);
    co_return PackageResult();
}

Task<std::optional<std::string>> ResourcePackage::ReadRemote(std::string file, int timeoutSeconds,
                                                             std::string bundleHash) {
    if (!parameters.remote) co_return std::nullopt;
    for (const std::string& address :
         {parameters.remote->GetRemoteMainURL(file), parameters.remote->GetRemoteFallbackURL(file)}) {
        const bool isBundle = !bundleHash.empty();
        const WebRequest request =
            CustomRequest && isBundle
                ? CustomRequest(address, bundleHash)
                : WebRequest::Send({.address = address, .timeoutSeconds = timeoutSeconds, .isLarge = isBundle});
        const WebAnswer answer = co_await request.Answer();
        if (answer.Ok()) co_return answer.body;
    }
    co_return std::nullopt;
}

Task<std::optional<PackageManifest>> ResourcePackage::ReadRemoteManifest(std::string version, int timeoutSeconds) {
    if (!Files::SafeName(version)) co_return std::nullopt;
    const auto text = co_await ReadRemote(cache.ManifestFile(version), timeoutSeconds);
    co_return text ? PackageManifest::Read(*text) : std::nullopt;
}

Task<PackageResult> ResourcePackage::RequestPackageVersionAsync(int timeoutSeconds) {
    const auto version = co_await ReadRemote(cache.VersionFile(), timeoutSeconds);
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
    if (!cache.Save(*next, builtIn)) co_return PackageResult::Failure("the manifest can't be saved");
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
    const std::string path = parameters.builtInRoot + "/" + name + "/" + bundle.FileName;
    // An app may come with the list alone.
    const bool cameWithApp =
        GameQueryServices(&builtIn).Query(name, bundle.FileName, bundle.BundleName) && Files::Exists(path);
    return cameWithApp ? path : CachePath(bundle.FileName);
}

bool ResourcePackage::IsOnDevice(const PackageBundle& bundle) const {
    std::error_code missing;
    return std::filesystem::file_size(PathOf(bundle), missing) == static_cast<uint64_t>(bundle.FileSize);
}

std::vector<PackageBundle> ResourcePackage::WithNeeds(const PackageBundle& bundle) const {
    std::vector<PackageBundle> all{bundle};
    for (size_t i = 0; i < all.size(); ++i)  // grows while it is walked
        for (const std::string& name : std::vector(all[i].Needs)) {
            if (std::ranges::count(all, name, &PackageBundle::BundleName) > 0) continue;
            const PackageBundle* need = manifest.Find(name);
            if (need)
                all.push_back(*need);
            else
                Log::Error("The package " + this->name + " lacks a bundle: " + name);
        }
    return all;
}

const ResourcePackage::BundleRef* ResourcePackage::FindOpen(const PackageBundle& bundle) const {
    const BundleRef* open = opened.Find(bundle.FileName);
    return open && (*open)->bundle ? open : nullptr;
}

bool ResourcePackage::IsOpen(const std::string& location) const {
    const PackageBundle* bundle = manifest.BundleOf(location);
    return bundle && FindOpen(*bundle) &&
           std::ranges::all_of(WithNeeds(*bundle), [this](const PackageBundle& each) { return FindOpen(each); });
}

Later<ResourcePackage::Fetched> ResourcePackage::Bring(const PackageBundle& bundle) {
    if (const auto* running = fetching.Find(bundle.FileName)) return *running;
    Later<Fetched> done;
    if (FindOpen(bundle) || IsOnDevice(bundle)) {
        done.Set({});
        return done;
    }
    fetching.Put(bundle.FileName, done);
    scope.Start(Fetch(bundle, done));
    return done;
}

Routine ResourcePackage::Fetch(PackageBundle bundle, Later<Fetched> done) {
    Fetched fetched;
    auto bytes = co_await ReadRemote(bundle.FileName, 60, bundle.FileHash);
    const bool isWeb = parameters.playMode == EPlayMode::WebPlayMode;
    if (!bytes || MD5Utils::MD5(*bytes) != bundle.FileHash)
        fetched.error = "can't be downloaded: " + bundle.BundleName;
    else if ((!isWeb || KeepsWebCache) && !Files::Write(CachePath(bundle.FileName), *bytes) && !isWeb)
        fetched.error = "can't be stored: " + bundle.BundleName;
    else if (isWeb)
        fetched.bytes = std::make_shared<const std::string>(std::move(*bytes));
    fetching.Remove(bundle.FileName);
    done.Set(fetched);
}

ResourcePackage::BundleRef ResourcePackage::Open(const PackageBundle& bundle, const std::string* bytes) {
    if (const BundleRef* open = FindOpen(bundle)) return *open;
    DecryptFileInfo file{bundle.BundleName, PathOf(bundle), {}, static_cast<LoadMethod>(bundle.loadMethod)};
    if (bytes)
        file.EncryptedData = *bytes;
    else if (parameters.playMode == EPlayMode::WebPlayMode)
        file.EncryptedData = Files::Read(file.FilePath).value_or("");
    Bundle* made = nullptr;
    try {
        made = OpenStored(bundle, std::move(file));
    } catch (const std::exception& error) {  // its cipher finds damage, too
        Log::Error(error.what());
    }
    if (!made) {
        Files::Remove(CachePath(bundle.FileName));  // the next load fetches it anew
        throw GameFrameworkException("can't be opened: " + bundle.BundleName);
    }
    return opened.Put(bundle.FileName, std::make_shared<OpenedBundle>(OpenedBundle{made}));
}

Bundle* ResourcePackage::OpenStored(const PackageBundle& bundle, DecryptFileInfo file) const {
    const IDecryptionServices& services = *parameters.decryption;
    if (bundle.IsRawFile) {
        std::string sound = file.EncryptedData.empty() ? Files::Read(file.FilePath).value_or("") : file.EncryptedData;
        return Bundle::Open(bundle.BundleName,
                            WriteBundle(bundle.BundleName, {{bundle.BundleName, AssetKind::Sound, std::move(sound)}}));
    }
    switch (file.loadMethod) {
        case LoadMethod::Plain:
            return file.EncryptedData.empty() ? Bundle::Open(file.FilePath)
                                              : Bundle::Open(bundle.BundleName, std::move(file.EncryptedData));
        case LoadMethod::FileOffset: return Bundle::Open(file.FilePath, services.LoadFromFileOffset(file));
        case LoadMethod::Stream: {
            const auto stream = services.LoadFromStream(file);
            std::string plain(std::filesystem::file_size(file.FilePath), '\0');  // whatever the list says
            plain.resize(stream->Read(plain, 0, plain.size()));
            return Bundle::Open(bundle.BundleName, std::move(plain));
        }
        default: return Bundle::Open(bundle.BundleName, services.LoadFromMemory(std::move(file)));
    }
}

void ResourcePackage::UnloadUnusedAssets() {
    for (const auto& [file, open] : std::exchange(opened, {})) {
        if (open->users > 0)
            opened.Put(file, open);
        else
            Close(*open);
    }
}

void ResourcePackage::Close(const OpenedBundle& opened) {
    if (!opened.bundle) return;
    if (CustomUnLoad.Alive())
        CustomUnLoad(opened.bundle.Get(), true);
    else
        opened.bundle->Close(true);
}

void ResourcePackage::OnDestroyed() {
    for (const auto& [file, open] : std::exchange(opened, {})) Close(*open);
}

// --- loads ---

AssetHandle ResourcePackage::Start(const std::string& location, HandleCallBack done, Finish finish) {
    const auto handle = std::make_shared<PackageHandle>();
    scope.Start(Load(location, handle, std::move(done), std::move(finish)));
    return handle;
}

Routine ResourcePackage::Load(std::string location, AssetHandle handle, HandleCallBack done, Finish finish) {
    co_await NextFrame();  // never inside the call
    std::string error;
    try {
        const std::vector<PackageBundle> bundles = WithNeeds(BundleAt(location));
        std::vector<Later<Fetched>> coming;
        for (const PackageBundle& bundle : bundles) coming.push_back(Bring(bundle));
        for (size_t i = 0; i < bundles.size(); ++i) {
            Fetched fetched = co_await coming[i];
            if (fetched.error.empty() && !fetched.bytes) fetched = co_await Bring(bundles[i]);  // closed meanwhile
            if (!fetched.error.empty()) throw GameFrameworkException(fetched.error);
            handle->Take(Open(bundles[i], fetched.bytes.get()));
        }
        if (!co_await finish(*handle)) error = "not in its bundle: " + location;
    } catch (const std::exception& problem) {
        error = problem.what();
    }
    if (!error.empty()) Log::Error("Package " + name + ": " + error);
    handle->End(error);
    finish = nullptr;
    if (done) std::exchange(done, nullptr)(std::exchange(handle, nullptr));
}

AssetHandle ResourcePackage::LoadAssetAsync(const std::string& location, const std::type_info& type,
                                            HandleCallBack done) {
    return Start(location, std::move(done), [location, &type](PackageHandle& handle) {
        handle.AssetObject = handle.bundles.front()->bundle->LoadAny(location, type);
        return Now(static_cast<bool>(handle.AssetObject));
    });
}

AssetHandle ResourcePackage::LoadAllAssetsAsync(const std::string& location, HandleCallBack done) {
    return Start(location, std::move(done), [](PackageHandle& handle) {
        Bundle& bundle = *handle.bundles.front()->bundle;
        for (const std::string& each : bundle.AssetNames()) handle.AllAssetObjects.emplace_back(bundle.LoadAny(each));
        return Now();
    });
}

AssetHandle ResourcePackage::LoadSceneAsync(const std::string& location, const std::string& scene, bool additive,
                                            HandleCallBack done) {
    return Start(location, std::move(done), [this, location, scene, additive](PackageHandle& handle) {
        if (scenes.insert(location).second)
            for (const BundleRef& shown : handle.bundles) ++shown->users;
        Later<bool> loaded;
        Scenes::Load(scene, additive ? SceneMode::Additive : SceneMode::Single,
                     [loaded](bool worked) { loaded.Set(worked); });
        return loaded;
    });
}

AssetHandle ResourcePackage::LoadAssetSync(const std::string& location, const std::type_info& type) {
    const auto handle = std::make_shared<PackageHandle>();
    std::string error;
    try {
        for (const PackageBundle& bundle : WithNeeds(BundleAt(location))) {
            if (!FindOpen(bundle) && !IsOnDevice(bundle))
                throw GameFrameworkException("not on the device: " + bundle.BundleName);
            handle->Take(Open(bundle));
        }
        handle->AssetObject = handle->bundles.front()->bundle->LoadAny(location, type);
        if (!handle->AssetObject) throw GameFrameworkException("not in its bundle: " + location);
    } catch (const std::exception& problem) {
        error = problem.what();
        Log::Error("Package " + name + ": " + error);
    }
    handle->End(error);
    return handle;
}

bool ResourcePackage::BuildScene(std::string_view scene) {
    for (const auto& [file, open] : opened)
        if (open->bundle && open->bundle->BuildScene(scene)) return true;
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
