#pragma once
#include "engine/scene/SceneObject.h"
#include "framework/core/games/ControlBase.h"

namespace engine {
class Texture;
}

namespace Proj_Tavik {

/// Pictures and effects of skins, each loaded once.
class SkinLoadHelper : public GameFramework::ControlBase<SkinLoadHelper> {
public:
    /// A picture that there isn't comes as null, with an error line: nobody waits in vain.
    using Loaded = std::function<void(Texture*)>;
    void LoadTexture(const std::string& name, Loaded callback);
    /// `number` is the kind of road piece.
    void LoadRoadTexture(int number, const std::string& roadId, Loaded callback);
    void LoadCarTexture(int colour, Loaded callback, int variant = 0);
    static std::string RoadTextureName(int number, const std::string& roadId);
    static std::string CarTextureName(int colour, int variant);

    /// A copy of the template, switched on, at the top of the scene; null where there is none.
    void LoadEffectPrefab(const std::string& path, std::function<void(SceneObject*)> callback);
    static constexpr const char* Smoke = "Effect/UI/TAVIK_Effect_yanwu";

    void OnInit() override;

private:
    OrderedMap<std::string, Ref<Texture>> textures;
};

}  // namespace Proj_Tavik
