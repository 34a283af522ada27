#pragma once
#include "engine/scene/SceneObject.h"
#include "framework/core/games/ControlBase.h"

/// Idle copies of list-item templates, shared by all lists of a game. Works between `OnInit` and `OnDispose`; without
/// it lists simply make their own copies.
class DynamicItemPool : public GameFramework::ControlBase<DynamicItemPool> {
public:
    void OnInit() override;
    void OnDispose() override;

    void CreatePool(SceneObject* itemTemplate, int count);
    SceneObject* Spawn(SceneObject* itemTemplate, SceneObject* parent, Vec3 localPosition = {},
                       Vec3 localScale = Vec3::One(), Quat localRotation = {});
    /// An object that didn't come from here is destroyed.
    void Recycle(SceneObject* object);

private:
    Ref<SceneObject> poolRoot;
    std::unordered_map<uint64_t, std::vector<Ref<SceneObject>>> freeObjects;  // by the template's id
    std::unordered_map<uint64_t, uint64_t> templateOf;                        // of what is handed out
};
