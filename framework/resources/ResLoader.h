#pragma once
#include "framework/resources/ResourcesInfo.h"

namespace GameFramework::Resources {

class ResourcesModule;

enum class LoadState : int { State_None, State_Loading, State_Error, State_Complete };

/// Called once for each request: with the bundle's record, or with null for a scene and for a load that was given up.
using LoadAssetCompleteHandler = Delegate<ResourcesInfo*>;
using LoadProgressHandler = Delegate<float>;

/// Carries all requests of one bundle: however many ask for it, it is loaded once. What a load call returns; the
/// resources module owns it.
class ResLoader : public Object {
public:
    int id() const { return number; }
    /// Whether the latest load has ended; a released bundle isn't complete any more.
    bool isComplete() const { return loadState == LoadState::State_Error || loadState == LoadState::State_Complete; }

    std::string bundleName;
    LoadState loadState = LoadState::State_None;

protected:
    friend class ResourcesModule;
    explicit ResLoader(ResourcesModule& module);

    /// Begins a request. Answers whether the loader now needs a place in the waiting list.
    virtual bool Start() = 0;
    virtual Routine LoadFromPackage() = 0;
    void Run() { scope.Start(LoadFromPackage()); }
    /// Runs the waiting handlers, each guarded. One that asks for the same bundle again waits for the next completion.
    void FireEvent(ResourcesInfo* info);
    void Complete(ResourcesInfo* info);
    void Error();
    void Renew() { number = NextId++; }

    ResourcesModule* module;
    Args loadArgs;
    std::vector<LoadAssetCompleteHandler> onLoadComplete;
    std::vector<LoadProgressHandler> onLoadProgress;
    bool holdsSlot = false;

private:
    static inline int NextId = 0;
    int number;
};

class AssetResLoader final : public ResLoader {
public:
    explicit AssetResLoader(ResourcesModule& module) : ResLoader(module) {}
    void OnBundleUnloaded(ResourcesInfo* info);

private:
    friend class ResourcesModule;
    bool Start() override;
    Routine LoadFromPackage() override;
    void Finish(Bundle* bundle);
    /// Stops a load and forgets its result; the handlers still wait.
    void GiveUp();
    void LetGoBundle();

    Ref<ResourcesInfo> resourcesInfo;
    bool usesBundle = false;  // the bundle manager counts this loader
};

/// Loads its scene anew for every request.
class SceneLoader final : public ResLoader {
public:
    explicit SceneLoader(ResourcesModule& module) : ResLoader(module) {}

private:
    friend class ResourcesModule;
    bool Start() override;
    Routine LoadFromPackage() override;

    std::string sceneName;
    bool isAdditive = false;
};

}  // namespace GameFramework::Resources
