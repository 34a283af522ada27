#pragma once
#include "framework/resources/ResLoader.h"

namespace GameFramework {

/// How game code loads bundles. The handler gets the bundle's record: `info->mainObject<Texture>()`,
/// `info->Instantiate()`, `info->GetArg<T>()`.
///
/// While the package loader is switched on, every call logs an error and does nothing.
class ResLoadHelper {
public:
    using Handler = Resources::LoadAssetCompleteHandler;
    using ResLoader = Resources::ResLoader;

    static bool CheckUseRightResLoad();

    // By the whole path; a template's without ".prefab".
    static ResLoader* LoadAsset(std::string_view path, Handler handler, Args args = {});
    static void LoadPrefabOri(std::string_view path, Handler handler, Args args = {});
    static void LoadAssetNoExtName(std::string_view path, Handler handler, Args args = {});

    // By the name below the folder of its kind: "Prefabs/", "Model/", "Textures/", "Materials/". Only a texture's name
    // has its ending.
    static void LoadPrefab(std::string_view name, Handler handler, Args args = {});
    static void LoadModelPrefab(std::string_view name, Handler handler, Args args = {});
    static void LoadTexture(std::string_view name, Handler handler, Args args = {});
    static void LoadMaterial(std::string_view name, Handler handler, Args args = {});

    /// Begins inside the call.
    static void LoadAssetNow(std::string_view path, Handler handler, Args args = {});
    static void LoadScene(std::string_view sceneName, Handler handler, bool additive = false,
                          Resources::LoadProgressHandler progress = {});
    static void LoadSpriteAtlas(std::string_view atlasName, Delegate<Atlas*> result);
    static Later<Ref<Atlas>> LoadSpriteAtlasAsync(std::string_view atlasName);

    /// The full path of an asset in a bundle, from its file name ("Hero.prefab"). Without exactly one match: the name
    /// in lower case.
    static std::string GetIntactBundleName(std::string_view assetName, const Bundle& bundle);
    /// Done by the resources module at its shutdown.
    static void ClearNameCaches();
};

}  // namespace GameFramework
