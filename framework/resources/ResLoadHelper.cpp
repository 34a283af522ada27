#include "framework/resources/ResLoadHelper.h"

#include "framework/core/GameFrameEntry.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/resources/AssetbundleModule.h"
#include "framework/resources/ResourcesModule.h"
#include "framework/tools/CLog.h"

namespace GameFramework {

namespace {

Resources::ResourcesModule& Module() { return *GameFrameEntry::GetModule<Resources::ResourcesModule>(); }

std::unordered_map<std::string, std::string> intactNameCache;  // asset name + "_" + bundle name -> full path
std::unordered_map<std::string, std::vector<std::string>> bundleAssetNames;

}  // namespace

bool ResLoadHelper::CheckUseRightResLoad() {
    if (AppSetting::UseNewRes) CLog::Error("当前使用的是新资源加载，请使用NewResLoadHelper");
    return !AppSetting::UseNewRes;
}

ResLoadHelper::ResLoader* ResLoadHelper::LoadAsset(std::string_view path, Handler handler, Args args) {
    return CheckUseRightResLoad() ? Module().LoadAsset(path, std::move(handler), std::move(args)) : nullptr;
}

void ResLoadHelper::LoadPrefabOri(std::string_view path, Handler handler, Args args) {
    if (CheckUseRightResLoad()) Module().LoadPrefab(path, std::move(handler), std::move(args));
}

void ResLoadHelper::LoadPrefab(std::string_view name, Handler handler, Args args) {
    LoadPrefabOri("Prefabs/" + std::string(name), std::move(handler), std::move(args));
}

void ResLoadHelper::LoadModelPrefab(std::string_view name, Handler handler, Args args) {
    LoadPrefabOri("Model/" + std::string(name), std::move(handler), std::move(args));
}

void ResLoadHelper::LoadTexture(std::string_view name, Handler handler, Args args) {
    LoadAsset("Textures/" + std::string(name), std::move(handler), std::move(args));
}

void ResLoadHelper::LoadMaterial(std::string_view name, Handler handler, Args args) {
    LoadAsset("Materials/" + std::string(name) + ".mat", std::move(handler), std::move(args));
}

void ResLoadHelper::LoadAssetNoExtName(std::string_view path, Handler handler, Args args) {
    if (CheckUseRightResLoad()) Module().LoadAssetNoExtName(path, std::move(handler), std::move(args));
}

void ResLoadHelper::LoadAssetNow(std::string_view path, Handler handler, Args args) {
    if (CheckUseRightResLoad()) Module().LoadAssetNow(path, std::move(handler), std::move(args));
}

void ResLoadHelper::LoadScene(std::string_view sceneName, Handler handler, bool additive,
                              Resources::LoadProgressHandler progress) {
    if (CheckUseRightResLoad()) Module().LoadScene(sceneName, std::move(handler), additive, std::move(progress));
}

void ResLoadHelper::LoadSpriteAtlas(std::string_view atlasName, Delegate<Atlas*> result) {
    if (CheckUseRightResLoad())
        GameFrameEntry::GetModule<AssetbundleModule>()->SynLoadSpriteAtlas(atlasName, std::move(result));
}

Later<Ref<Atlas>> ResLoadHelper::LoadSpriteAtlasAsync(std::string_view atlasName) {
    if (CheckUseRightResLoad()) return GameFrameEntry::GetModule<AssetbundleModule>()->LoadSpriteAtlas(atlasName);
    Later<Ref<Atlas>> none;
    none.Set(nullptr);
    return none;
}

std::string ResLoadHelper::GetIntactBundleName(std::string_view assetName, const Bundle& bundle) {
    const std::string given(assetName), key = given + "_" + bundle.Name();
    if (const auto cached = intactNameCache.find(key); cached != intactNameCache.end()) {
        CLog::Log("[" + given + "]使用缓存的信息:[" + cached->second + "]");
        return cached->second;
    }
    std::vector<std::string>& names = bundleAssetNames[bundle.Name()];
    if (names.empty()) names = bundle.AssetNames();

    // A file of exactly this name goes before one that only ends so ("superhero.prefab").
    const std::string name = Lower(assetName);
    for (const std::string& ending : {"/" + name, name}) {
        std::vector<const std::string*> found;
        for (const std::string& path : names)
            if (path.ends_with(ending) || path == name) found.push_back(&path);
        if (found.size() == 1) return intactNameCache[key] = *found.front();
        if (found.size() > 1) {
            CLog::Log("获取完整的ab名称错误，给定的assetBundle[" + name + "]有重复");
            return name;
        }
    }
    CLog::Log("资源名称[" + name + "]异常，未找到对应的资源");
    return name;
}

void ResLoadHelper::ClearNameCaches() {
    intactNameCache.clear();
    bundleAssetNames.clear();
}

}  // namespace GameFramework
