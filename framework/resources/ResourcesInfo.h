#pragma once
#include "engine/assets/Assets.h"
#include "engine/draw/Texture.h"

namespace GameFramework {

/// What every loader hands to its callers.
class IResCallBackInfo {
public:
    virtual ~IResCallBackInfo() = default;
    /// The loaded asset; of a bundle with several, the first.
    virtual Asset* mainObject() = 0;
    /// A copy of the loaded template, active and named like it.
    virtual SceneObject* Instantiate() = 0;
    virtual SceneObject* Instantiate(std::string_view assetName, bool active) = 0;

    /// What the caller gave with its request; with several requests of one bundle, the latest one's.
    Args loadArgs;
    /// The first argument that is a T.
    template <class T>
    T GetArg() const {
        return loadArgs.First<T>();
    }
    template <class T>
    T GetArg(int index) const {
        return index < 0 ? T{} : loadArgs[static_cast<size_t>(index)].template Get<T>();
    }
};

namespace Resources {

/// The shared record of a loaded bundle. Everybody who loads the bundle gets the same one; once it is released it is
/// empty for all of them. A load that failed gives a record without a bundle: it answers null to everything.
class ResourcesInfo : public Object, public IResCallBackInfo {
public:
    using OnUnloadedHandler = Delegate<ResourcesInfo*>;

    Asset* mainObject() override;
    template <class T>
    T* mainObject() {
        return dynamic_cast<T*>(mainObject());
    }
    /// Null when the bundle has none of that name and type.
    template <class T>
    T* LoadAsset(std::string_view assetName) {
        return bundle ? bundle->Load<T>(assetName) : nullptr;
    }

    // Copies of templates, at the top of the active scene. Null when the asset is none.
    SceneObject* Instantiate() override { return Instantiate(true); }
    SceneObject* Instantiate(bool active);
    SceneObject* Instantiate(std::string_view assetName, bool active) override;
    SceneObject* Instantiate(Vec3 position, Quat rotation, bool active);
    SceneObject* Instantiate(const char*) = delete;

    /// The whole main texture as a sprite; the first call's pivot stays.
    Sprite* LoadSprite(float pivotX, float pivotY);
    /// A texture of its own, cut out of the main atlas.
    Texture* LoadTextureForAtlas(std::string_view spriteName);

    Bundle* MyAssetBundle() const { return bundle.Get(); }
    void SetBundle(Bundle* loaded) { bundle = loaded; }

    /// A copy that doesn't wake up before it is wanted; null when the asset is no template.
    static SceneObject* Copy(Asset* asset, bool active);

    /// Empties the record. The bundle itself is let go by the handler.
    void Unload(bool runHandler);
    /// Whether it has cut out pictures, which may be shown on when the record is empty.
    bool HasMadePictures() const { return !made.empty(); }

    std::string bundleName;  // lower case
    bool isReady = false;
    bool isUnloaded = false;
    OnUnloadedHandler onUnloaded;

protected:
    void OnDestroyed() override;

private:
    Ref<Bundle> bundle;
    Ref<Asset> main;
    Ref<Sprite> sprite;
    OrderedMap<std::string, Ref<Texture>> cutOuts;
    std::vector<Ref<Asset>> made;  // not in the bundle; may be shown after the record was emptied, until the game ends
};

}  // namespace Resources
}  // namespace GameFramework
