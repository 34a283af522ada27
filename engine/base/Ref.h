#pragma once
#include <cstdint>
#include <stdexcept>
#include <type_traits>

namespace engine {

class Object;

/// Thrown by `Ref::operator->` when the object is gone.
class MissingObject : public std::runtime_error {
public:
    explicit MissingObject(const char* wanted);
};

namespace detail {

/// One for each object that somebody refers to; it outlives the object until the last Ref is gone.
struct RefSlot {
    Object* object = nullptr;
    uint32_t refs = 1;  // the object itself counts as one
};

inline void DropSlot(RefSlot* slot) {
    if (slot && --slot->refs == 0) delete slot;
}

RefSlot* SlotOf(Object* object);
template <class T>
RefSlot* SlotOfAny(T* target) {
    if constexpr (std::is_convertible_v<T*, Object*>)
        return SlotOf(target);
    else
        return SlotOf(dynamic_cast<Object*>(target));
}

}  // namespace detail

/// Knows an object without keeping it: tests false as soon as the object is destroyed.
/// T may be any class or interface of an `Object`, also a forward-declared one.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target)
        : slot(target ? detail::SlotOfAny(const_cast<std::remove_const_t<T>*>(target)) : nullptr), target(target) {
        Take();
    }
    Ref(const Ref& other) : slot(other.slot), target(other.target) { Take(); }
    Ref(Ref&& other) noexcept : slot(other.slot), target(other.target) { other.slot = nullptr, other.target = nullptr; }
    template <class U>
        requires(std::is_convertible_v<U*, T*> && !std::is_same_v<U, T>)
    Ref(const Ref<U>& other) : Ref(static_cast<T*>(other.Get())) {}
    ~Ref() { detail::DropSlot(slot); }

    Ref& operator=(Ref other) noexcept {
        std::swap(slot, other.slot);
        std::swap(target, other.target);
        return *this;
    }

    /// The object, or null when it was destroyed or never set.
    T* Get() const { return slot && slot->object ? target : nullptr; }
    explicit operator bool() const { return Get() != nullptr; }
    T* operator->() const {
        if (T* found = Get()) return found;
        throw MissingObject(WantedName());
    }
    T& operator*() const { return *operator->(); }

    friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
    friend bool operator==(const Ref& a, const T* b) { return a.Get() == b; }
    friend bool operator==(const Ref& a, std::nullptr_t) { return !a.Get(); }

private:
    static const char* WantedName() { return __PRETTY_FUNCTION__; }
    void Take() {
        if (slot) ++slot->refs;
    }

    detail::RefSlot* slot = nullptr;
    T* target = nullptr;
};

template <class T>
Ref(T*) -> Ref<T>;

}  // namespace engine
