#pragma once
#include "engine/assets/Bundle.h"
#include "engine/draw/Material.h"
#include "engine/draw/Texture.h"
#include "framework/core/GameFrameModule.h"

namespace GameFramework {

/// Loads single assets out of bundles and keeps what it has loaded. Most callers go through `LoadHelper`. Every load
/// answers once, a failed one with null.
class AssetbundleModule : public GameFrameModule {
public:
    int Priority() const override { return ModulePriority::AssetbundleModule; }
    void Init(const Args& args) override;
    void Shutdown() override;

    /// Asks the bundle each time.
    template <class T>
    Later<Ref<T>> LoadAsset(std::string_view bundlePath, std::string_view assetName) {
        return LoadAssetAsync<T>(BundleKey(bundlePath), assetName);
    }
    /// From the cache where it is there: then the callback runs inside the call.
    template <class T>
    void SynLoadAsset(std::string_view bundlePath, std::string_view assetName, Delegate<T*> result) {
        LoadCached<T>(BundleKey(bundlePath), assetName, std::move(result));
    }
    /// By the full bundle name.
    template <class T>
    Later<Ref<T>> LoadAssetAsync(std::string_view bundleName, std::string_view assetName) {
        Later<Ref<T>> later;
        LoadPlain(bundleName, assetName, typeid(T), [later](Asset* asset) { later.Set(dynamic_cast<T*>(asset)); });
        return later;
    }

    /// Always a new copy, at the top of the active scene. Without an asset name: the path's last part.
    Later<Ref<SceneObject>> LoadPrefab(std::string_view bundlePath, std::string_view assetName = {});
    void SynLoadPrefab(std::string_view bundlePath, Delegate<SceneObject*> result, std::string_view assetName = {});

    Later<Ref<Atlas>> LoadSpriteAtlas(std::string_view path);
    void SynLoadSpriteAtlas(std::string_view path, Delegate<Atlas*> result);
    Later<Ref<Material>> LoadMaterial(std::string_view path);
    void SynLoadMaterial(std::string_view path, Delegate<Material*> result);

    /// "Main/Level1" is the scene Level1 in the bundle scene/main/level1.unity.engine3d. `complete` gets the name of
    /// the scene that is active then.
    Later<bool> LoadScene(std::string_view sceneName, bool isAdditive, Delegate<float> progress = {});
    void SynLoadScene(std::string_view sceneName, bool isAdditive, Delegate<std::string> complete,
                      Delegate<float> progress = {});
    Later<bool> LoadSceneBundle(std::string_view bundleName, std::string_view levelName, bool isAdditive,
                                Delegate<float> progress = {});
    void SynLoadSceneBundle(std::string_view bundleName, std::string_view levelName, bool isAdditive,
                            Delegate<std::string> complete, Delegate<float> progress = {});

    // Caches. What was destroyed counts as absent. Added sprites and textures end with the game.
    Sprite* GetSprite(std::string_view key) const { return Cached(spriteCache, key); }
    void AddSprite(const std::string& key, Sprite* sprite) { spriteCache.Put(key, sprite); }
    Texture* GetTexture2D(std::string_view key) const { return Cached(textureCache, key); }
    void AddGetTexture2D(const std::string& key, Texture* texture) { textureCache.Put(key, texture); }
    Asset* GetCachedAsset(std::string_view key) const { return Cached(assetCache, key); }
    void SetCachedAsset(const std::string& key, Asset* asset) { assetCache.Put(key, asset); }

    static std::string BundleKey(std::string_view path);
    /// What stands behind the last "/".
    static std::string_view LastPart(std::string_view path) { return path.substr(path.rfind('/') + 1); }

private:
    using Answer = std::function<void(Asset*)>;
    void LoadPlain(std::string_view bundleName, std::string_view assetName, const std::type_info& type, Answer answer);
    template <class T>
    void LoadCached(const std::string& bundleName, std::string_view assetName, Delegate<T*> result) {
        const std::string key = bundleName + std::string(assetName);
        // A bundle may hold a text and a picture of one name: what was cached as another type counts as absent.
        if (T* cached = dynamic_cast<T*>(GetCachedAsset(key))) return result(cached);
        LoadPlain(bundleName, assetName, typeid(T), [this, key, result = std::move(result)](Asset* asset) {
            SetCachedAsset(key, asset);
            result(dynamic_cast<T*>(asset));
        });
    }
    Routine LoadManifestRoutine();
    Routine WaitForAsset(std::string bundleName, std::string assetName, const std::type_info* type, Answer answer);
    Routine WaitForScene(std::string bundleName, std::string levelName, bool isAdditive, Delegate<float> progress,
                         Later<bool> done);

    static Routine TellScene(Later<bool> loaded, Delegate<std::string> complete);

    template <class T>
    static T* Cached(const OrderedMap<std::string, Ref<T>>& cache, std::string_view key) {
        const Ref<T>* found = cache.Find(key);
        return found ? found->Get() : nullptr;
    }
    bool starting = false;
    OrderedMap<std::string, Ref<Sprite>> spriteCache;
    OrderedMap<std::string, Ref<Texture>> textureCache;
    OrderedMap<std::string, Ref<Asset>> assetCache;
};

}  // namespace GameFramework
