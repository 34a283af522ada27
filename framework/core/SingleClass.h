#pragma once
#include "engine/base/Base.h"

namespace GameFramework {

/// Drops all `SingleClass` objects of the game at once; the next game makes new ones.
class SingleClasses {
public:
    static void Clear() {
        for (auto drop : std::exchange(drops, {})) drop();
    }

private:
    template <class T>
    friend class SingleClass;
    static inline std::vector<void (*)()> drops;
};

/// The one object of its class, made on first use: `class CupCtrl : public SingleClass<CupCtrl>`,
/// `CupCtrl::Instance()`.
template <class T>
class SingleClass : public Object {
public:
    static T& Instance() {
        if (!instance) {
            instance = New<T>();
            SingleClasses::drops.push_back(&Drop);
        }
        return *instance;
    }
    /// Null when nobody has used it yet.
    static T* TryGet() { return instance.Get(); }
    static void Drop() { DestroyNow(std::exchange(instance, nullptr)); }

private:
    static inline Ref<T> instance;
};

}  // namespace GameFramework
