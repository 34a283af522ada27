#pragma once
#include "engine/sound/Sound.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/resources/AssetbundleModule.h"

namespace GameFramework {

/// Loads single assets: `Ref<Sprite> icon = co_await LoadHelper::LoadSprite("Icons/Coin");`, or with a callback that
/// gets the id which `started` was told before the load began. A failed load answers null.
class LoadHelper {
public:
    template <class T>
    using Loaded = Delegate<int, T*>;
    using Started = Delegate<int>;

    static Later<Ref<Texture>> LoadTexture(std::string_view path);  // below "Textures/", without ".png"
    static void LoadTexture(std::string_view path, Loaded<Texture> loaded, Started started = {});
    static Later<Ref<Sprite>> LoadSprite(std::string_view path);  // a texture as a sprite, its pivot at the lower left
    static Later<Ref<Sprite>> LoadSpriteForAll(std::string_view pathWithEnding);
    static Later<Ref<Texture>> LoadTexture2DForAtlas(std::string_view atlasName, std::string_view spriteName);

    static Later<Ref<SceneObject>> LoadPrefab(std::string_view name);
    static void LoadPrefab(std::string_view name, Loaded<SceneObject> loaded, Started started = {});
    static Later<Ref<SceneObject>> LoadModelPrefab(std::string_view name);
    static void LoadModelPrefab(std::string_view name, Loaded<SceneObject> loaded, Started started = {});
    static Later<Ref<SoundClip>> LoadSound(std::string_view path);

    /// Without an asset name: the path's last part up to its first dot.
    template <class T>
    static Later<Ref<T>> LoadAsset(std::string_view bundlePath, std::string_view assetName = {}) {
        return Module().LoadAsset<T>(bundlePath, assetName.empty() ? ShortName(bundlePath) : assetName);
    }
    template <class T, class Callback>
        requires(!std::is_convertible_v<Callback, std::string_view>)
    static void LoadAsset(std::string_view bundlePath, Callback callback, Started started = {},
                          std::string_view assetName = {}) {
        const int id = Begin(started);
        Module().SynLoadAsset<T>(bundlePath, assetName.empty() ? ShortName(bundlePath) : assetName,
                                 [id, loaded = Loaded<T>(std::move(callback))](T* asset) { loaded(id, asset); });
    }

    static Later<bool> LoadScene(std::string_view sceneName, bool isAdditive = false, Delegate<float> progress = {});
    static void LoadScene(std::string_view sceneName, Started loaded, Started started, bool isAdditive = false,
                          Delegate<float> progress = {});

private:
    static AssetbundleModule& Module() { return *GameFrameEntry::GetModule<AssetbundleModule>(); }
    static std::string_view ShortName(std::string_view path);
    static int Begin(const Started& started);
    static void LoadCopy(const std::string& bundlePath, Loaded<SceneObject> loaded, const Started& started);
    static Routine MakeSprite(std::string key, std::string bundlePath, std::string assetName, Later<Ref<Sprite>> made);
    static Routine CutOut(std::string atlasName, std::string spriteName, Later<Ref<Texture>> made);
    static inline int loadIdCounter = 0;
};

}  // namespace GameFramework
