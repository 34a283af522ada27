#pragma once
#include "engine/scene/SceneObject.h"
#include "framework/core/pools/ObjectPool.h"

namespace GameFramework::ObjectPool {

/// One instance of a template. Handed back it waits, switched off, under the pool's root; handed out again it returns
/// under the parent that it had.
class NormalPoolObject final : public ObjectBase {
public:
    NormalPoolObject(std::string_view path, SceneObject* instance, SceneObject* root)
        : ObjectBase(path, instance), poolRoot(root) {}
    SceneObject* Instance() const { return static_cast<SceneObject*>(Target()); }
    void OnSpawn() override;
    void OnUnspawn() override;
    void Release() override { Destroy(Target()); }

private:
    Ref<SceneObject> lastParent, poolRoot;
};

/// Copies of templates for reuse: list items, effects, coins. One pool for each kind of use:
///
///     pool.CreateObjectPool("Coins", 20, 10, root);
///     pool.Spawn("Prefabs/Coin", scope.Guard([this](SceneObject* coin) { Place(coin); }));
///     pool.UnSpawn(coin);
class NormalPool : public Object {
public:
    /// `expireTime`: seconds after which an unused instance goes. With `useAssetCache` a template's bundle stays open
    /// as long as the pool. Throws when another pool has the name.
    void CreateObjectPool(const std::string& poolName, int capacity, float expireTime, SceneObject* root,
                          bool useAssetCache = false);
    /// Inside the call when an instance is free, else once the template has loaded; not at all when there is none.
    void Spawn(const std::string& objAssetName, std::function<void(SceneObject*)> result = {});
    /// `co_await` it; null when there is no such template or the pool was ended meanwhile.
    Later<Ref<SceneObject>> SpawnLater(const std::string& objAssetName);
    /// For what may come too late: when the owner is gone, or `take` answers false, the instance goes back.
    void SpawnFor(Object* owner, const std::string& objAssetName, std::function<bool(SceneObject*)> take);
    void UnSpawn(SceneObject* obj);
    /// Destroys all instances, those handed out, too, and the root.
    void DestroyObjectPool();

private:
    using Result = std::function<void(SceneObject*)>;  // null: there is none
    void SpawnAny(const std::string& path, Result result);
    void Register(const std::string& path, SceneObject* instance, const Result& result);

    Ref<IObjectPool<NormalPoolObject>> pool;
    Ref<SceneObject> root;
    std::string poolName;
    bool useAssetCache = false;
    OrderedMap<std::string, std::function<SceneObject*()>> templates;  // kept open, by path
};

}  // namespace GameFramework::ObjectPool
