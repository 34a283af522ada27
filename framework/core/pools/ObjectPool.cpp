/*
 * Keeps the records of one pool: lends an object by name, takes it back and drops what is no
 * longer needed. Registering, handing back and a changed limit each end in `Release`, which the
 * template in the header implements and which picks among entries that are neither lent nor
 * locked. Whichever way a record goes, it goes through `Drop`. That shifts `entries`, so pointers
 * and indexes into it hold only until the next release.
 */
#include "framework/core/pools/ObjectPool.h"

namespace GameFramework::ObjectPool {

ObjectBase::ObjectBase(std::string_view name, Object* target, bool locked, int priority)
    : Locked(locked), Priority(priority), LastUseTime(DateTime::Now()), name(name), target(target) {
    if (!target) throw GameFrameworkException("Target '" + this->name + "' is invalid.");
    // Copied, so that `Wanted` can still find the record when the real object has died and
    // `target` is empty.
    targetId = target->Id();
}

ObjectPoolBase::ObjectPoolBase(std::string fullName, bool allowMultiSpawn, const PoolOptions& options)
    : AutoReleaseInterval(options.expireTime),
      Priority(options.priority),
      name(options.name),
      fullName(std::move(fullName)),
      allowMultiSpawn(allowMultiSpawn) {
    if (options.capacity < 0) throw GameFrameworkException("Capacity is invalid.");
    // The negated form refuses NaN as well, which `expireTime < 0` would let through.
    if (!(options.expireTime >= 0)) throw GameFrameworkException("ExpireTime is invalid.");
    capacity = options.capacity;
    expireTime = options.expireTime;
}

void ObjectPoolBase::SetCapacity(int value) {
    if (value < 0) throw GameFrameworkException("Capacity is invalid.");
    // The new value is stored first because `Release` reads it. Setting the same value again
    // releases nothing.
    if (std::exchange(capacity, value) != value) Release();
}

void ObjectPoolBase::SetExpireTime(float seconds) {
    if (!(seconds >= 0)) throw GameFrameworkException("ExpireTime is invalid.");
    if (std::exchange(expireTime, seconds) != seconds) Release();
}

int ObjectPoolBase::CanReleaseCount() const {
    return static_cast<int>(
        std::count_if(entries.begin(), entries.end(), [](const Entry& entry) { return entry.Free(); }));
}

void ObjectPoolBase::Add(ObjectBase* object, bool spawned) {
    if (!object) throw GameFrameworkException("Object is invalid.");
    // Counted as lent before the release below, which therefore spares it. With capacity 2 and two
    // free entries, a third registered as spawned gives 3 - 2 = 1, so one of the free ones goes.
    entries.push_back({object, spawned ? 1 : 0});
    if (spawned) object->OnSpawn();
    Release();
}

ObjectPoolBase::Entry* ObjectPoolBase::Spawnable(std::string_view wanted) {
    // An object that died with its scene or its parent can't be lent any more.
    for (size_t i = 0; i < entries.size();) {
        if (entries[i].object->Target())
            ++i;
        else
            Drop(entries[i].object);
    }
    // The first match in the order of registering wins, so a multi-spawn pool lends the same entry
    // again and raises its count.
    for (Entry& entry : entries)
        if (entry.object->Name() == wanted && (allowMultiSpawn || entry.spawnCount == 0)) return &entry;
    return nullptr;
}

ObjectBase* ObjectPoolBase::SpawnAny(std::string_view wanted) {
    Entry* entry = Spawnable(wanted);
    if (!entry) return nullptr;
    ObjectBase* object = entry->object;
    ++entry->spawnCount;
    object->LastUseTime = DateTime::Now();
    object->OnSpawn();
    return object;
}

void ObjectPoolBase::UnspawnAt(Entry* entry) {
    if (entry->spawnCount == 0) {
        CLog::Warning(Format("Object pool '{0}': '{1}' is not in use.", fullName, entry->object->Name()));
        return;
    }
    --entry->spawnCount;
    // Must be stamped before `Release`, which compares it with the expiry moment: an expire time
    // of 0 makes an unlocked object due at once. `entry` may be gone afterwards.
    entry->object->LastUseTime = DateTime::Now();
    entry->object->OnUnspawn();
    Release();
}

uint64_t ObjectPoolBase::Checked(const Object* target) const {
    if (!target) throw GameFrameworkException("Target is invalid.");
    return target->Id();
}

ObjectPoolBase::Entry* ObjectPoolBase::Wanted(uint64_t targetId) {
    for (Entry& entry : entries)
        if (entry.object->HashCode() == targetId) return &entry;
    throw GameFrameworkException("Can not find target in object pool '" + fullName + "'.");
}

void ObjectPoolBase::Drop(ObjectBase* object) {
    const auto found =
        std::find_if(entries.begin(), entries.end(), [&](const Entry& entry) { return entry.object == object; });
    if (found == entries.end()) throw GameFrameworkException("Can not release object which is not found.");
    // Off the list first, so that code run by the object's own `Release` no longer finds it here.
    // The log still needs the name, so the record itself ends last.
    entries.erase(found);
    object->Release();
    LogOf("Object pool '{0}' release '{1}'.", object->Name());
    DestroyNow(object);
}

void ObjectPoolBase::ReleaseAllUnused() {
    for (size_t i = 0; i < entries.size();) {
        if (entries[i].Free())
            Drop(entries[i].object);
        else
            ++i;
    }
}

std::vector<ObjectInfo> ObjectPoolBase::GetAllObjectInfos() const {
    std::vector<ObjectInfo> infos;
    for (const auto& [object, spawnCount] : entries)
        infos.push_back({object->Name(), object->Locked, object->Priority, object->LastUseTime, spawnCount});
    return infos;
}

void ObjectPoolBase::UpdatePool(float realElapseSeconds) {
    autoReleaseElapsed += realElapseSeconds;
    // `Release` sets `autoReleaseElapsed` back to 0, so a release for another reason also puts off
    // the next automatic one.
    if (autoReleaseElapsed < AutoReleaseInterval) return;
    LogOf("Object pool '{0}' auto release start.");
    Release();
    LogOf("Object pool '{0}' auto release complete.");
}

void ObjectPoolBase::Shutdown() {
    while (!entries.empty()) Drop(entries.front().object);
}

void ObjectPoolBase::LogOf(const char* format, const std::string& object, const std::string& value) const {
    if (CLog::GetIsShowLog()) CLog::FrameworkLog(Format(format, fullName, object, value));
}

}  // namespace GameFramework::ObjectPool
