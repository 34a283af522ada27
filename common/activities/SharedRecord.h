#pragma once
#include <memory>
#include <vector>

#include "engine/base/Fields.h"

namespace CommonGameModule {

/// A saved record that lists, modules and screens hold together. It is saved like the record itself, and there is
/// always one in it.
template <class T>
struct Shared : std::shared_ptr<T> {
    Shared() : std::shared_ptr<T>(std::make_shared<T>()) {}
    Shared(std::shared_ptr<T> record) : std::shared_ptr<T>(std::move(record)) {}

    template <class Self, class Visitor>
    static void EachField(Self& self, Visitor& visit) {
        T::EachField(*self, visit);
    }
};

template <class T>
using SharedList = std::vector<Shared<T>>;

}  // namespace CommonGameModule
