/*
 * Keeps the list of pools and reaches each by its full name, which is unique among them. Creation
 * checks that name before anything is made, and the ways to end a pool all lead to the private
 * `Destroy`. Pools for classes known only at run time come from `makers`, which `AddObjectType`
 * has to fill first.
 */
#include "framework/core/pools/ObjectPoolManager.h"

namespace GameFramework::ObjectPool {

void ObjectPoolManager::UpdateModule(float, float realElapseSeconds) {
    pools.Walk([=](ObjectPoolBase& pool) { pool.UpdatePool(realElapseSeconds); });
}

void ObjectPoolManager::Shutdown() {
    for (ObjectPoolBase* pool : pools.All()) Guarded("end of a pool", [&] { Destroy(pool->FullName()); });
    m_Initialized = false;
}

ObjectPoolBase* ObjectPoolManager::Find(const std::string& fullName) const {
    return pools.Find([&](const ObjectPoolBase& pool) { return pool.FullName() == fullName; });
}

bool ObjectPoolManager::Destroy(const std::string& fullName) {
    ObjectPoolBase* pool = Find(fullName);
    if (!pool) return false;
    // Taken off the list before its objects end, so that code they run can't find a pool that is
    // half gone. `fullName` may be a reference into the pool and must not be read after
    // `DestroyNow`.
    pools.Remove(pool);
    pool->Shutdown();
    DestroyNow(pool);
    return true;
}

bool ObjectPoolManager::DestroyObjectPool(ObjectPoolBase* pool) {
    if (!pool) throw GameFrameworkException("Object pool is invalid.");
    return Destroy(pool->FullName());
}

void ObjectPoolManager::CheckNew(const std::string& fullName) const {
    if (Find(fullName)) throw GameFrameworkException("Already exist object pool '" + fullName + "'.");
}

std::string ObjectPoolManager::NameOf(const std::type_info* type, std::string_view name) const {
    if (!type) throw GameFrameworkException("Object type is invalid.");
    // Even a mere question such as `HasObjectPool` throws here for a class that was not added,
    // instead of answering false.
    if (!makers.contains(*type)) throw GameFrameworkException("Object type '" + ClassNameOf(*type) + "' is invalid.");
    return name.empty() ? ClassNameOf(*type) : ClassNameOf(*type) + "." + std::string(name);
}

ObjectPoolBase* ObjectPoolManager::Create(const std::type_info* type, bool multi, const PoolOptions& options) {
    CheckNew(NameOf(type, options.name));
    ObjectPoolBase* pool = makers.at(*type)(multi, options);
    pools.Add(pool);
    return pool;
}

std::vector<ObjectPoolBase*> ObjectPoolManager::GetAllObjectPools(bool sort) const {
    auto all = pools.All();
    // Stable, so pools of equal priority keep their order: priorities 5, 0, 5 become 0, 5, 5 with
    // the first 5 still ahead.
    if (sort) std::stable_sort(all.begin(), all.end(), [](auto* a, auto* b) { return a->Priority < b->Priority; });
    return all;
}

void ObjectPoolManager::Release() {
    for (ObjectPoolBase* pool : GetAllObjectPools(true)) pool->Release();
}

void ObjectPoolManager::ReleaseAllUnused() {
    for (ObjectPoolBase* pool : GetAllObjectPools(true)) pool->ReleaseAllUnused();
}

}  // namespace GameFramework::ObjectPool
