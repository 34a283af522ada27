#pragma once
#include "engine/base/ClassRegistry.h"
#include "framework/data/DataManagerBase.h"

namespace GameFramework {

/// Several classes at once.
template <class... T>
void AddAll(ClassRegistry& registry) {
    (registry.Add<T>(), ...);
}

/// The data managers of a game, which are made and set up in this order.
template <class... T>
void AddRecords(ClassRegistry& registry, const std::string& game) {
    (registry.Add<T>({ModelRegister(game)}), ...);
}

}  // namespace GameFramework
