#include "framework/resources/ResourcesInfo.h"

#include "engine/scene/SceneObject.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/tools/CLog.h"

namespace GameFramework::Resources {

Asset* ResourcesInfo::mainObject() {
    if (main || !isReady) return main.Get();
    if (!bundle) {
        CLog::AssetBundleLog("LoadrID" + bundleName + "异常");
        return nullptr;
    }
    // A pack that carries several bundles has the asset of each under the bundle's name.
    main = bundle->LoadAny(std::string_view(bundleName).substr(0, bundleName.rfind(AppSetting::ExtName)));
    if (main) return main.Get();
    const std::vector<std::string> names = bundle->AssetNames();
    if (!names.empty()) main = bundle->LoadAny(names.front());
    return main.Get();
}

SceneObject* ResourcesInfo::Copy(Asset* asset, bool active) {
    auto* model = dynamic_cast<Template*>(asset);
    if (!model) return nullptr;
    const bool was = model->root && model->root->ActiveSelf();
    if (model->root) model->root->SetActive(active);
    SceneObject* copy = model->Make();
    if (!copy) throw std::runtime_error("Please set the user!");
    model->root->SetActive(was);
    return copy;
}

SceneObject* ResourcesInfo::Instantiate(bool active) { return Copy(mainObject(), active); }

SceneObject* ResourcesInfo::Instantiate(std::string_view assetName, bool active) {
    return Copy(LoadAsset<Asset>(assetName), active);
}

SceneObject* ResourcesInfo::Instantiate(Vec3 position, Quat rotation, bool active) {
    SceneObject* copy = Copy(mainObject(), false);
    if (!copy) return nullptr;
    copy->SetPosition(position);
    copy->SetRotation(rotation);
    copy->SetActive(active);  // its components wake up in their place
    return copy;
}

Sprite* ResourcesInfo::LoadSprite(float pivotX, float pivotY) {
    if (sprite) return sprite.Get();
    Texture* texture = mainObject<Texture>();
    if (!texture) return nullptr;
    made.push_back(sprite = Sprite::FromTexture(texture, {pivotX, pivotY}));
    sprite->SetName(texture->Name());
    return sprite.Get();
}

Texture* ResourcesInfo::LoadTextureForAtlas(std::string_view spriteName) {
    if (const Ref<Texture>* known = cutOuts.Find(spriteName); known && *known) return known->Get();
    const Atlas* atlas = mainObject<Atlas>();
    const Sprite* source = atlas ? atlas->Find(spriteName) : nullptr;
    Texture* cut = source ? source->CutOut() : nullptr;
    if (!cut) return nullptr;
    made.push_back(cut);
    return cutOuts.Put(std::string(spriteName), cut).Get();
}

void ResourcesInfo::OnDestroyed() {
    for (const Ref<Asset>& each : made) Destroy(each);
}

void ResourcesInfo::Unload(bool runHandler) {
    bundle = nullptr;
    sprite = nullptr;
    main = nullptr;
    loadArgs = {};
    isUnloaded = true;
    if (runHandler) std::exchange(onUnloaded, {})(this);
}

}  // namespace GameFramework::Resources
