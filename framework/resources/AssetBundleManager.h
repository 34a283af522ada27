#pragma once
#include "engine/assets/Bundle.h"
#include "engine/scene/Component.h"
#include "framework/resources/AssetBundleLoadOperation.h"
#include "framework/resources/DevelopmentServer.h"

struct DebugReport;

namespace GameFramework {

/// One opened bundle.
struct LoadedAssetBundle {
    std::string m_assetBundleName;
    Ref<Bundle> m_AssetBundle;
    int m_ReferencedCount = 0;      // its own users, and those of the bundles that depend on it
    float m_retrieveStartTime = 0;  // game seconds left while nobody uses it
    float m_SpawnTime = 0;
};

/// What depends on what, from the bundle that is named like the game.
struct AssetBundleManifest {
    OrderedMap<std::string, std::vector<std::string>> dependencies;  // all of them, also indirect ones
    std::vector<std::string> bundlesWithVariant;                     // "ui.hd"

    /// One line a bundle, "name|dependency|...", or "*name.variant".
    static AssetBundleManifest Read(std::string_view text);
};

/// Owns the opened bundles. Each load uses its bundle and everything that this depends on, until it is released; what
/// nobody uses is closed a minute of game time later.
class AssetBundleManager : public Component, public DevelopmentServer {
public:
    static void Initialize();
    static AssetBundleManager* TryGet() { return instance.Get(); }
    /// Closes everything; waiting operations end without a result.
    static void Shutdown();

    static std::shared_ptr<AssetBundleLoadAssetOperation> LoadManifest(const std::string& bundleName);
    static void SetManifest(std::optional<AssetBundleManifest> manifest);
    static void LoadAssetBundle(const std::string& name, bool isManifest = false);
    static std::shared_ptr<AssetBundleLoadBundleOperation> LoadAssetBundleAsync(const std::string& name);
    static std::shared_ptr<AssetBundleLoadAssetOperation> LoadAssetAsync(const std::string& bundleName,
                                                                         const std::string& assetName,
                                                                         const std::type_info& type);
    static std::shared_ptr<AssetBundleLoadOperation> LoadLevelAsync(const std::string& bundleName,
                                                                    const std::string& levelName, bool isAdditive);

    /// The bundle once it and all that it depends on are open. `error` tells why it never will be.
    static const LoadedAssetBundle* GetLoadedAssetBundle(std::string_view name, std::string* error = nullptr);
    /// Null where the bundle isn't on its way.
    static const BundleRequest* GetInFlightRequest(std::string_view name);
    /// One user less.
    static void UnloadAssetBundle(std::string_view name);
    /// At once, whoever uses it; only not while somebody still waits for it.
    static void ForceUnloadAssetBundle(std::string_view name);
    static void UnloadAllExcept(std::vector<std::string> keep);
    static std::string RemapVariantName(const std::string& name);
    /// What is open, with its users and dependencies.
    static DebugReport GetDebugReport();

    static inline std::vector<std::string> ActiveVariants;
    static inline bool CloseAutoUnLoadAssetBundle = false;  // releasing does nothing
    static constexpr int AssetUnloadinterval = 60;
    static std::string GetPlatformName();

    /// Builds a scene out of the bundle that it was last asked from; a source for `Scenes`.
    static bool BuildScene(std::string_view name);
    static void SetLevelBundle(const std::string& levelName, const std::string& bundleName);

    void OnUpdate() override;

private:
    struct Entry;
    struct State;
    static State& Now();
    static Entry& EntryOf(const std::string& name);
    static void Use(Entry& entry);
    static void Open(Entry& entry);
    static void LetGo(Entry& entry, int uses);
    static void Close(Entry& entry);
    static bool IsAwaited(Entry& entry);
    static void FinishRequests();
    static void StepOperations();
    static void StepUnloadQueue();
    template <class Operation>
    static std::shared_ptr<Operation> Step(std::shared_ptr<Operation> operation);

    static inline Ref<AssetBundleManager> instance;
    static inline std::shared_ptr<State> state;
};

}  // namespace GameFramework
