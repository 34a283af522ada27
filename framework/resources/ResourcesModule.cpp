#include "framework/resources/ResourcesModule.h"

#include "engine/assets/Assets.h"
#include "engine/base/Json.h"
#include "framework/core/pools/CollectionPools.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/resources/AssetBundleManager.h"
#include "framework/resources/AssetbundleModule.h"
#include "framework/resources/ResLoadHelper.h"
#include "framework/tools/AppHooks.h"
#include "framework/tools/CLog.h"

namespace GameFramework::Resources {

namespace {
std::string BundleNameOf(std::string_view path) { return Lower(path) + AppSetting::ExtName; }

bool Contains(const std::vector<std::string>& names, const std::string& name) {
    return std::find(names.begin(), names.end(), name) != names.end();
}
}  // namespace

// --- start and end ---

void ResourcesModule::Init(const Args&) {
    if (starting) return;  // the running start calls the latest callback
    if (m_Initialized) return InitOver();
    ResLoadHelper::CheckUseRightResLoad();
    m_Initialized = true;
    if (bundleServices && bundleServices->Lists(AppSetting::FirstPackName)) {
        starting = true;
        scope.Start(LoadFirstPack());
        return;
    }
    CLog::AssetBundleLog("ResourcesModule初始化完成");
    InitOver();
}

Routine ResourcesModule::LoadFirstPack() {
    CLog::AssetBundleLog("加载firstpack");
    const auto request = AssetBundleManager::LoadAssetBundleAsync(AppSetting::FirstPackName);
    co_await Until([request] { return request->IsDone(); });
    std::vector<std::string> names;
    const TextAsset* list = BuiltIn::Load<TextAsset>("firstpack");
    if (!request->GetAssetBundle())
        Log::Error("FirstPackError，请检测首包资源是否存在");
    else if (!list || !FromJson(list->text, names))
        Log::Error("firstpack: the list of its bundles can't be read");
    else {
        // The list is the app's; each game's pack has what that game has of it.
        std::erase_if(names, [&](const std::string& name) {
            return !request->GetAssetBundle()->Has(std::string_view(name).substr(0, name.rfind(AppSetting::ExtName)));
        });
        AddABPack(names, request->GetAssetBundle());
    }
    starting = false;
    CLog::AssetBundleLog("ResourcesModule初始化完成");
    InitOver();
}

void ResourcesModule::Shutdown() {
    m_Initialized = starting = false;
    scope.End();
    waitingLoaders.clear();
    newLoaders.clear();
    freeLoadSlots = MaxLoadingCount;
    // At once: nobody of this game is answered any more.
    for (const auto& [name, loader] : std::exchange(loaderCache, {})) DestroyNow(loader);
    for (const auto& [name, loader] : std::exchange(sceneLoaders, {})) DestroyNow(loader);
    for (const auto& [name, record] : std::exchange(loadedAssetBundle, {})) Destroy(record);
    for (const auto& record : std::exchange(emptied, {})) Destroy(record);
    ABPackBundles.Clear();
    ResLoadHelper::ClearNameCaches();
}

// --- requests ---

template <class Loader>
Loader* ResourcesModule::GetOrCreateLoader(OrderedMap<std::string, Ref<Loader>>& cache, const std::string& bundleName) {
    Ref<Loader>& loader = cache[bundleName];
    if (!loader) {
        loader = New<Loader>(*this);
        loader->bundleName = bundleName;
    }
    return loader.Get();
}

ResLoader* ResourcesModule::Queue(ResLoader* loader) {
    if (std::find(newLoaders.begin(), newLoaders.end(), loader) == newLoaders.end()) newLoaders.push_back(loader);
    return loader;
}

AssetResLoader* ResourcesModule::Request(const std::string& bundleName, LoadAssetCompleteHandler handler, Args args) {
    ResLoadHelper::CheckUseRightResLoad();
    AssetResLoader* loader = GetOrCreateLoader(loaderCache, bundleName);
    if (handler) loader->onLoadComplete.push_back(std::move(handler));
    loader->loadArgs = std::move(args);
    return loader;
}

ResLoader* ResourcesModule::LoadAsset(std::string_view path, LoadAssetCompleteHandler handler, Args args) {
    return Queue(Request(BundleNameOf(path), std::move(handler), std::move(args)));
}

ResLoader* ResourcesModule::LoadPrefab(std::string_view path, LoadAssetCompleteHandler handler, Args args) {
    return LoadAsset(std::string(path) + ".prefab", std::move(handler), std::move(args));
}

ResLoader* ResourcesModule::LoadAssetNoExtName(std::string_view path, LoadAssetCompleteHandler handler, Args args) {
    return Queue(Request(Lower(path), std::move(handler), std::move(args)));
}

ResLoader* ResourcesModule::LoadAssetNow(std::string_view path, LoadAssetCompleteHandler handler, Args args) {
    AssetResLoader* loader = Request(BundleNameOf(path), std::move(handler), std::move(args));
    if (loader->Start() || std::erase(waitingLoaders, loader) > 0) loader->Run();
    return loader;
}

ResLoader* ResourcesModule::LoadScene(std::string_view path, LoadAssetCompleteHandler handler, bool additive,
                                      LoadProgressHandler progress) {
    ResLoadHelper::CheckUseRightResLoad();
    SceneLoader* loader = GetOrCreateLoader(sceneLoaders, BundleNameOf("scene/" + std::string(path) + ".unity"));
    loader->sceneName = AssetbundleModule::LastPart(path);
    loader->isAdditive = additive;
    if (handler) loader->onLoadComplete.push_back(std::move(handler));
    if (progress) loader->onLoadProgress.push_back(std::move(progress));
    return Queue(loader);
}

// --- each frame ---

void ResourcesModule::UpdateModule(float, float) {
    if (AppSetting::UseNewRes) return;
    if (!newLoaders.empty()) {
        auto begun = ListPool<Ref<ResLoader>>::Get();
        begun->swap(newLoaders);  // they may ask for others
        for (const Ref<ResLoader>& loader : *begun)
            if (loader && loader->Start()) waitingLoaders.push_back(loader);
        ListPool<Ref<ResLoader>>::Release(std::move(begun));
    }
    while (freeLoadSlots > 0 && !waitingLoaders.empty()) {
        const Ref<ResLoader> loader = waitingLoaders.front();
        waitingLoaders.pop_front();
        if (!loader) continue;
        if (!std::exchange(loader->holdsSlot, true)) --freeLoadSlots;  // a scene may be asked for again while it loads
        loader->Run();
    }
}

void ResourcesModule::OnLoaderFinished(ResLoader* loader) {
    if (std::exchange(loader->holdsSlot, false)) ++freeLoadSlots;
}

ResourcesInfo* ResourcesModule::RecordLoadedBundle(AssetResLoader* loader, Bundle* bundle) {
    auto* record = New<ResourcesInfo>();
    record->SetBundle(bundle);
    record->bundleName = Lower(loader->bundleName);
    record->isReady = true;
    loadedAssetBundle.Put(record->bundleName, record);
    return record;
}

ResourcesInfo* ResourcesModule::GetBundleInfo(std::string_view bundleName) const {
    const Ref<ResourcesInfo>* record = loadedAssetBundle.Find(bundleName);
    return record ? record->Get() : nullptr;
}

// --- letting go ---

void ResourcesModule::UnloadUnusedBundle(ResourcesInfo* record) {
    if (!record) return;
    CLog::AssetBundleLog("准备卸载资源：[" + record->bundleName + "]");
    ResLoadHelper::CheckUseRightResLoad();
    if (record->isUnloaded) {
        CLog::Warning("卸载资源失败,资源已经被释放了[" + record->bundleName + "]");
        return;
    }
    record->Unload(true);
    if (GetBundleInfo(record->bundleName) == record) loadedAssetBundle.Remove(record->bundleName);
    LetGo(record);
}

void ResourcesModule::LetGo(ResourcesInfo* record) {
    if (record->HasMadePictures())
        emptied.push_back(record);
    else
        Destroy(record);  // at the end of the frame: others may be reading it
}

void ResourcesModule::UnloadUnusedBundle(std::string_view path) {
    const std::string name = BundleNameOf(path);
    ResourcesInfo* record = GetBundleInfo(name);
    if (!record) CLog::Warning("卸载资源失败，未找到资源：[" + name + "]");
    UnloadUnusedBundle(record);
}

void ResourcesModule::UnloadAtlasForce(std::string_view atlasName) {
    const std::string name = BundleNameOf(AppSetting::UIAtlasDir + std::string(atlasName) + ".spriteatlas");
    ResourcesInfo* record = GetBundleInfo(name);
    if (!record) CLog::Warning("图集资源未通过ResourcesModule加载，跳过此步骤");
    UnloadUnusedBundle(record);
    AssetBundleManager::ForceUnloadAssetBundle(name);
}

void ResourcesModule::UnloadAllAssetBundle(std::vector<std::string>& keep) {
    ResLoadHelper::CheckUseRightResLoad();
    CLog::AssetBundleLog("ResourcesModule:开始卸载所有资源");
    keep.push_back("data/config");
    std::vector<std::string> kept;
    for (const std::string& path : keep) {
        const std::string name = BundleNameOf(path);
        const bool known = Contains(kept, name);
        CLog::AssetBundleLog((known ? "ResourcesModule:资源重复[" : "ResourcesModule:保留资源[") + name + "]");
        if (!known) kept.push_back(name);
    }
    CLog::AssetBundleLog(Format("ResourcesModule：开始卸载资源异常，_loaderCache个数[{0}]和_loadedAssetBundle个数[{1}]",
                                loaderCache.Count(), loadedAssetBundle.Count()));

    const auto givenUp = GiveUpLoaders(kept);
    EmptyRecords(kept);
    if (!ABPackBundles.Empty()) kept.push_back(AppSetting::FirstPackName);
    AssetBundleManager::UnloadAllExcept(kept);
    for (const Ref<AssetResLoader>& loader : givenUp)
        if (loader) loader->FireEvent(nullptr);
}

/// Ends all loads of bundles; their handlers still wait. Loaders of kept bundles stay. Scene loads go on.
std::vector<Ref<AssetResLoader>> ResourcesModule::GiveUpLoaders(const std::vector<std::string>& kept) {
    std::vector<Ref<AssetResLoader>> givenUp;
    for (const auto& [name, loader] : std::exchange(loaderCache, {})) {
        const bool staysKnown = Contains(kept, name);
        if (staysKnown) loaderCache.Put(name, loader);
        if (staysKnown && loader->isComplete()) continue;
        loader->GiveUp();
        givenUp.push_back(loader);
        if (staysKnown) continue;
        loader->loadState = LoadState::State_Error;  // a step that is under way must not start it
        Destroy(loader);
    }
    const auto isGivenUp = [&](const Ref<ResLoader>& loader) {
        return std::any_of(givenUp.begin(), givenUp.end(), [&](const auto& each) { return each == loader; });
    };
    std::erase_if(waitingLoaders, isGivenUp);
    std::erase_if(newLoaders, isGivenUp);
    return givenUp;
}

void ResourcesModule::EmptyRecords(const std::vector<std::string>& kept) {
    for (const auto& [name, record] : std::exchange(loadedAssetBundle, {})) {
        if (Contains(kept, name)) {
            loadedAssetBundle.Put(name, record);
        } else {
            record->Unload(false);
            LetGo(record.Get());
        }
    }
}

// --- downloads ---

int ResourcesModule::DownloadAsset(std::string_view bundleName, int priority) {
    const std::string name(bundleName);
    if (CheckLocalAssetHave(name)) {
        CLog::AssetBundleLog("不进行资源下载-因为资源已经存在与本地=" + name);
        return -1;
    }
    const BundleAssetInfo info = bundleServices ? bundleServices->GetAssetBundleInfo(name) : BundleAssetInfo();
    if (info.RemoteURL.empty()) {
        CLog::Warning("no address to download from: " + name);
        return -1;
    }
    const int id = appHooks.findDownload(info.RemoteURL);
    if (id == -1) return appHooks.addDownload(info.LocalPath, info.RemoteURL);
    ChangeDownloadPriority(id, priority);
    CLog::AssetBundleLog("资源已经在等待下载中" + name);
    return id;
}

void ResourcesModule::ChangeDownloadPriority(int id, int priority) { appHooks.setDownloadPriority(id, priority); }

// --- packs ---

void ResourcesModule::AddABPack(const std::vector<std::string>& names, Bundle* pack) {
    for (const std::string& name : names) {
        const Bundle* registered = PackOf(name);
        if (!registered)
            ABPackBundles.Put(name, pack);
        else if (registered == pack)
            CLog::FrameworkLog("资源[" + name + "]已经添加到pack[" + pack->Name() + "]中，无需添加");
        else
            CLog::FrameworkLog("错误的资源引用：资源[" + name + "]存在于多个pack中:[" + pack->Name() + "] [" +
                               registered->Name() + "]");
    }
}

Bundle* ResourcesModule::PackOf(std::string_view bundleName) {
    const Ref<Bundle>* pack = ABPackBundles.Find(bundleName);
    return pack ? pack->Get() : nullptr;
}

}  // namespace GameFramework::Resources
