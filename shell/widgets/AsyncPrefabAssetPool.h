#pragma once
#include "engine/assets/Assets.h"
#include "engine/scene/SceneObject.h"

namespace Resource {

enum class RequestState : int { None, Loading, LoadFinished };

/// The load of one template. One that can't be loaded ends, too, with an empty object in its place.
struct AsyncTemplateRequest {
    std::string path;
    Ref<SceneObject> itemTemplate;
    RequestState state = RequestState::None;
};

/// Object templates that load by path, and their spare copies. It lives as long as the scene, on an object that is off,
/// so what is parked there is hidden.
class AsyncPrefabAssetPool : public Component {
public:
    static AsyncPrefabAssetPool& Instance();

    /// Starts the load at the first call for a path, and again once its bundle was closed.
    const AsyncTemplateRequest& GetRequest(const std::string& path);
    /// Null while the template isn't there.
    SceneObject* TakeInstance(const std::string& path);
    /// Once the pool has gone with its scene, the copy goes, too.
    static void ReturnInstance(const std::string& path, SceneObject* copy);
    /// Gives a copy inside the call, or as soon as the template has come; until then the wait is one of the owner's
    /// routines.
    static RoutineHandle TakeLater(Component& owner, const std::string& path, std::function<void(SceneObject*)> taken);
    /// Below a parent, with these local values and on the parent's layer.
    static void Place(SceneObject* copy, SceneObject* parent, Vec3 position = {}, Quat rotation = {},
                      Vec3 scale = Vec3::One());
    void RegisterTemplate(const std::string& path, SceneObject* itemTemplate);

private:
    void Load(AsyncTemplateRequest& request);
    static Routine Wait(std::string path, std::function<void(SceneObject*)> taken);

    OrderedMap<std::string, AsyncTemplateRequest> requests;
    OrderedMap<std::string, Ref<SceneObject>> templates;
    OrderedMap<std::string, std::vector<Ref<SceneObject>>> spares;
    static inline Ref<AsyncPrefabAssetPool> instance;
};

/// A component that shows a copy out of the pool.
class IAsyncObj {
public:
    virtual ~IAsyncObj() = default;
    virtual void Setup(const std::string& path, Delegate<SceneObject*> shown) = 0;
    virtual void Recycle() = 0;
};

struct AsyncAssetUtil {
    /// Gives back what every such component below an object shows.
    static void RecycleChildren(SceneObject* root);
};

}  // namespace Resource
