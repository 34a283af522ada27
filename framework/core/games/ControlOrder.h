#pragma once
#include <typeinfo>

namespace GameFramework {

/// A place that a controller's class may name for itself. Controllers run in the order in which they are registered;
/// whoever sorts them finds it here.
struct ControlOrder {
    int Order = 0;
    const std::type_info* ControlType = nullptr;
    explicit ControlOrder(int order) : Order(order) {}
};

}  // namespace GameFramework
