#pragma once
#include <limits>

#include "framework/tools/RandomHelper.h"

namespace CommonGameModule {

/// An id above 0 for a record, for which `taken` says no. Drawn, so that it meets none of an earlier run by counting.
template <class Taken>
int FreshId(Taken taken) {
    for (;;)
        if (const int id = RandomHelper::Random(1, std::numeric_limits<int>::max()); !taken(id)) return id;
}

}  // namespace CommonGameModule
