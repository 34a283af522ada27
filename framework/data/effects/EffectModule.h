#pragma once
#include "framework/core/GameFrameEntry.h"
#include "framework/data/effects/BaseEffect.h"

namespace GameFramework {

/// Shows effects by their number in "EffectConfig".
///
///     int glow = EffectModule::I().Show(EffectId::Glow, btnGift.Object());
///     EffectModule::I().Close(glow);
///
/// Positions are local to the parent. Without a parent an effect stands on the UI, or in the world if its type says so.
/// `layer` is the place of a sorting layer, -1 for "Top"; `order` is -1 for one above the canvas around it, -9999 for
/// what the template says.
class EffectModule : public GameFrameModule {
public:
    static EffectModule& I() { return *GameFrameEntry::GetModule<EffectModule>(); }

    /// Each returns the running effect's UID; 0 when there is none of that id.
    int Show(int id, SceneObject* parent = nullptr) { return Show(id, {}, {}, {}, 0, parent, -1, -1); }
    int Show(int id, Vec3 position, SceneObject* parent, int layer = -1, int order = -1) {
        return Show(id, position, {}, {}, 0, parent, layer, order);
    }
    int Show(int id, Vec3 position, Vec3 rotation, SceneObject* parent, int layer = -1, int order = -1) {
        return Show(id, position, rotation, {}, 0, parent, layer, order);
    }
    /// `target` is where a flying effect goes, in `seconds`, and where a line ends; a line starts at its parent.
    int Show(int id, Vec3 position, Vec3 rotation, Vec3 target, float seconds, SceneObject* parent, int layer,
             int order);

    /// For callers that keep the effect themselves and end it with `Dispose`. T is the class that the row's type makes,
    /// or a base of it. Null for an unknown id.
    template <class T = BaseEffect>
    T* CreateEffect(int id, Vec3 position, Vec3 rotation, Vec3 target, float seconds, SceneObject* parent, int layer,
                    int order) {
        BaseEffect* effect = Create(id, position, rotation, target, seconds, parent, layer, order);
        if (effect) effect->Start();
        return dynamic_cast<T*>(effect);
    }
    template <class T = BaseEffect>
    T* CreateEffect(int id, SceneObject* parent, int order = -1) {
        return CreateEffect<T>(id, {}, {}, {}, 0, parent, -1, order);
    }

    void Close(int uid);
    void CloseAll();
    BaseEffect* Get(int uid) const;
    double GetEffectDuration(int uid) const;
    /// Null, with an error line, for an unknown id.
    const EffectData* GetEffectDataById(int id);
    void SetEffectData(OrderedMap<int, EffectData> table);
    void ReadEffectData();
    /// A point in the world, in units of the canvas.
    Vec2 WorldToRectLocalPoint(Vec3 world);

    int Priority() const override { return ModulePriority::EffectModule; }
    void Init(const Args& args) override;
    void Shutdown() override;

private:
    BaseEffect* Create(int id, Vec3 position, Vec3 rotation, Vec3 target, float seconds, SceneObject* parent, int layer,
                       int order);
    SceneObject* UIEffectRoot();
    SceneObject* WorldEffectRoot();
    SceneObject* LineEffectRoot();

    OrderedMap<int, Ref<BaseEffect>> effects;
    OrderedMap<int, EffectData> table;
    bool tableLoaded = false;
    Ref<SceneObject> uiRoot, worldRoot, lineRoot;
};

}  // namespace GameFramework
