#include "games/parking/street/SceneEffLoader.h"

#include "engine/scene/SceneObject.h"
#include "games/parking/data/Messages.h"
#include "games/parking/data/SkinRows.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/RoadMeshGenerate.h"
#include "games/parking/street/SkinLoadHelper.h"

namespace Proj_Tavik {

void SceneEffLoader::OnFirstFrame() {
    if (const SceneObject* car = Owner()->Parent()) {
        const Vec3 scale = car->LocalScale();
        Owner()->SetLocalScale({1 / scale.x, 1 / scale.y, 1 / scale.z});
    }
}

void SceneEffLoader::OnEnabled() {
    listeners.Add(Msg::OnSwicthTWEff, Bind<&SceneEffLoader::OnSwicthTWEff>(this));
    listeners.Add(Msg::OnExplodeEff, Bind<&SceneEffLoader::OnExplodeEff>(this));
    listeners.Add(Msg::CloseHideCarEff, Bind<&SceneEffLoader::OnCloseHideCarEff>(this));
    listeners.Add(Msg::OnChangeEnvSkin, Bind<&SceneEffLoader::OnChangeEnvSkin>(this));
}

void SceneEffLoader::OnDisabled() { listeners.Clear(); }

void SceneEffLoader::OnDestroyed() { Destroy(explodeEffect); }

// --- the trail ---

void SceneEffLoader::ShowEff(int newDirection, int scale) {
    direction = newDirection;
    Owner()->SetLocalPosition({0, 0, float(direction) * -0.5f * float(scale)});
    isDriving = true;
    ShowSplash();
    ShowTrail(true);
}

void SceneEffLoader::ChangeEffDir(int newDirection) {
    if (direction == newDirection) return;
    direction = newDirection;
    Owner()->SetLocalPosition({0, 0, float(direction) * -0.5f});
}

void SceneEffLoader::HideEff() {
    trailWanted = isDriving = false;
    ShowSplash();
    if (trailEffect) trailEffect->SetActive(false);
}

void SceneEffLoader::OnSwicthTWEff() {
    const GameManager* game = GameManager::Instance();
    if (trailEffect && game && game->curTWEffName != trailName) ShowTrail(trailWanted);
}

/// Each trail is made once; one that arrives late is shown only if it is still the right one.
void SceneEffLoader::ShowTrail(bool shown) {
    const GameManager* game = GameManager::Instance();
    if (!game || game->curTWEffName.empty()) return;
    trailWanted = shown;
    if (trailEffect && trailName != game->curTWEffName) trailEffect->SetActive(false);
    trailName = game->curTWEffName;
    if (const auto* known = effectCache.Find(trailName); known && *known) {
        trailEffect = *known;
        return trailEffect->SetActive(shown);
    }
    if (effectCache.Has(trailName)) return;  // on its way, or there is none
    effectCache.Put(trailName, nullptr);
    SkinLoadHelper::I().LoadEffectPrefab("Effect/Scene/" + trailName,
                                         scope.Guard([this, name = trailName](SceneObject* made) {
                                             if (!made) return;
                                             made->SetParent(Owner(), Keep::Local);
                                             effectCache.Put(name, made);
                                             if (name == trailName) trailEffect = made;
                                             made->SetActive(name == trailName && trailWanted);
                                         }));
}

// --- smoke and splashes ---

void SceneEffLoader::OnExplodeEff() {
    const SceneObject* car = Owner()->Parent();
    if (explodeEffect) {
        explodeEffect->SetLocalPosition(car->LocalPosition());
        return explodeEffect->SetActive(true);
    }
    const GameManager* game = GameManager::Instance();
    Ref<SceneObject> place = game && game->roadMeshGenerate ? game->roadMeshGenerate->GetExplodeEffObj() : nullptr;
    if (!place) return;
    SkinLoadHelper::I().LoadEffectPrefab(SkinLoadHelper::Smoke,
                                         scope.Guard([this, place, at = car->LocalPosition()](SceneObject* made) {
                                             if (!made) return;
                                             if (!place || explodeEffect) return Destroy(made);
                                             made->SetActive(false);  // puffs where it stands when it is shown
                                             made->SetParent(place.Get(), Keep::Local);
                                             made->SetLocalPosition(at);
                                             made->SetActive(true);
                                             explodeEffect = made;
                                         }));
}

void SceneEffLoader::OnCloseHideCarEff() {
    if (explodeEffect) explodeEffect->SetActive(false);
}

void SceneEffLoader::OnChangeEnvSkin(const Args& args) {
    constexpr int wetRoad = 5;
    const auto* skin = args[0].Get<const ISkin*>();
    isWaterScene = skin && ParseInt(skin->roadTextureID) == wetRoad;
    if (splashEffect || !isWaterScene) return ShowSplash();
    SkinLoadHelper::I().LoadEffectPrefab("Effect/Scene/shuihua", scope.Guard([this](SceneObject* made) {
        if (!made) return;
        if (splashEffect) return Destroy(made);
        made->SetParent(Owner(), Keep::Local);
        splashEffect = made;
        ShowSplash();
    }));
}

}  // namespace Proj_Tavik
