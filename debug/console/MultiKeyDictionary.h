#pragma once
#include "engine/base/Base.h"

namespace CommonGameModule::Debugger {

/// A map of maps. Reading by the first key makes an empty inner map where there is none.
template <class K1, class K2, class V>
class MultiKeyDictionary : public std::unordered_map<K1, std::unordered_map<K2, V>> {
public:
    /// Makes nothing.
    bool ContainsKey(const K1& first, const K2& second) const {
        const auto inner = this->find(first);
        return inner != this->end() && inner->second.contains(second);
    }
};

}  // namespace CommonGameModule::Debugger
