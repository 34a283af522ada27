#pragma once
#include "engine/scene/SceneObject.h"
#include "framework/core/messages/Listeners.h"

namespace Proj_Tavik {

/// What a car leaves behind: the trail in use, smoke where a board was lost, splashes on wet roads. On an object below
/// the car's scaled root; it undoes that scale.
class SceneEffLoader : public Component {
public:
    /// Behind a car that drives forward (1) or back (-1).
    void ShowEff(int direction, int scale = 1);
    void ChangeEffDir(int direction);
    void HideEff();

    void OnFirstFrame() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

private:
    void OnSwicthTWEff();
    void OnExplodeEff();
    void OnCloseHideCarEff();
    void OnChangeEnvSkin(const Args& args);
    void ShowTrail(bool shown);
    void ShowSplash() {
        if (splashEffect) splashEffect->SetActive(isWaterScene && isDriving);
    }

    GameFramework::Listeners listeners;
    OrderedMap<std::string, Ref<SceneObject>> effectCache;  // trails by name
    Ref<SceneObject> trailEffect, explodeEffect, splashEffect;
    std::string trailName;
    bool trailWanted = false, isWaterScene = false, isDriving = false;
    int direction = 1;
};

}  // namespace Proj_Tavik
