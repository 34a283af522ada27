#pragma once
#include <list>

namespace GameFramework {

/// An ordered list of pointers that may change while it is walked: what is added behind the current place is reached in
/// the same walk, what is removed is not called any more.
template <class T>
class SteadyList {
public:
    void Add(T* item) { items.push_back(item), ++count; }
    /// In front of the first item for which `isBehind` holds, else at the end.
    template <class F>
    void AddBefore(T* item, F isBehind) {
        items.insert(std::find_if(items.begin(), items.end(), [&](T* each) { return each && isBehind(*each); }), item);
        ++count;
    }
    bool Remove(T* item) {
        auto found = std::find(items.begin(), items.end(), item);
        if (!item || found == items.end()) return false;
        --count;
        if (walks)
            *found = nullptr;  // closed up when the last walk is over
        else
            items.erase(found);
        return true;
    }
    template <class F>
    T* Find(F isWanted) const {
        auto found = std::find_if(items.begin(), items.end(), [&](T* each) { return each && isWanted(*each); });
        return found == items.end() ? nullptr : *found;
    }
    size_t Count() const { return count; }

    /// An exception ends the walk and passes through.
    template <class F>
    void Walk(F call) {
        struct Guard {
            SteadyList& list;
            explicit Guard(SteadyList& list) : list(list) { ++list.walks; }
            ~Guard() {
                if (--list.walks == 0 && list.items.size() != list.count) list.items.remove(nullptr);
            }
        } guard(*this);
        for (auto at = items.begin(); at != items.end(); ++at)
            if (*at) call(**at);
    }
    template <class Container = std::vector<T*>>
    Container All() const {
        Container all;
        for (T* item : items)
            if (item) all.push_back(item);
        return all;
    }

private:
    std::list<T*> items;
    size_t count = 0;
    int walks = 0;
};

}  // namespace GameFramework
