#include "games/parking/city/BuildEffects.h"

#include "engine/anim/ClipPlayer.h"
#include "engine/scene/SceneObject.h"
#include "framework/resources/LoadHelper.h"
#include "framework/tools/CLog.h"

using GameFramework::LoadHelper;

namespace Proj_Tavik {

void BuildDropEffect::PlayEffect() {
    LoadHelper::LoadModelPrefab("effect/WESKEL_jianzhu_luoxia", [self = Ref(this)](int, SceneObject* drop) {
        if (!drop) return;
        if (!self || self->isDestroy) return Destroy(drop);
        drop->SetParent(self->Owner()->Parent(), Keep::Local);
        drop->SetLocalPosition({});
        self->Owner()->SetParent(drop, Keep::Local);  // the drop may be high up already
        if (auto* player = drop->Get<ClipPlayer>()) player->Play();
    });
}

void BuildScaleInOutEffect::GrowBy(const std::string& clipPath) {
    CLog::LogByColor(0, 1, 0, 1, "Load:" + clipPath);
    LoadHelper::LoadAsset<AnimationClip>(clipPath, [self = Ref(this), clipPath](int, AnimationClip* clip) {
        if (!clip || !self || self->isDestroy) return;
        CLog::LogByColor(0, 1, 0, 1, "Load:" + clipPath + "完成：" + clip->Name());
        SceneObject* building = self->Owner();
        SceneObject* ground = SceneObject::Make("Ground", building->Parent());
        ground->SetLocalPosition(building->LocalPosition());
        building->SetParent(ground, Keep::World);
        auto* player = ground->Add<ClipPlayer>();
        player->clips = {clip};
        player->Play();
    });
}

void BuildAppearance::Play() {
    const ClassInfo* info = ClassRegistry::I().FindShort(effect);
    if (info && info->create)
        Owner()->Add(*info);
    else
        Log::Error(Format("{0}: there is no effect \"{1}\"", Owner()->Name(), effect));
}

}  // namespace Proj_Tavik
