#pragma once
#include <functional>
#include <stdexcept>
#include <unordered_map>
#include <vector>

namespace engine {

namespace detail {

template <class K>
struct KeyHash {
    using is_transparent = void;
    template <class Key>
    size_t operator()(const Key& key) const {
        if constexpr (std::is_convertible_v<const Key&, std::string_view>)
            return std::hash<std::string_view>()(key);
        else
            return std::hash<K>()(static_cast<const K&>(key));
    }
};
/// By key alone, so that a table of any rows costs the compiler no index of its own.
template <class K>
using KeyPlaces = std::unordered_map<K, size_t, KeyHash<K>, std::equal_to<>>;

}  // namespace detail

/// The project's map: keeps the order in which keys were added. A removed key leaves its place; a key added again goes
/// to the end. Lookups accept what compares equal (`string_view` for `string`).
template <class K, class V>
class OrderedMap {
public:
    using Item = std::pair<const K, V>;
    using Items = std::vector<std::unique_ptr<Item>>;

    /// The value, or null.
    template <class Key>
    V* Find(const Key& key) {
        auto found = index.find(key);
        return found == index.end() ? nullptr : &items[found->second]->second;
    }
    template <class Key>
    const V* Find(const Key& key) const {
        return const_cast<OrderedMap*>(this)->Find(key);
    }
    template <class Key>
    bool Has(const Key& key) const {
        return index.find(key) != index.end();
    }

    /// Adds a default value where the key is new.
    V& operator[](const K& key) {
        if (V* value = Find(key)) return *value;
        return Put(key, V{});
    }
    template <class Key>
    const V& At(const Key& key) const {
        if (const V* value = Find(key)) return *value;
        throw std::out_of_range("no such key");
    }
    /// Adds, or replaces the value in its old place.
    V& Put(const K& key, V value) {
        if (V* old = Find(key)) return *old = std::move(value);
        return Append(key, std::move(value));
    }
    /// Adds only where the key is new; answers whether it was.
    bool Add(const K& key, V value) {
        if (Has(key)) return false;
        Append(key, std::move(value));
        return true;
    }
    template <class Key>
    bool Remove(const Key& key) {
        auto found = index.find(key);
        if (found == index.end()) return false;
        const size_t place = found->second;
        index.erase(found);
        items.erase(items.begin() + static_cast<ptrdiff_t>(place));
        for (auto& entry : index)
            if (entry.second > place) --entry.second;
        return true;
    }
    void Clear() {
        index.clear();
        items.clear();
    }
    size_t Count() const { return items.size(); }
    bool Empty() const { return items.empty(); }

    /// By place in the order.
    Item& Nth(size_t place) { return *items.at(place); }
    const Item& Nth(size_t place) const { return *items.at(place); }

    std::vector<K> Keys() const {
        std::vector<K> keys;
        keys.reserve(items.size());
        for (const auto& item : items) keys.push_back(item->first);
        return keys;
    }

    template <class Base, class Pair>
    struct Walker {
        Base at;
        Pair& operator*() const { return **at; }
        Pair* operator->() const { return at->get(); }
        Walker& operator++() {
            ++at;
            return *this;
        }
        bool operator==(const Walker& other) const { return at == other.at; }
    };
    /// Walks in order. Don't add or remove while walking: walk `Keys()` instead.
    auto begin() { return Walker<typename Items::iterator, Item>{items.begin()}; }
    auto end() { return Walker<typename Items::iterator, Item>{items.end()}; }
    auto begin() const { return Walker<typename Items::const_iterator, const Item>{items.begin()}; }
    auto end() const { return Walker<typename Items::const_iterator, const Item>{items.end()}; }

    OrderedMap() = default;
    OrderedMap(std::initializer_list<std::pair<K, V>> start) {
        for (const auto& [key, value] : start) Put(key, value);
    }
    OrderedMap(const OrderedMap& other) { *this = other; }
    OrderedMap(OrderedMap&&) noexcept = default;
    OrderedMap& operator=(OrderedMap&&) noexcept = default;
    OrderedMap& operator=(const OrderedMap& other) {
        if (this == &other) return *this;
        Clear();
        for (const auto& [key, value] : other) Put(key, value);
        return *this;
    }
    friend bool operator==(const OrderedMap& a, const OrderedMap& b) {
        return a.Count() == b.Count() && std::equal(a.items.begin(), a.items.end(), b.items.begin(),
                                                    [](const auto& x, const auto& y) { return *x == *y; });
    }

private:
    V& Append(const K& key, V&& value) {
        index.emplace(key, items.size());
        items.push_back(std::make_unique<Item>(key, std::move(value)));
        return items.back()->second;
    }
    Items items;
    detail::KeyPlaces<K> index;
};

}  // namespace engine
