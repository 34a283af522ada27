#include "games/parking/street/SkinLoadHelper.h"

#include "engine/draw/Texture.h"
#include "framework/resources/ResLoadHelper.h"

using namespace GameFramework;

namespace Proj_Tavik {

void SkinLoadHelper::OnInit() {
    // The first puff of smoke comes with many others.
    ResLoadHelper::LoadPrefabOri(Smoke, [](Resources::ResourcesInfo*) {});
}

void SkinLoadHelper::LoadTexture(const std::string& name, Loaded callback) {
    if (const auto* known = textures.Find(name); known && *known) return callback(known->Get());
    ResLoadHelper::LoadAsset(name + ".png", scope.Guard([this, name, callback](Resources::ResourcesInfo* info) {
        auto* texture = info ? info->mainObject<Texture>() : nullptr;
        if (!texture)
            Log::Error(Format("网格加载出错，请检查配置:{0}", name));
        else
            textures.Put(name, texture);
        callback(texture);
    }));
}

std::string SkinLoadHelper::RoadTextureName(int number, const std::string& roadId) {
    const int piece = ParseInt(roadId) == 5 ? 1 : number;  // that one looks alike everywhere
    return Format("Textures/RoadTexture/road_img_{0}_{1}", piece, roadId);
}

void SkinLoadHelper::LoadRoadTexture(int number, const std::string& roadId, Loaded callback) {
    LoadTexture(RoadTextureName(number, roadId), std::move(callback));
}

std::string SkinLoadHelper::CarTextureName(int colour, int variant) {
    return variant != 0 ? Format("Textures/CarColor/CAR_{0}", variant) : Format("Textures/CarColor/CAR{0}", colour);
}

void SkinLoadHelper::LoadCarTexture(int colour, Loaded callback, int variant) {
    LoadTexture(CarTextureName(colour, variant), std::move(callback));
}

void SkinLoadHelper::LoadEffectPrefab(const std::string& path, std::function<void(SceneObject*)> callback) {
    ResLoadHelper::LoadPrefabOri(path, scope.Guard([callback](Resources::ResourcesInfo* info) {
        callback(info ? info->Instantiate() : nullptr);
    }));
}

}  // namespace Proj_Tavik
