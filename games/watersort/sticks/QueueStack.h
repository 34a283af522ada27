#pragma once
#include "engine/base/Base.h"

namespace DrombPuzzle {

/// A stack whose lower end is open, too: what is pushed there comes out of the top in the order of arrival.
template <class T>
class QueueStack {
public:
    int Count() const { return static_cast<int>(items.size()); }
    T& operator[](int place) { return items.at(static_cast<size_t>(place)); }  // 0 is the top
    void Push(T item, bool onTop) { onTop ? items.push_front(std::move(item)) : items.push_back(std::move(item)); }
    /// Throws when it is empty.
    T& Peek(bool fromTop) { return items.at(fromTop ? 0 : items.size() - 1); }
    T Pop(bool fromTop) {
        T item = std::move(Peek(fromTop));
        fromTop ? items.pop_front() : items.pop_back();
        return item;
    }
    void Clear() { items.clear(); }

private:
    std::deque<T> items;
};

}  // namespace DrombPuzzle
