#include "framework/resources/AssetbundleModule.h"

#include "engine/assets/Assets.h"
#include "engine/scene/Scenes.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/resources/AssetBundleManager.h"
#include "framework/resources/ResLoadHelper.h"
#include "framework/tools/CLog.h"

namespace GameFramework {

namespace {
std::string AtlasPath(std::string_view path) { return AppSetting::UIAtlasDir + std::string(path) + ".spriteatlas"; }
std::string MaterialPath(std::string_view path) { return "Materials/" + std::string(path) + ".mat"; }
std::string SceneBundle(std::string_view path) {
    return AssetbundleModule::BundleKey("scene/" + std::string(path) + ".unity");
}
}  // namespace

std::string AssetbundleModule::BundleKey(std::string_view path) { return Lower(path) + AppSetting::ExtName; }

// --- start and end ---

void AssetbundleModule::Init(const Args&) {
    if (starting) return;  // the running start calls the latest callback
    if (m_Initialized) return InitOver();
    AssetBundleManager::logMode = AssetBundleManager::LogMode::JustErrors;
    AssetBundleManager::Initialize();
    starting = true;
    scope.Start(LoadManifestRoutine());
}

Routine AssetbundleModule::LoadManifestRoutine() {
    const auto request = AssetBundleManager::LoadManifest(AppSetting::MineGameName());
    co_await Until([request] { return request->IsDone(); });
    if (request->Failed()) {
        CLog::AssetBundleLog(AppSetting::MineGameName() + "的Manifest文件加载失败");
    } else {
        m_Initialized = true;
        co_await NextFrame();
        co_await NextFrame();
        CLog::AssetBundleLog("AssetbundleModule初始化完成");
    }
    starting = false;
    InitOver();
}

void AssetbundleModule::Shutdown() {
    // These were made here, not read from a bundle that takes them along when it closes.
    for (const auto& [key, sprite] : std::exchange(spriteCache, {})) Destroy(sprite);
    for (const auto& [key, texture] : std::exchange(textureCache, {})) Destroy(texture);
    assetCache.Clear();
    AssetBundleManager::Shutdown();
    m_Initialized = starting = false;
}

// --- assets ---

void AssetbundleModule::LoadPlain(std::string_view bundleName, std::string_view assetName, const std::type_info& type,
                                  Answer answer) {
    ResLoadHelper::CheckUseRightResLoad();
    scope.Start(WaitForAsset(std::string(bundleName), std::string(assetName), &type, std::move(answer)));
}

Routine AssetbundleModule::WaitForAsset(std::string bundleName, std::string assetName, const std::type_info* type,
                                        Answer answer) {
    const auto request = AssetBundleManager::LoadAssetAsync(bundleName, assetName, *type);
    co_await Until([request] { return request->IsDone(); });
    if (!request->GetAsset()) CLog::Error("加载资源失败:" + bundleName + "  AssName:" + assetName);
    answer(request->GetAsset());
}

void AssetbundleModule::SynLoadPrefab(std::string_view bundlePath, Delegate<SceneObject*> result,
                                      std::string_view assetName) {
    const std::string bundleName = BundleKey(std::string(bundlePath) + ".prefab");
    LoadCached<Template>(bundleName, assetName.empty() ? LastPart(bundlePath) : assetName,
                         [result](Template* model) { result(model ? model->Make() : nullptr); });
}

Later<Ref<SceneObject>> AssetbundleModule::LoadPrefab(std::string_view bundlePath, std::string_view assetName) {
    Later<Ref<SceneObject>> later;
    SynLoadPrefab(
        bundlePath, [later](SceneObject* copy) { later.Set(copy); }, assetName);
    return later;
}

Later<Ref<Atlas>> AssetbundleModule::LoadSpriteAtlas(std::string_view path) {
    return LoadAsset<Atlas>(AtlasPath(path), LastPart(path));
}
void AssetbundleModule::SynLoadSpriteAtlas(std::string_view path, Delegate<Atlas*> result) {
    SynLoadAsset<Atlas>(AtlasPath(path), LastPart(path), std::move(result));
}
Later<Ref<Material>> AssetbundleModule::LoadMaterial(std::string_view path) {
    return LoadAsset<Material>(MaterialPath(path), LastPart(path));
}
void AssetbundleModule::SynLoadMaterial(std::string_view path, Delegate<Material*> result) {
    SynLoadAsset<Material>(MaterialPath(path), LastPart(path), std::move(result));
}

// --- scenes ---

Later<bool> AssetbundleModule::LoadSceneBundle(std::string_view bundleName, std::string_view levelName, bool isAdditive,
                                               Delegate<float> progress) {
    ResLoadHelper::CheckUseRightResLoad();
    Later<bool> done;
    scope.Start(WaitForScene(std::string(bundleName), std::string(levelName), isAdditive, std::move(progress), done));
    return done;
}

Routine AssetbundleModule::WaitForScene(std::string bundleName, std::string levelName, bool isAdditive,
                                        Delegate<float> progress, Later<bool> done) {
    const double start = Clock::I().RealTime();
    const auto request = AssetBundleManager::LoadLevelAsync(bundleName, levelName, isAdditive);
    while (!request->IsDone()) {
        co_await EndOfFrame();
        progress(request->Progress());
    }
    progress(1);
    if (!request->Failed())
        Log::Info("Finished loading scene " + levelName + " in " +
                  ToText(static_cast<float>(Clock::I().RealTime() - start)) + " seconds");
    Log::Info("当前场景 " + Scenes::ActiveName());
    done.Set(!request->Failed());
}

void AssetbundleModule::SynLoadSceneBundle(std::string_view bundleName, std::string_view levelName, bool isAdditive,
                                           Delegate<std::string> complete, Delegate<float> progress) {
    scope.Start(
        TellScene(LoadSceneBundle(bundleName, levelName, isAdditive, std::move(progress)), std::move(complete)));
}

Routine AssetbundleModule::TellScene(Later<bool> loaded, Delegate<std::string> complete) {
    co_await loaded;
    complete(Scenes::ActiveName());
}

Later<bool> AssetbundleModule::LoadScene(std::string_view sceneName, bool isAdditive, Delegate<float> progress) {
    return LoadSceneBundle(SceneBundle(sceneName), LastPart(sceneName), isAdditive, std::move(progress));
}

void AssetbundleModule::SynLoadScene(std::string_view sceneName, bool isAdditive, Delegate<std::string> complete,
                                     Delegate<float> progress) {
    SynLoadSceneBundle(SceneBundle(sceneName), LastPart(sceneName), isAdditive, std::move(complete),
                       std::move(progress));
}

}  // namespace GameFramework
