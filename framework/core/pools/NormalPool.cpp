#include "framework/core/pools/NormalPool.h"

#include "engine/assets/Assets.h"
#include "framework/core/AssetSource.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/pools/ObjectPoolManager.h"

namespace GameFramework::ObjectPool {

void NormalPoolObject::OnSpawn() {
    if (!Instance()) return;
    if (lastParent) Instance()->SetParent(lastParent.Get(), Keep::Local);
    Instance()->SetActive(true);
}

void NormalPoolObject::OnUnspawn() {
    if (!Instance()) return;
    lastParent = Instance()->Parent();
    Instance()->SetActive(false);
    Instance()->SetParent(poolRoot.Get(), Keep::Local);
}

void NormalPool::CreateObjectPool(const std::string& name, int capacity, float expireTime, SceneObject* parent,
                                  bool keepBundles) {
    pool = GameFrameEntry::GetModule<ObjectPoolManager>()->CreateSingleSpawnObjectPool<NormalPoolObject>(
        {.name = name, .capacity = capacity, .expireTime = expireTime});
    poolName = name;
    root = parent;
    useAssetCache = keepBundles;
    templates.Clear();
}

void NormalPool::Spawn(const std::string& objAssetName, std::function<void(SceneObject*)> result) {
    SpawnAny(objAssetName, [result = std::move(result)](SceneObject* instance) {
        if (instance && result) result(instance);
    });
}

Later<Ref<SceneObject>> NormalPool::SpawnLater(const std::string& objAssetName) {
    Later<Ref<SceneObject>> later;
    SpawnAny(objAssetName, [later](SceneObject* instance) { later.Set(instance); });
    return later;
}

void NormalPool::SpawnFor(Object* owner, const std::string& objAssetName, std::function<bool(SceneObject*)> take) {
    Spawn(objAssetName, [self = Ref(this), owner = Ref(owner), take = std::move(take)](SceneObject* instance) {
        if (!owner || !take(instance)) self->UnSpawn(instance);
    });
}

void NormalPool::SpawnAny(const std::string& path, Result result) {
    if (NormalPoolObject* free = pool->Spawn(path)) return result(free->Instance());
    if (const auto* make = templates.Find(path)) {
        if (SceneObject* instance = (*make)()) return Register(path, instance, result);
        templates.Remove(path);  // somebody else has closed its bundle
    }

    // The pool may have ended when the template has loaded; its copy must not stay behind then.
    const auto arrived = [this, self = Ref(this), usedPool = pool, path, result](SceneObject* instance) {
        if (self && usedPool) return Register(path, instance, result);
        Destroy(instance);
        result(nullptr);
    };
    if (!useAssetCache) {
        const auto loaded = [arrived](Template* model, const Release&) { arrived(model ? model->Make() : nullptr); };
        return AssetSource::I().Load<Template>(path + ".prefab", loaded);
    }
    using Make = std::function<SceneObject*()>;
    AssetSource::I().OpenTemplate(path, [this, self = Ref(this), usedPool = pool, path, arrived](const Make& make) {
        if (make && self && usedPool) templates.Add(path, make);
        arrived(make && usedPool ? make() : nullptr);
    });
}

void NormalPool::Register(const std::string& path, SceneObject* instance, const Result& result) {
    if (instance) pool->Register(New<NormalPoolObject>(path, instance, root.Get()), true);
    result(instance);
}

void NormalPool::UnSpawn(SceneObject* obj) {
    if (pool) pool->Unspawn(static_cast<Object*>(obj));  // an ended pool has destroyed it already
}

void NormalPool::DestroyObjectPool() {
    if (auto* manager = GameFrameEntry::HaveModule<ObjectPoolManager>())
        manager->DestroyObjectPool<NormalPoolObject>(poolName);
    Destroy(root);
    const std::vector<std::string> paths = templates.Keys();
    templates.Clear();  // first: what makes the copies keeps their bundles open
    AssetSource::I().CloseTemplates(paths);
}

}  // namespace GameFramework::ObjectPool
