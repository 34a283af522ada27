#pragma once
#include "framework/core/GameFrameModule.h"
#include "framework/core/pools/ObjectPool.h"
#include "framework/core/pools/SteadyList.h"

namespace GameFramework::ObjectPool {

/// Makes, finds, steps and ends the object pools. A class of objects may have one pool without a name and one for each
/// name. Keep what it returns as a `Ref`.
class ObjectPoolManager final : public GameFrameModule {
public:
    int Priority() const override { return ModulePriority::ObjectPoolPriority; }
    void Init(const Args&) override { InitOver(); }
    void UpdateModule(float elapseSeconds, float realElapseSeconds) override;
    void Shutdown() override;

    int Count() const { return static_cast<int>(pools.Count()); }
    template <class T>
    bool HasObjectPool(std::string_view name = {}) const {
        return GetObjectPool<T>(name);
    }
    template <class T>
    IObjectPool<T>* GetObjectPool(std::string_view name = {}) const {
        return static_cast<IObjectPool<T>*>(Find(IObjectPool<T>::NameOf(name)));
    }
    /// Sorted by priority, the lowest first, where asked.
    std::vector<ObjectPoolBase*> GetAllObjectPools(bool sort = false) const;

    /// An object in use is not lent again.
    template <class T>
    IObjectPool<T>* CreateSingleSpawnObjectPool(const PoolOptions& options = {}) {
        return Create<T>(false, options);
    }
    template <class T>
    IObjectPool<T>* CreateMultiSpawnObjectPool(const PoolOptions& options = {}) {
        return Create<T>(true, options);
    }

    /// Releases all objects, those in use, too. False when there is no such pool.
    template <class T>
    bool DestroyObjectPool(std::string_view name = {}) {
        return Destroy(IObjectPool<T>::NameOf(name));
    }
    bool DestroyObjectPool(ObjectPoolBase* pool);

    // The same for an object class that is known only at run time: one that `AddObjectType` was called for.
    template <class T>
    void AddObjectType() {
        makers[typeid(T)] = [](bool multi, const PoolOptions& options) -> ObjectPoolBase* {
            return New<ObjectPool<T>>(multi, options);
        };
    }
    ObjectPoolBase* CreateSingleSpawnObjectPool(const std::type_info* type, const PoolOptions& options = {}) {
        return Create(type, false, options);
    }
    ObjectPoolBase* CreateMultiSpawnObjectPool(const std::type_info* type, const PoolOptions& options = {}) {
        return Create(type, true, options);
    }
    ObjectPoolBase* GetObjectPool(const std::type_info* type, std::string_view name = {}) const {
        return Find(NameOf(type, name));
    }
    bool HasObjectPool(const std::type_info* type, std::string_view name = {}) const {
        return GetObjectPool(type, name);
    }
    bool DestroyObjectPool(const std::type_info* type, std::string_view name = {}) {
        return Destroy(NameOf(type, name));
    }

    /// In every pool, those of the lowest priority first.
    void Release();
    void ReleaseAllUnused();

private:
    using Maker = ObjectPoolBase* (*)(bool multi, const PoolOptions& options);

    template <class T>
    IObjectPool<T>* Create(bool multi, const PoolOptions& options) {
        CheckNew(IObjectPool<T>::NameOf(options.name));
        auto* pool = New<ObjectPool<T>>(multi, options);
        pools.Add(pool);
        return pool;
    }
    ObjectPoolBase* Create(const std::type_info* type, bool multi, const PoolOptions& options);
    std::string NameOf(const std::type_info* type, std::string_view name) const;
    void CheckNew(const std::string& fullName) const;
    ObjectPoolBase* Find(const std::string& fullName) const;
    bool Destroy(const std::string& fullName);

    SteadyList<ObjectPoolBase> pools;
    std::unordered_map<std::type_index, Maker> makers;
};

}  // namespace GameFramework::ObjectPool
