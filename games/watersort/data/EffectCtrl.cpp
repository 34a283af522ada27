#include "games/watersort/data/EffectCtrl.h"

#include "framework/tools/RandomHelper.h"

namespace DrombPuzzle {

using GameFramework::EffectModule;

int EffectCtrl::ShowEffect(int id, Vec3 position, Vec3 rotation, SceneObject* parent) {
    return EffectModule::I().Show(id, position, rotation, parent, -1, -1);
}

int EffectCtrl::ShowEffect(int id, Vec3 position, SceneObject* parent, int layer, int order) {
    return EffectModule::I().Show(id, position, parent, layer, order);
}

void EffectCtrl::CloseEffect(int handle) { EffectModule::I().Close(handle); }

int EffectCtrl::GetRandomComEffectId() const {
    if (comEffectIds.empty()) return 1015;
    return comEffectIds[static_cast<size_t>(RandomHelper::Random(0, static_cast<int>(comEffectIds.size()) - 1))];
}

void NormalEffect::PlayEffect(SceneObject* parent) {
    if (effectUid == -1 && effectId != -1) effectUid = EffectCtrl::Instance().ShowEffect(effectId, {}, {}, parent);
}

void NormalEffect::PlayEffect(int id, SceneObject* parent) {
    effectId = id;
    PlayEffect(parent);
}

void NormalEffect::PlayEffect(SceneObject* parent, int layer, int order) {
    if (effectUid == -1 && effectId != -1)
        effectUid = EffectCtrl::Instance().ShowEffect(effectId, {}, parent, layer, order);
}

void NormalEffect::CloseEffect() {
    if (effectUid != -1) EffectCtrl::Instance().CloseEffect(std::exchange(effectUid, -1));
}

}  // namespace DrombPuzzle
