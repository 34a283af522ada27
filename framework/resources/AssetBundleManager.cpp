#include "framework/resources/AssetBundleManager.h"

#include "engine/device/Device.h"
#include "engine/scene/Scenes.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/resources/ResLoadHelper.h"
#include "framework/resources/ResourcesModule.h"
#include "framework/tools/CLog.h"
#include "framework/tools/DebugReport.h"

namespace GameFramework {

namespace {

constexpr float inUse = 2147483648.f;

void DetailedLog(const std::string& text) { CLog::Log(LogTAG::AssetBundlesDetailed, text); }

}  // namespace

AssetBundleManifest AssetBundleManifest::Read(std::string_view text) {
    AssetBundleManifest manifest;
    for (const std::string& line : Split(text, '\n', false)) {
        std::vector<std::string> names = Split(Trim(line), '|', false);
        if (names.empty()) continue;
        if (names[0].starts_with('*')) {
            manifest.bundlesWithVariant.push_back(names[0].substr(1));
            continue;
        }
        const std::string name = names[0];
        names.erase(names.begin());
        manifest.dependencies.Put(name, std::move(names));
    }
    return manifest;
}

// --- what is known of the bundles ---

/// Kept from the first mention of a bundle to the end of the game.
struct AssetBundleManager::Entry {
    LoadedAssetBundle opened;          // its count stands for the entry, also while the bundle isn't open
    int uses = 0;                      // loads of this very bundle that weren't released yet
    std::vector<Entry*> dependencies;  // counted with each use
    bool dependenciesKnown = false;
    std::unique_ptr<BundleRequest> request;
    std::string error;  // why the latest request gave no bundle

    const std::string& Name() const { return opened.m_assetBundleName; }
    bool IsOpen() const { return static_cast<bool>(opened.m_AssetBundle); }
};

struct AssetBundleManager::State {
    std::optional<AssetBundleManifest> manifest;
    OrderedMap<std::string, Entry> entries;
    std::vector<Entry*> inFlight;
    std::vector<Entry*> unloadQueue;
    std::vector<std::shared_ptr<AssetBundleLoadOperation>> operations;
    OrderedMap<std::string, std::string> levels;  // scene name -> the bundle that it is loaded from
};

AssetBundleManager::State& AssetBundleManager::Now() {
    if (!state) state = std::make_shared<State>();
    return *state;
}

AssetBundleManager::Entry& AssetBundleManager::EntryOf(const std::string& name) {
    Entry& entry = Now().entries[name];
    if (entry.Name().empty()) entry.opened.m_assetBundleName = name;
    return entry;
}

void AssetBundleManager::Initialize() {
    Shutdown();  // what was asked for between two games, or a start that was broken off
    SceneObject* object = SceneObject::Make("AssetBundleManager");
    Scenes::KeepAlways(object);
    instance = object->Add<AssetBundleManager>();
}

void AssetBundleManager::Shutdown() {
    const std::shared_ptr<State> last = std::move(state);
    if (last) {
        for (auto& [name, entry] : last->entries) Close(entry);
        for (const auto& operation : last->operations) operation->GiveUp();
    }
    CloseAutoUnLoadAssetBundle = false;
    if (instance) Destroy(instance->Owner());
    instance = nullptr;
}

// --- loading ---

void AssetBundleManager::SetManifest(std::optional<AssetBundleManifest> manifest) {
    Now().manifest = std::move(manifest);
}

std::shared_ptr<AssetBundleLoadAssetOperation> AssetBundleManager::LoadManifest(const std::string& bundleName) {
    ForceUnloadAssetBundle(bundleName);
    LoadAssetBundle(bundleName, true);
    return Step(std::make_shared<AssetBundleLoadManifestOperation>(bundleName));
}

void AssetBundleManager::LoadAssetBundle(const std::string& name, bool isManifest) {
    Entry& entry = EntryOf(name);
    if (!isManifest && !Now().manifest) {
        entry.error = "Please initialize AssetBundleManifest by calling AssetBundleManager.Initialize()";
        Log::Error(entry.error);
        ++entry.uses;
        ++entry.opened.m_ReferencedCount;
        return;
    }
    if (!isManifest && !entry.dependenciesKnown) {
        entry.dependenciesKnown = true;
        if (const auto* names = Now().manifest->dependencies.Find(name))
            for (const std::string& dependency : *names)
                entry.dependencies.push_back(&EntryOf(RemapVariantName(dependency)));
        // Loads from before the manifest came will be released with these dependencies.
        for (Entry* dependency : entry.dependencies) dependency->opened.m_ReferencedCount += entry.uses;
    }
    ++entry.uses;
    Use(entry);
    for (Entry* dependency : entry.dependencies) {
        DetailedLog("加载资源包[" + name + "]的依赖资源[" + dependency->Name() + "]");
        Use(*dependency);
    }
}

void AssetBundleManager::Use(Entry& entry) {
    ++entry.opened.m_ReferencedCount;
    entry.opened.m_retrieveStartTime = inUse;
    std::erase(Now().unloadQueue, &entry);
    if (!entry.IsOpen() && !entry.request) Open(entry);
}

void AssetBundleManager::Open(Entry& entry) {
    const std::string& name = entry.Name();
    const auto services = GameFrameEntry::GetModule<Resources::ResourcesModule>()->bundleServices;
    const BundleAssetInfo info = services ? services->GetAssetBundleInfo(name) : BundleAssetInfo();
    const int offset = info.IsEncrypAB ? AppSetting::BundleOffset : 0;
    if (info.LocalPath.empty()) {
        CLog::Warning(Format("[{0}]本地资源未找到 offset={1}", name, offset));
        entry.error = name + " is not in the game's bundle list.";
        return;
    }
    entry.error.clear();
    if (info.IsEncrypAB && name.starts_with("data/")) {
        const std::string path = (info.IsInAPP ? "" : "file:///") + info.LocalPath;
        DetailedLog("配置表资源加载路径：" + path);
        entry.request = std::make_unique<EncryptedBundleRequest>(name, path, info.RandomSeed);
    } else {
        DetailedLog("资源加载路径：" + info.LocalPath);
        if (AppSetting::IsDYResMode_Web())
            entry.request = std::make_unique<WebBundleRequest>(name, info.LocalPath);
        else
            entry.request = std::make_unique<FileBundleRequest>(info.LocalPath, offset);
    }
    Now().inFlight.push_back(&entry);
}

template <class Operation>
std::shared_ptr<Operation> AssetBundleManager::Step(std::shared_ptr<Operation> operation) {
    if (instance)
        Now().operations.push_back(operation);
    else
        operation->GiveUp();  // no game is there, so nobody would step it
    return operation;
}

std::shared_ptr<AssetBundleLoadBundleOperation> AssetBundleManager::LoadAssetBundleAsync(const std::string& name) {
    DetailedLog("Loading " + name + " bundle");
    const std::string remapped = RemapVariantName(name);
    LoadAssetBundle(remapped);
    return Step(std::make_shared<AssetBundleLoadOperationFull>(remapped));
}

std::shared_ptr<AssetBundleLoadAssetOperation> AssetBundleManager::LoadAssetAsync(const std::string& bundleName,
                                                                                  const std::string& assetName,
                                                                                  const std::type_info& type) {
    ResLoadHelper::CheckUseRightResLoad();
    const std::string remapped = RemapVariantName(bundleName);
    LoadAssetBundle(remapped);
    return Step(std::make_shared<AssetBundleLoadAssetOperationFull>(remapped, assetName, type));
}

std::shared_ptr<AssetBundleLoadOperation> AssetBundleManager::LoadLevelAsync(const std::string& bundleName,
                                                                             const std::string& levelName,
                                                                             bool isAdditive) {
    CLog::Log("Loading " + levelName + " from " + bundleName + " bundle");
    ResLoadHelper::CheckUseRightResLoad();
    const std::string remapped = RemapVariantName(bundleName);
    LoadAssetBundle(remapped);
    return Step(std::make_shared<AssetBundleLoadLevelOperation>(remapped, levelName, isAdditive));
}

std::string AssetBundleManager::RemapVariantName(const std::string& name) {
    if (!Now().manifest || Now().manifest->bundlesWithVariant.empty()) return name;
    constexpr int unranked = 2147483646;
    const std::string first = Split(name, '.')[0];
    const std::string* best = nullptr;
    int bestRank = 2147483647;
    for (const std::string& bundle : Now().manifest->bundlesWithVariant) {
        const std::vector<std::string> parts = Split(bundle, '.');
        if (parts[0] != first) continue;
        const auto found = std::find(ActiveVariants.begin(), ActiveVariants.end(), parts.size() > 1 ? parts[1] : "");
        const int rank = found == ActiveVariants.end() ? unranked : static_cast<int>(found - ActiveVariants.begin());
        if (rank < bestRank) best = &bundle, bestRank = rank;
    }
    if (!best) return name;
    if (bestRank == unranked)
        Log::Warning("Ambigious asset bundle variant chosen because there was no matching active variant: " + *best);
    return *best;
}

const LoadedAssetBundle* AssetBundleManager::GetLoadedAssetBundle(std::string_view name, std::string* error) {
    const Entry* entry = Now().entries.Find(name);
    if (!entry) return nullptr;
    const Entry* wanting = entry->IsOpen() ? nullptr : entry;
    for (const Entry* dependency : entry->dependencies)
        if (!dependency->IsOpen() && (!wanting || wanting->error.empty())) wanting = dependency;
    if (!wanting) return &entry->opened;
    if (error) *error = wanting->error;
    return nullptr;
}

const BundleRequest* AssetBundleManager::GetInFlightRequest(std::string_view name) {
    const Entry* entry = Now().entries.Find(name);
    return entry ? entry->request.get() : nullptr;
}

// --- letting go ---

void AssetBundleManager::LetGo(Entry& entry, int uses) {
    LoadedAssetBundle& opened = entry.opened;
    opened.m_ReferencedCount -= uses;
    if (opened.m_ReferencedCount > 0 || !entry.IsOpen()) return;
    opened.m_retrieveStartTime = AssetUnloadinterval;
    Now().unloadQueue.push_back(&entry);
}

void AssetBundleManager::UnloadAssetBundle(std::string_view name) {
    Entry* entry = Now().entries.Find(RemapVariantName(std::string(name)));
    if (CloseAutoUnLoadAssetBundle || !entry || entry->uses == 0) return;
    --entry->uses;
    LetGo(*entry, 1);
    for (Entry* dependency : entry->dependencies) LetGo(*dependency, 1);
}

void AssetBundleManager::Close(Entry& entry) {
    if (entry.IsOpen()) entry.opened.m_AssetBundle->Close(true);
    entry.opened.m_AssetBundle = nullptr;
}

/// By itself, or by a load of what depends on it.
bool AssetBundleManager::IsAwaited(Entry& entry) {
    return std::ranges::any_of(Now().operations, [&](const auto& operation) {
        const Entry* wanted = Now().entries.Find(operation->BundleName());
        return wanted && (wanted == &entry || std::ranges::count(wanted->dependencies, &entry) > 0);
    });
}

void AssetBundleManager::ForceUnloadAssetBundle(std::string_view name) {
    Entry* entry = Now().entries.Find(RemapVariantName(std::string(name)));
    if (!entry || !entry->IsOpen() || IsAwaited(*entry)) return;
    Close(*entry);
    std::erase(Now().unloadQueue, entry);
    // Its own users have lost it; what depends on it still counts, and opens it again with the next load.
    const int uses = std::exchange(entry->uses, 0);
    entry->opened.m_ReferencedCount -= uses;
    if (uses > 0)
        for (Entry* dependency : entry->dependencies) LetGo(*dependency, uses);
}

void AssetBundleManager::UnloadAllExcept(std::vector<std::string> keep) {
    keep.push_back(AppSetting::MineGameName());
    State& now = Now();
    std::unordered_set<const Entry*> kept;
    const auto keepWhole = [&](const Entry* entry) {
        if (!entry) return;
        kept.insert(entry);
        kept.insert(entry->dependencies.begin(), entry->dependencies.end());
    };
    for (const std::string& name : keep) keepWhole(now.entries.Find(name));

    // A scene on its way is the place that the caller goes to: it and what it needs stay.
    std::vector<std::shared_ptr<AssetBundleLoadOperation>> givenUp;
    std::erase_if(now.operations, [&](const auto& operation) {
        if (const auto level = std::dynamic_pointer_cast<AssetBundleLoadLevelOperation>(operation)) {
            keepWhole(now.entries.Find(level->BundleName()));
            return false;
        }
        givenUp.push_back(operation);
        return true;
    });

    for (auto& [name, entry] : now.entries) {
        if (kept.contains(&entry)) continue;
        Close(entry);
        const int uses = std::exchange(entry.uses, 0);
        entry.opened.m_ReferencedCount -= uses;
        for (Entry* dependency : entry.dependencies) dependency->opened.m_ReferencedCount -= uses;
    }
    now.unloadQueue.clear();
    for (const auto& operation : givenUp) operation->GiveUp();
}

DebugReport AssetBundleManager::GetDebugReport() {
    constexpr int notLoaded = 5;
    DebugReport report;
    report.FrameCount = static_cast<int>(Clock::I().frame);
    for (const auto& [name, entry] : Now().entries) {
        if (!entry.IsOpen()) continue;
        DebugProviderInfo& info = report.ProviderInfos.emplace_back();
        info.BundleName = name;
        info.SpawnTime = ToText(entry.opened.m_SpawnTime);
        info.RefCount = entry.opened.m_ReferencedCount;
        info.DependCount = static_cast<int>(entry.dependencies.size());
        for (const Entry* dependency : entry.dependencies)
            info.DependBundleInfos.push_back({dependency->Name(),
                                              dependency->IsOpen() ? dependency->opened.m_ReferencedCount : 0,
                                              dependency->IsOpen() ? 0 : notLoaded});
    }
    report.BundleCount = static_cast<int>(report.ProviderInfos.size());
    return report;
}

// --- each frame ---

void AssetBundleManager::OnUpdate() {
    FinishRequests();
    StepOperations();
    StepUnloadQueue();
}

void AssetBundleManager::FinishRequests() {
    std::erase_if(Now().inFlight, [](Entry* entry) {
        if (!entry->request->IsDone()) return false;
        if (entry->request->IsError()) CLog::Warning("can't be fetched: " + entry->Name());
        entry->opened.m_AssetBundle = entry->request->m_assetBundle;
        entry->opened.m_SpawnTime = static_cast<float>(Clock::I().RealTime());
        entry->request = nullptr;
        if (!entry->IsOpen())
            entry->error = entry->Name() + " is not a valid asset bundle.";
        else
            LetGo(*entry, 0);  // may have been released while it was on its way
        return true;
    });
}

void AssetBundleManager::StepOperations() {
    // Beginning a load may add further operations.
    std::vector<std::shared_ptr<AssetBundleLoadOperation>>& operations = Now().operations;
    const auto stepped = std::exchange(operations, {});
    std::vector<std::shared_ptr<AssetBundleLoadOperation>> going;
    for (const auto& operation : stepped) {
        bool again = false;
        if (!Guarded("bundle load", [&] { again = operation->Update(); })) operation->GiveUp();
        if (again) going.push_back(operation);
    }
    operations.insert(operations.begin(), going.begin(), going.end());
}

void AssetBundleManager::StepUnloadQueue() {
    std::vector<Entry*>& queue = Now().unloadQueue;
    for (size_t i = queue.size(); i-- > 0;) {
        Entry& entry = *queue[i];
        entry.opened.m_retrieveStartTime -= Clock::I().delta;
        if (entry.opened.m_retrieveStartTime > 0) continue;
        queue.erase(queue.begin() + static_cast<ptrdiff_t>(i));
        Close(entry);
        DetailedLog(entry.Name() + " has been unloaded successfully");
    }
}

void AssetBundleManager::SetLevelBundle(const std::string& levelName, const std::string& bundleName) {
    Now().levels.Put(levelName, bundleName);
}

bool AssetBundleManager::BuildScene(std::string_view name) {
    const std::string* bundleName = Now().levels.Find(name);
    const LoadedAssetBundle* bundle = bundleName ? GetLoadedAssetBundle(*bundleName) : nullptr;
    return bundle && bundle->m_AssetBundle->BuildScene(name);
}

std::string AssetBundleManager::GetPlatformName() {
    static const OrderedMap<std::string, std::string> folders = {
        {"WeixinMiniGamePlayer", "WebGL"}, {"Android", "Android"},       {"IPhonePlayer", "iOS"},
        {"WebGLPlayer", "WebGL"},          {"WindowsPlayer", "Windows"}, {"OSXPlayer", "OSX"}};
    const std::string* folder = folders.Find(Device::SystemName());
    return folder ? *folder : "";
}

}  // namespace GameFramework
