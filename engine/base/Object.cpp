#include "engine/base/Object.h"

namespace engine {

namespace {
std::vector<Object*>& Doomed() {
    static auto& list = *new std::vector<Object*>;
    return list;
}
std::vector<Object*>& Dead() {
    static auto& list = *new std::vector<Object*>;
    return list;
}
}  // namespace

MissingObject::MissingObject(const char* wanted) : std::runtime_error(std::string("object is gone: ") + wanted) {}

detail::RefSlot* detail::SlotOf(Object* object) {
    if (!object) return nullptr;
    if (!object->slot) object->slot = new RefSlot{object};
    return object->slot;
}

uint64_t Object::NextId() {
    static uint64_t last = 0;
    return ++last;
}

Object::~Object() {
    scope.Close();
    if (slot) slot->object = nullptr;
    detail::DropSlot(slot);
}

void Object::Kill() {
    if (life == Life::Dead) return;
    life = Life::Dead;
    Guarded("destroy", [this] { Dismantle(); });
    scope.Close();
    if (slot) slot->object = nullptr;
    detail::DropSlot(slot);
    slot = new detail::RefSlot;  // Refs taken from now on, by running code of the dead object, read as gone, too
}

void Destroy(Object* object) {
    if (!object || object->life != Object::Life::Alive) return;
    object->life = Object::Life::Doomed;
    Doomed().push_back(object);
}

void DestroyNow(Object* object) {
    if (!object || object->life == Object::Life::Dead) return;
    object->Kill();
    Dead().push_back(object);
}

void FreeDestroyedObjects() {
    // Hooks that run here may doom further objects; those go in the same pass.
    while (!Doomed().empty() || !Dead().empty()) {
        while (!Doomed().empty())
            for (Object* object : std::exchange(Doomed(), {})) DestroyNow(object);
        for (Object* object : std::exchange(Dead(), {})) delete object;
    }
}

}  // namespace engine
