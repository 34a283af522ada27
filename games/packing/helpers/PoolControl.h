#pragma once
#include "engine/scene/SceneObject.h"
#include "framework/core/games/ControlBase.h"

namespace Proj_Sarn {

/// Scene objects for reuse: a level is built of those that the last one has left. They keep what was set on them.
class PoolControl : public GameFramework::ControlBase<PoolControl> {
public:
    void OnInit() override;
    void OnDispose() override;

    /// Copies of this template are kept from now on.
    void CreatePool(SceneObject* itemTemplate, int preload = 0);
    /// Switched on, below the parent, with these local values.
    SceneObject* Spawn(SceneObject* itemTemplate, SceneObject* parent = nullptr, Vec3 position = {},
                       Vec3 scale = Vec3::One(), Quat rotation = {});
    /// `CreatePool` and `Spawn`.
    SceneObject* Take(SceneObject* itemTemplate, SceneObject* parent = nullptr);
    /// One that didn't come from here, or came back already, is destroyed.
    void Recycle(SceneObject* instance);

private:
    Ref<SceneObject> poolRoot;
    // by the templates' and copies' own numbers: an address may be another object's later
    std::unordered_map<uint64_t, std::deque<Ref<SceneObject>>> idleByTemplate;
    std::unordered_map<uint64_t, uint64_t> templateOfSpawned;
};

}  // namespace Proj_Sarn
