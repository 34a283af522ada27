#pragma once
#include "framework/core/GameFrameworkException.h"
#include "framework/core/time/DateTime.h"
#include "framework/tools/CLog.h"

namespace GameFramework::ObjectPool {

/// The record that stands for one pooled object. Subclasses know how to show, hide and destroy the real one.
class ObjectBase : public Object {
public:
    explicit ObjectBase(Object* target) : ObjectBase("", target) {}
    ObjectBase(std::string_view name, Object* target, bool locked = false, int priority = 0);
    ObjectBase(std::string_view name, Object* target, int priority) : ObjectBase(name, target, false, priority) {}

    const std::string& Name() const { return name; }
    Object* Target() const { return target.Get(); }
    /// Names the real object, also after its end.
    uint64_t HashCode() const { return targetId; }
    /// A locked object can be spawned, but no release pass destroys it.
    bool Locked = false;
    int Priority = 0;  // the lowest goes first
    DateTime LastUseTime;

    virtual void OnSpawn() {}
    virtual void OnUnspawn() {}
    /// Destroys the real object. Called once, when the pool drops the record.
    virtual void Release() = 0;

private:
    std::string name;
    Ref<Object> target;
    uint64_t targetId = 0;
};

struct ObjectInfo {
    std::string Name;
    bool Locked;
    int Priority;
    DateTime LastUseTime;
    int SpawnCount;
    bool IsInUse() const { return SpawnCount > 0; }
};

/// What may differ between pools; written like `{.name = "Coins", .capacity = 20}`.
struct PoolOptions {
    static constexpr float never = std::numeric_limits<float>::max();
    std::string name = {};
    int capacity = std::numeric_limits<int>::max();
    float expireTime = never;  // seconds that a free object may be idle; also the interval of the pool's own releases
    int priority = 0;
};

/// A pool as its manager sees it. Only the manager makes, steps and ends pools.
class ObjectPoolBase : public Object {
public:
    const std::string& Name() const { return name; }
    /// The object's class, and the name behind a dot if there is one.
    const std::string& FullName() const { return fullName; }
    virtual const std::type_info& ObjectType() const = 0;
    int Count() const { return static_cast<int>(entries.size()); }
    int CanReleaseCount() const;
    bool AllowMultiSpawn() const { return allowMultiSpawn; }

    float AutoReleaseInterval = PoolOptions::never;
    int Priority = 0;
    int Capacity() const { return capacity; }
    float ExpireTime() const { return expireTime; }
    /// Both release what is too much, and throw for a negative value.
    void SetCapacity(int value);
    void SetExpireTime(float seconds);

    /// Releases idle objects, then as many free ones as there are over the capacity, or as many as asked.
    void Release() { Release(Count() - capacity); }
    virtual void Release(int count) = 0;
    /// Every object that is neither in use nor locked.
    void ReleaseAllUnused();
    std::vector<ObjectInfo> GetAllObjectInfos() const;
    void UpdatePool(float realElapseSeconds);
    /// Releases everything, objects in use, too.
    void Shutdown();

protected:
    struct Entry {
        ObjectBase* object;
        int spawnCount;
        bool Free() const { return spawnCount == 0 && !object->Locked; }
    };

    ObjectPoolBase(std::string fullName, bool allowMultiSpawn, const PoolOptions& options);
    void Add(ObjectBase* object, bool spawned);
    ObjectBase* SpawnAny(std::string_view name);
    Entry* Spawnable(std::string_view name);
    void UnspawnAt(Entry* entry);
    /// Throws where there is none.
    Entry* Wanted(uint64_t targetId);
    uint64_t Checked(const Object* target) const;
    void Drop(ObjectBase* object);
    void LogOf(const char* format, const std::string& object = {}, const std::string& value = {}) const;

    std::vector<Entry> entries;  // in the order of registering
    float autoReleaseElapsed = 0;

private:
    std::string name, fullName;
    bool allowMultiSpawn;
    int capacity = std::numeric_limits<int>::max();
    float expireTime = PoolOptions::never;
};

/// Reusable objects of one kind. Take one by name, hand it back when done; the pool keeps what it lent.
template <class T>
class ObjectPool final : public ObjectPoolBase {
public:
    /// Picks, of the free objects, those to release, in order. `count` are wanted beyond those idle since `expired`.
    using ReleaseFilter = std::function<std::vector<T*>(std::vector<T*> free, int count, DateTime expired)>;

    ObjectPool(bool allowMultiSpawn, const PoolOptions& options)
        : ObjectPoolBase(NameOf(options.name), allowMultiSpawn, options) {}
    static std::string NameOf(std::string_view name) {
        return name.empty() ? ClassName<T>() : ClassName<T>() + "." + std::string(name);
    }
    const std::type_info& ObjectType() const override { return typeid(T); }

    /// Takes the record over; `spawned` says that it is in use already. Then releases what is over the capacity.
    void Register(T* object, bool spawned) { Add(object, spawned); }
    bool CanSpawn(std::string_view name = {}) { return Spawnable(name); }
    /// Null when no object of that name is free.
    T* Spawn(std::string_view name = {}) { return static_cast<T*>(SpawnAny(name)); }

    /// By the real object; an empty pool ignores it.
    void Unspawn(Object* target) {
        const uint64_t id = Checked(target);
        if (!entries.empty()) UnspawnAt(Wanted(id));
    }
    void Unspawn(T* object) { UnspawnAt(Wanted(Known(object)->HashCode())); }
    void SetLocked(Object* target, bool locked) {
        Entry* entry = Wanted(Checked(target));
        LogOf("Object pool '{0}' set locked '{1}' to '{2}.", entry->object->Name(), ToText(locked));
        entry->object->Locked = locked;
    }
    void SetLocked(T* object, bool locked) { SetLocked(Known(object)->Target(), locked); }
    void SetPriority(Object* target, int priority) {
        Entry* entry = Wanted(Checked(target));
        LogOf("Object pool '{0}' set priority '{1}' to '{2}.", entry->object->Name(), ToText(priority));
        entry->object->Priority = priority;
    }
    void SetPriority(T* object, int priority) { SetPriority(Known(object)->Target(), priority); }

    using ObjectPoolBase::Release;
    void Release(int count) override { Release(count, DefaultFilter); }
    void Release(const ReleaseFilter& filter) { Release(Count() - Capacity(), filter); }
    void Release(int count, const ReleaseFilter& filter) {
        if (!filter) throw GameFrameworkException("Release object filter callback is invalid.");
        autoReleaseElapsed = 0;
        std::vector<T*> free;
        for (const Entry& entry : entries)
            if (entry.Free()) free.push_back(static_cast<T*>(entry.object));
        const DateTime expired =
            ExpireTime() < PoolOptions::never ? DateTime::Now().AddSeconds(-ExpireTime()) : DateTime::Min();
        for (T* object : filter(std::move(free), std::max(count, 0), expired)) {
            if (!object) throw GameFrameworkException("Can not release null object.");
            Drop(object);
        }
    }

private:
    static T* Known(T* object) {
        if (!object) throw GameFrameworkException("Object is invalid.");
        return object;
    }
    /// The idle ones, then those of the lowest priority, and of these the longest unused.
    static std::vector<T*> DefaultFilter(std::vector<T*> free, int count, DateTime expired) {
        const auto isIdle = [&](const T* object) {
            return expired > DateTime::Min() && object->LastUseTime <= expired;
        };
        const auto rest = std::stable_partition(free.begin(), free.end(), isIdle);
        std::stable_sort(rest, free.end(), [](const T* a, const T* b) {
            return std::tie(a->Priority, a->LastUseTime) < std::tie(b->Priority, b->LastUseTime);
        });
        const auto idle = static_cast<size_t>(rest - free.begin());
        free.resize(std::clamp(static_cast<size_t>(count), idle, free.size()));
        return free;
    }
};

template <class T>
using IObjectPool = ObjectPool<T>;

}  // namespace GameFramework::ObjectPool
