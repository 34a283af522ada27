#pragma once
#include "framework/data/DataManagerPool.h"

namespace GameFramework {

/// A controller's way to its record: `SavedRecord<TaskManager> taskManager`, then `taskManager->points`. Until the
/// record is found, and where there is none, an empty one stands in, which nobody saves.
template <class Manager>
class SavedRecord {
public:
    /// In `OnInit`, when all managers are there.
    void Find() {
        manager = DataManagerPool::GetModel<Manager>();
        if (!manager) Log::Error(ClassNameOf(typeid(Manager)) + " isn't among AddRecords: nothing of it is saved");
    }
    void Set(Ref<Manager> found) { manager = std::move(found); }
    /// The manager itself; null where the record isn't saved.
    Manager* Get() const { return manager.Get(); }
    explicit operator bool() const { return static_cast<bool>(manager); }

    auto& operator*() { return manager ? manager->data : spare; }
    const auto& operator*() const { return manager ? manager->data : spare; }
    auto* operator->() { return &**this; }
    const auto* operator->() const { return &**this; }

private:
    Ref<Manager> manager;
    decltype(Manager::data) spare;
};

}  // namespace GameFramework
