#pragma once
#include "engine/base/Base.h"
#include "framework/core/GameFrameworkException.h"

namespace GameFramework {

/// An object that `ReferencePool` can use again.
class IReference {
public:
    virtual ~IReference() = default;
    /// Back to the state of a new object.
    virtual void Clear() = 0;
};

struct ReferencePoolInfo {
    const std::type_info* Type = nullptr;
    int UnusedReferenceCount = 0;
    int UsingReferenceCount = 0;
    int AcquireReferenceCount = 0;
    int ReleaseReferenceCount = 0;
    int AddReferenceCount = 0;
    int RemoveReferenceCount = 0;
};

/// Short-lived objects for reuse, from any thread; one queue for each class, the oldest first. Whoever acquires an
/// object owns it until it is released.
class ReferencePool {
public:
    /// Finds objects that are released twice, at the price of a search.
    static inline std::atomic<bool> EnableStrictCheck = false;

    static int Count();
    static std::vector<ReferencePoolInfo> GetAllReferencePoolInfos();
    static void ClearAll();

    template <class T>
    static T* Acquire() {
        return static_cast<T*>(Acquire(Known<T>()));
    }
    /// For classes that were used through a typed form before.
    static IReference* Acquire(const std::type_info& type);
    static void Release(IReference* reference);

    /// Makes free objects in advance.
    template <class T>
    static void Add(int count) {
        Add(Known<T>(), count);
    }
    static void Add(const std::type_info& type, int count);
    template <class T>
    static void Remove(int count) {
        Remove(Known<T>(), count);
    }
    static void Remove(const std::type_info& type, int count);
    template <class T>
    static void RemoveAll() {
        Remove<T>(std::numeric_limits<int>::max());
    }
    static void RemoveAll(const std::type_info& type) { Remove(type, std::numeric_limits<int>::max()); }

private:
    using Maker = IReference* (*)();
    struct Collection {
        std::deque<std::unique_ptr<IReference>> free;
        ReferencePoolInfo info;
    };
    struct State;
    static State& All();
    static void Know(const std::type_info& type, Maker make);
    template <class T>
    static const std::type_info& Known() {
        static_assert(std::is_base_of_v<IReference, T> && std::is_default_constructible_v<T>);
        static const bool done = (Know(typeid(T), []() -> IReference* { return new T; }), true);
        (void)done;
        return typeid(T);
    }
    static Maker MakerOf(const std::type_info& type);
};

}  // namespace GameFramework
