#pragma once
#include <cstdint>
#include <utility>

#include "engine/base/Ref.h"
#include "engine/base/Scope.h"

namespace engine {

/// Base of everything that can be destroyed while someone still knows it: scene objects, components, windows,
/// items, controllers. Lives on the heap through `New`, or as a plain member or local.
///
/// Objects, `Ref` and `Scope` belong to the main thread. What runs beside it (assets being read, transfers, late saves,
/// the sound device) is given plain bytes and gives such back.
class Object {
public:
    Object() = default;
    virtual ~Object();
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

    /// Unique in the process, never 0, never used again.
    uint64_t Id() const { return id; }
    /// Destroyed, though its memory still serves running code until the end of the frame.
    bool Gone() const { return life == Life::Dead; }

    /// Ends with the object: timers, tweens, routines and callbacks started through it stop silently.
    Scope scope;

protected:
    /// Runs once when the object is destroyed by `Destroy` or `DestroyNow`, while it is still whole and known.
    virtual void OnDestroyed() {}

private:
    friend detail::RefSlot* detail::SlotOf(Object*);
    friend void Destroy(Object*);
    friend void DestroyNow(Object*);
    friend void FreeDestroyedObjects();
    void Kill();
    /// How an object falls apart when it is destroyed: those that stand in a tree leave it here.
    virtual void Dismantle() { OnDestroyed(); }

    detail::RefSlot* slot = nullptr;
    uint64_t id = NextId();
    enum class Life : uint8_t { Alive, Doomed, Dead } life = Life::Alive;

    static uint64_t NextId();
};

/// Makes an object that lives until it is destroyed.
template <class T, class... A>
T* New(A&&... args) {
    return new T(std::forward<A>(args)...);
}

/// Destroys at the end of the frame; until then the object works and is found. Null and repeated calls do nothing.
void Destroy(Object* object);
template <class T>
void Destroy(const Ref<T>& object) {
    Destroy(static_cast<Object*>(object.Get()));
}

/// Destroys inside the call: every `Ref` is false afterwards. The memory stays valid until the end of the frame,
/// so an object may do this to itself and return.
void DestroyNow(Object* object);
template <class T>
void DestroyNow(const Ref<T>& object) {
    DestroyNow(static_cast<Object*>(object.Get()));
}

/// The last step of a frame.
void FreeDestroyedObjects();

}  // namespace engine
