#include "framework/resources/LoadHelper.h"

#include "framework/resources/ResLoadHelper.h"

namespace GameFramework {

namespace {
constexpr auto LastPart = AssetbundleModule::LastPart;
std::string TexturePath(std::string_view path) { return "Textures/" + std::string(path) + ".png"; }
}  // namespace

std::string_view LoadHelper::ShortName(std::string_view path) {
    const std::string_view last = LastPart(path);
    return last.substr(0, last.find('.'));
}

int LoadHelper::Begin(const Started& started) {
    loadIdCounter = loadIdCounter >= 2147483646 ? 0 : loadIdCounter + 1;
    const int id = loadIdCounter;  // the callback may begin another load
    started(id);
    return id;
}

// --- textures and sprites ---

Later<Ref<Texture>> LoadHelper::LoadTexture(std::string_view path) {
    return Module().LoadAsset<Texture>(TexturePath(path), LastPart(path));
}

void LoadHelper::LoadTexture(std::string_view path, Loaded<Texture> loaded, Started started) {
    LoadAsset<Texture>(TexturePath(path), std::move(loaded), std::move(started), LastPart(path));
}

Later<Ref<Sprite>> LoadHelper::LoadSprite(std::string_view path) {
    ResLoadHelper::CheckUseRightResLoad();
    Later<Ref<Sprite>> made;
    Module().scope.Start(MakeSprite(std::string(path), TexturePath(path), std::string(LastPart(path)), made));
    return made;
}

Later<Ref<Sprite>> LoadHelper::LoadSpriteForAll(std::string_view pathWithEnding) {
    Later<Ref<Sprite>> made;
    const std::string_view last = LastPart(pathWithEnding);
    const std::string path(pathWithEnding);
    Module().scope.Start(MakeSprite(path, path, std::string(last.substr(0, last.rfind('.'))), made));
    return made;
}

Routine LoadHelper::MakeSprite(std::string key, std::string bundlePath, std::string assetName,
                               Later<Ref<Sprite>> made) {
    Sprite* sprite = Module().GetSprite(key);
    if (!sprite) {
        const Ref<Texture> texture = co_await Module().LoadAsset<Texture>(bundlePath, assetName);
        sprite = Module().GetSprite(key);  // another load may have been quicker
        if (texture && !sprite) {
            sprite = Sprite::FromTexture(texture.Get(), {0, 0});
            sprite->SetName(texture->Name());
            Module().AddSprite(key, sprite);
        }
    }
    made.Set(sprite);
}

Later<Ref<Texture>> LoadHelper::LoadTexture2DForAtlas(std::string_view atlasName, std::string_view spriteName) {
    ResLoadHelper::CheckUseRightResLoad();
    Later<Ref<Texture>> made;
    Module().scope.Start(CutOut(std::string(atlasName), std::string(spriteName), made));
    return made;
}

Routine LoadHelper::CutOut(std::string atlasName, std::string spriteName, Later<Ref<Texture>> made) {
    const std::string key = atlasName + "/" + spriteName;
    Texture* texture = Module().GetTexture2D(key);
    if (!texture) {
        const Ref<Atlas> atlas = co_await Module().LoadSpriteAtlas(atlasName);
        const Sprite* sprite = atlas ? atlas->Find(spriteName) : nullptr;
        texture = Module().GetTexture2D(key);
        if (sprite && !texture) Module().AddGetTexture2D(key, texture = sprite->CutOut());
    }
    made.Set(texture);
}

// --- copies of templates ---

Later<Ref<SceneObject>> LoadHelper::LoadPrefab(std::string_view name) {
    ResLoadHelper::CheckUseRightResLoad();
    return Module().LoadPrefab("Prefabs/" + std::string(name));
}

Later<Ref<SceneObject>> LoadHelper::LoadModelPrefab(std::string_view name) {
    return Module().LoadPrefab("Model/" + std::string(name));
}

void LoadHelper::LoadCopy(const std::string& bundlePath, Loaded<SceneObject> loaded, const Started& started) {
    const int id = Begin(started);
    Module().SynLoadPrefab(bundlePath, [id, loaded](SceneObject* copy) { loaded(id, copy); });
}

void LoadHelper::LoadPrefab(std::string_view name, Loaded<SceneObject> loaded, Started started) {
    LoadCopy("Prefabs/" + std::string(name), std::move(loaded), started);
}

void LoadHelper::LoadModelPrefab(std::string_view name, Loaded<SceneObject> loaded, Started started) {
    LoadCopy("Model/" + std::string(name), std::move(loaded), started);
}

// --- sounds and scenes ---

Later<Ref<SoundClip>> LoadHelper::LoadSound(std::string_view path) {
    return Module().LoadAsset<SoundClip>(path, ShortName(path));
}

Later<bool> LoadHelper::LoadScene(std::string_view sceneName, bool isAdditive, Delegate<float> progress) {
    ResLoadHelper::CheckUseRightResLoad();
    return Module().LoadScene(sceneName, isAdditive, std::move(progress));
}

void LoadHelper::LoadScene(std::string_view sceneName, Started loaded, Started started, bool isAdditive,
                           Delegate<float> progress) {
    const int id = Begin(started);
    Module().SynLoadScene(
        sceneName, isAdditive, [id, loaded](const std::string&) { loaded(id); }, std::move(progress));
}

}  // namespace GameFramework
