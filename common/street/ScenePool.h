#pragma once
#include "engine/scene/SceneObject.h"
#include "framework/resources/ResLoadGroup.h"

namespace CommonGameModule {

/// The things of a board. Each is placed under a key; a board that is built again gets the same things back, and
/// another board reuses those that are free.
///
///     co_await pool.Prepare({"Prefabs/ScenePrefabs/Cars/CarS"});
///     SceneObject* car = pool.Place("Prefabs/ScenePrefabs/Cars/CarS", "Car3", level);
class ScenePool : public Object {
public:
    /// What is free waits there, switched off.
    explicit ScenePool(SceneObject* waitingRoom) : waitingRoom(waitingRoom) {}

    /// Loads the templates that aren't there yet.
    Routine Prepare(std::vector<std::string> paths);
    /// What stands under that key, or a free copy, at the parent's place and switched on. Null, with an error line,
    /// where the template hasn't been prepared.
    SceneObject* Place(const std::string& path, const std::string& key, SceneObject* parent);
    /// Null where nothing stands under it.
    SceneObject* Placed(const std::string& key) const;
    void Recycle(const std::string& key);
    void RecycleAll();
    /// How many things were ever made.
    int MadeCount() const { return made; }

private:
    struct Thing {
        std::string path;
        Ref<SceneObject> object;
    };
    SceneObject* TakeFree(const std::string& path);
    void SetFree(const Thing& thing);

    Ref<SceneObject> waitingRoom;
    OrderedMap<std::string, Ref<GameFramework::Resources::ResourcesInfo>> templates;
    std::unordered_map<std::string, std::vector<Ref<SceneObject>>> free;  // by template
    OrderedMap<std::string, Thing> placed;
    int made = 0;
};

}  // namespace CommonGameModule
