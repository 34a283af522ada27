#pragma once
#include "framework/core/SingleClass.h"
#include "framework/data/effects/EffectModule.h"

namespace DrombPuzzle {

/// Effects of the game, by their id in "EffectConfig".
class EffectCtrl : public GameFramework::SingleClass<EffectCtrl> {
public:
    std::vector<int> comEffectIds{1015, 1016, 1017, 1018};  // for completed tubes

    /// Each answers the handle for `CloseEffect`.
    int ShowEffect(int id, Vec3 position, Vec3 rotation, SceneObject* parent);
    /// `layer` and `order` as in `EffectModule`.
    int ShowEffect(int id, Vec3 position, SceneObject* parent, int layer, int order);
    void CloseEffect(int handle);
    int GetRandomComEffectId() const;
};

/// One effect that a view plays at most once at a time.
class NormalEffect {
public:
    explicit NormalEffect(int effectId = -1) : effectId(effectId) {}

    int effectUid = -1;  // -1 while none runs
    int effectId;        // -1: none is set

    void PlayEffect(SceneObject* parent);
    void PlayEffect(int id, SceneObject* parent);
    void PlayEffect(SceneObject* parent, int layer, int order);
    void CloseEffect();
};

}  // namespace DrombPuzzle
