#pragma once
#include <algorithm>
#include <vector>

namespace engine {

/// A value between the entries of a list that spans a whole way or life evenly; `part` runs from 0 to 1.
template <class T>
T Between(const std::vector<T>& steps, float part, T otherwise) {
    if (steps.empty()) return otherwise;
    const float at = std::clamp(part, 0.f, 1.f) * float(steps.size() - 1);
    const auto first = std::min(size_t(at), steps.size() - 1);
    return Lerp(steps[first], steps[std::min(first + 1, steps.size() - 1)], at - float(first));
}

}  // namespace engine
