#pragma once
#include <list>

#include "framework/core/GameFrameworkException.h"

namespace GameFramework {

/// A list that keeps the nodes of removed items and uses them again, so that steady use allocates nothing. A `Node`
/// stays valid until its item is removed.
template <class T>
class GameFrameworkLinkedList {
public:
    using Node = typename std::list<T>::iterator;

    int Count() const { return static_cast<int>(items.size()); }
    int CachedNodeCount() const { return static_cast<int>(cache.size()); }
    bool Empty() const { return items.empty(); }
    Node begin() { return items.begin(); }
    Node end() { return items.end(); }
    auto begin() const { return items.begin(); }
    auto end() const { return items.end(); }
    T& First() { return items.front(); }
    T& Last() { return items.back(); }

    Node AddFirst(T value) { return AddBefore(items.begin(), std::move(value)); }
    Node AddLast(T value) { return AddBefore(items.end(), std::move(value)); }
    Node AddAfter(Node node, T value) { return AddBefore(std::next(node), std::move(value)); }
    Node AddBefore(Node node, T value) {
        if (cache.empty()) return items.insert(node, std::move(value));
        const Node reused = cache.begin();
        *reused = std::move(value);
        items.splice(node, cache, reused);
        return reused;
    }

    /// `end()` when there is none.
    Node Find(const T& value) { return std::find(items.begin(), items.end(), value); }
    Node FindLast(const T& value) {
        const auto found = std::find(items.rbegin(), items.rend(), value);
        return found == items.rend() ? items.end() : std::prev(found.base());
    }
    bool Contains(const T& value) { return Find(value) != items.end(); }
    std::vector<T> ToVector() const { return {items.begin(), items.end()}; }

    bool Remove(const T& value) {
        const Node found = Find(value);
        if (found == items.end()) return false;
        Remove(found);
        return true;
    }
    /// Answers the node behind it.
    Node Remove(Node node) {
        const Node next = std::next(node);
        *node = T{};
        cache.splice(cache.end(), items, node);
        return next;
    }
    void RemoveFirst() {
        if (items.empty()) throw GameFrameworkException("First is invalid.");
        Remove(items.begin());
    }
    void RemoveLast() {
        if (items.empty()) throw GameFrameworkException("Last is invalid.");
        Remove(std::prev(items.end()));
    }
    void Clear() {
        while (!items.empty()) RemoveFirst();
    }
    void ClearCachedNodes() { cache.clear(); }

private:
    std::list<T> items, cache;
};

}  // namespace GameFramework
