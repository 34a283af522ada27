#include "framework/packages/NewResLoadHelper.h"

#include "framework/core/settings/AppSetting.h"
#include "framework/tools/CLog.h"

namespace GameFramework {

bool NewResLoadHelper::CheckUseRightResLoad() {
    if (!AppSetting::UseNewRes) CLog::Error("当前使用的是旧资源加载，请使用ResLoadHelper");
    return AppSetting::UseNewRes;
}

Later<AssetHandle> NewResLoadHelper::None() {
    Later<AssetHandle> none;
    none.Set(nullptr);
    return none;
}

AssetHandle NewResLoadHelper::LoadPrefabOri(const std::string& location, HandleCallBack done, Args args) {
    return CheckUseRightResLoad() ? Module().LoadPrefab(location, std::move(done), std::move(args)) : nullptr;
}

AssetHandle NewResLoadHelper::LoadAllAssets(const std::string& location, HandleCallBack done) {
    return CheckUseRightResLoad() ? Module().LoadAllAssets(location, std::move(done)) : nullptr;
}

AssetHandle NewResLoadHelper::LoadPrefab(const std::string& name, HandleCallBack done, Args args) {
    return LoadPrefabOri("Prefabs/" + name, std::move(done), std::move(args));
}

void NewResLoadHelper::LoadTexture(const std::string& name, HandleCallBack done, Args args) {
    LoadAsset("Textures/" + name, std::move(done), std::move(args));
}

AssetHandle NewResLoadHelper::LoadMaterial(const std::string& name, HandleCallBack done, Args args) {
    return LoadAsset("Materials/" + name + ".mat", std::move(done), std::move(args));
}

AssetHandle NewResLoadHelper::LoadScene(const std::string& sceneName, HandleCallBack done, bool additive,
                                        std::function<void(float)> progress) {
    if (!CheckUseRightResLoad()) return nullptr;
    return Module().LoadScene(sceneName, std::move(done), additive, std::move(progress));
}

AssetHandle NewResLoadHelper::LoadSpriteAtlas(const std::string& atlasName, Delegate<Atlas*> result) {
    if (!CheckUseRightResLoad()) return nullptr;
    return Module().LoadSpriteAtlas(atlasName, [result = std::move(result)](const AssetHandle& handle) {
        result(dynamic_cast<Atlas*>(handle->AssetObject.Get()));
    });
}

Later<AssetHandle> NewResLoadHelper::LoadSpriteAtlasAsync(const std::string& atlasName) {
    return CheckUseRightResLoad() ? Module().LoadSpriteAtlasAsync(atlasName) : None();
}

Later<AssetHandle> NewResLoadHelper::LoadTextureAsync(const std::string& name) {
    return LoadAssetAsync<Texture>("Textures/" + name + ".png");
}

}  // namespace GameFramework
