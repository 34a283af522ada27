#pragma once
#include "engine/base/OrderedMap.h"

namespace CommonGameModule::Debugger {

/// A map of maps. Reading by the first key makes an empty inner map where there is none.
template <class K1, class K2, class V>
class MultiKeyDictionary : public OrderedMap<K1, OrderedMap<K2, V>> {
public:
    /// Makes nothing.
    bool ContainsKey(const K1& first, const K2& second) const {
        const auto* inner = this->Find(first);
        return inner && inner->Has(second);
    }
};

}  // namespace CommonGameModule::Debugger
