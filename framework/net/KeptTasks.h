#pragma once
#include "framework/core/pools/TaskPool.h"

namespace GameFramework {

/// The tasks that a pool works on: it wants them kept until it has cleared them.
template <class T>
class KeptTasks {
public:
    T* Add(std::unique_ptr<T> task) { return tasks.emplace_back(std::move(task)).get(); }
    /// Lets go of those that were cleared; never from inside the pool.
    void Sweep() {
        std::erase_if(tasks, [](const auto& task) { return task->SerialId == 0; });
    }
    /// The first, in the order of adding, that isn't cleared and of which it holds; or null.
    T* Find(const std::function<bool(const T&)>& holds) const {
        for (const auto& task : tasks)
            if (task->SerialId != 0 && holds(*task)) return task.get();
        return nullptr;
    }

private:
    std::vector<std::unique_ptr<T>> tasks;
};

}  // namespace GameFramework
