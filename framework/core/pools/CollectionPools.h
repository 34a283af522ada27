#pragma once
#include "engine/base/Base.h"

namespace GameFramework {

/// Objects for reuse on the main thread, the last one given back first.
template <class T>
class CollectionStackPool {
public:
    using Action = std::function<void(T&)>;
    explicit CollectionStackPool(Action onGet = {}, Action onRelease = {})
        : onGet(std::move(onGet)), onRelease(std::move(onRelease)) {}

    std::unique_ptr<T> Get() {
        std::unique_ptr<T> object;
        if (free.empty()) {
            object = std::make_unique<T>();
            ++countAll;
        } else {
            object = std::move(free.back());
            free.pop_back();
        }
        if (onGet) onGet(*object);
        return object;
    }
    /// Ownership makes it impossible to give an object back twice; nothing is an error.
    void Release(std::unique_ptr<T> object) {
        if (!object) {
            Log::Error("Internal error. Trying to destroy object that is already released to pool.");
            return;
        }
        if (onRelease) onRelease(*object);
        free.push_back(std::move(object));
    }

    int CountAll() const { return countAll; }
    int CountInactive() const { return static_cast<int>(free.size()); }
    int CountActive() const { return countAll - CountInactive(); }

private:
    std::vector<std::unique_ptr<T>> free;
    Action onGet, onRelease;
    int countAll = 0;
};

/// Empty collections for a moment's use:
///
///     auto names = ListPool<std::string>::Get();
///     ListPool<std::string>::Release(std::move(names));
template <class C>
class CollectionPool {
public:
    static std::unique_ptr<C> Get() { return Pool().Get(); }
    static void Release(std::unique_ptr<C> collection) { Pool().Release(std::move(collection)); }

private:
    static CollectionStackPool<C>& Pool() {
        static auto& pool = *new CollectionStackPool<C>({}, [](C& collection) { collection.clear(); });
        return pool;
    }
};
template <class T>
using ListPool = CollectionPool<std::vector<T>>;
template <class T>
using HashSetPool = CollectionPool<std::unordered_set<T>>;

}  // namespace GameFramework
