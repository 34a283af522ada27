#include "framework/resources/ResLoader.h"

#include "engine/scene/Scenes.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/resources/AssetBundleManager.h"
#include "framework/resources/ResourcesModule.h"
#include "framework/tools/CLog.h"

namespace GameFramework::Resources {

ResLoader::ResLoader(ResourcesModule& module) : module(&module) { Renew(); }

void ResLoader::FireEvent(ResourcesInfo* info) {
    onLoadProgress.clear();
    for (const LoadAssetCompleteHandler& handler : std::exchange(onLoadComplete, {}))
        Guarded("load of " + bundleName, [&] { handler(info); });
}

void ResLoader::Complete(ResourcesInfo* info) {
    loadState = LoadState::State_Complete;
    module->OnLoaderFinished(this);
    FireEvent(info);
}

void ResLoader::Error() {
    Log::Warning("Cant load AB : " + bundleName);
    loadState = LoadState::State_None;
    module->OnLoaderFinished(this);
    FireEvent(nullptr);
}

// --- bundles ---

bool AssetResLoader::Start() {
    Renew();
    const LoadState before = loadState;
    if (before == LoadState::State_Complete) Finish(nullptr);
    if (before != LoadState::State_None) return false;
    loadState = LoadState::State_Loading;
    return true;
}

Routine AssetResLoader::LoadFromPackage() {
    if (Bundle* pack = ResourcesModule::PackOf(bundleName)) {
        CLog::Log("触发firstpackLoad:[" + bundleName + "],bundle[" + pack->Name() + "]");
        Finish(pack);
        co_return;
    }
    usesBundle = true;
    const auto request = AssetBundleManager::LoadAssetBundleAsync(bundleName);
    co_await Until([request] { return request->IsDone(); });
    if (!request->GetAssetBundle()) {
        Guarded("GF_ResLoadError", [&] { MsgDispatcher::SendMessage(GlobalEventType::GF_ResLoadError, {bundleName}); });
        Log::Error("加载资源发生错误" + bundleName);
    }
    Finish(request->GetAssetBundle());
}

void AssetResLoader::Finish(Bundle* bundle) {
    if (!resourcesInfo) {
        resourcesInfo = module->RecordLoadedBundle(this, bundle);
        resourcesInfo->onUnloaded = Bind<&AssetResLoader::OnBundleUnloaded>(this);
    }
    resourcesInfo->loadArgs = loadArgs;
    Complete(resourcesInfo.Get());
}

void AssetResLoader::OnBundleUnloaded(ResourcesInfo*) {
    resourcesInfo = nullptr;
    loadState = LoadState::State_None;
    LetGoBundle();
}

void AssetResLoader::LetGoBundle() {
    if (std::exchange(usesBundle, false)) AssetBundleManager::UnloadAssetBundle(bundleName);
}

void AssetResLoader::GiveUp() {
    scope.End();
    loadState = LoadState::State_None;
    module->OnLoaderFinished(this);
    resourcesInfo = nullptr;
    LetGoBundle();
}

// --- scenes ---

bool SceneLoader::Start() {
    Renew();
    loadState = LoadState::State_Loading;
    return true;
}

Routine SceneLoader::LoadFromPackage() {
    const double start = Clock::I().RealTime();
    const auto request = AssetBundleManager::LoadLevelAsync(bundleName, sceneName, isAdditive);
    const auto tell = [this](float progress) {
        for (const LoadProgressHandler& handler : std::vector(onLoadProgress))
            Guarded("load of " + bundleName, [&] { handler(progress); });
    };
    while (!request->IsDone()) {
        co_await EndOfFrame();
        tell(request->Progress());
    }
    if (request->Failed()) {
        Error();
        co_return;
    }
    tell(1);
    Log::Info("Finished loading scene " + sceneName + " in " +
              ToText(static_cast<float>(Clock::I().RealTime() - start)) + " seconds");
    Log::Info("当前场景 " + Scenes::ActiveName());
    Complete(nullptr);
}

}  // namespace GameFramework::Resources
