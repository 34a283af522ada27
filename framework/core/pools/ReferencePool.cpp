/*
 * Stores released objects in one queue for each class and hands them out again, making new ones
 * only when the queue is empty. All threads share one `State` behind a single mutex that is not
 * recursive. Constructors, `Clear` and the destructors of dropped objects therefore run without
 * the lock, since they may call the pool themselves.
 */
#include "framework/core/pools/ReferencePool.h"

namespace GameFramework {

struct ReferencePool::State {
    std::mutex lock;
    std::unordered_map<std::type_index, Maker> makers;
    OrderedMap<std::type_index, Collection> collections;

    // The caller must hold `lock`. An unknown class gets an empty collection, so merely asking
    // makes it count in `Count`.
    Collection& Of(const std::type_info& type) {
        Collection& collection = collections.Has(type) ? *collections.Find(type) : collections.Put(type, {});
        collection.info.Type = &type;
        return collection;
    }
};

ReferencePool::State& ReferencePool::All() {
    // Never deleted, so objects that are destroyed at program end can still use the pool.
    static auto& state = *new State;
    return state;
}

void ReferencePool::Know(const std::type_info& type, Maker make) {
    std::lock_guard guard(All().lock);
    All().makers[type] = make;
}

ReferencePool::Maker ReferencePool::MakerOf(const std::type_info& type) {
    std::lock_guard guard(All().lock);
    const auto found = All().makers.find(type);
    if (found == All().makers.end())
        throw GameFrameworkException("Reference type '" + ClassNameOf(type) + "' is invalid.");
    return found->second;
}

int ReferencePool::Count() {
    std::lock_guard guard(All().lock);
    return static_cast<int>(All().collections.Count());
}

std::vector<ReferencePoolInfo> ReferencePool::GetAllReferencePoolInfos() {
    std::lock_guard guard(All().lock);
    std::vector<ReferencePoolInfo> infos;
    for (const auto& [type, collection] : All().collections) {
        infos.push_back(collection.info);
        // The stored counter isn't kept up to date; the length of the queue is filled into the
        // copy instead.
        infos.back().UnusedReferenceCount = static_cast<int>(collection.free.size());
    }
    return infos;
}

void ReferencePool::ClearAll() {
    OrderedMap<std::type_index, Collection> dropped;  // the objects end outside the lock
    // Declared after `dropped` and so destroyed before it: the mutex is open again when the
    // objects end. The counters go with the collections, while `makers` stays.
    std::lock_guard guard(All().lock);
    std::swap(dropped, All().collections);
}

IReference* ReferencePool::Acquire(const std::type_info& type) {
    const Maker make = MakerOf(type);
    {
        std::lock_guard guard(All().lock);
        Collection& collection = All().Of(type);
        ++collection.info.UsingReferenceCount;
        ++collection.info.AcquireReferenceCount;
        // First use of a class: nothing is free, so one is added and made. After its release the
        // next call takes it from the queue, and the counters read 2 acquired but still 1 added.
        if (!collection.free.empty()) {
            IReference* oldest = collection.free.front().release();
            collection.free.pop_front();
            return oldest;
        }
        ++collection.info.AddReferenceCount;
    }
    return make();
}

void ReferencePool::Release(IReference* reference) {
    if (!reference) throw GameFrameworkException("Reference is invalid.");
    // Before the lock, because an object may release others that it holds from within `Clear`.
    reference->Clear();
    std::lock_guard guard(All().lock);
    // The class of the object itself decides on the queue, not the type of the pointer.
    Collection& collection = All().Of(typeid(*reference));
    if (EnableStrictCheck && std::any_of(collection.free.begin(), collection.free.end(),
                                         [&](const auto& each) { return each.get() == reference; }))
        throw GameFrameworkException("The reference has been released.");
    collection.free.emplace_back(reference);
    ++collection.info.ReleaseReferenceCount;
    --collection.info.UsingReferenceCount;
}

void ReferencePool::Add(const std::type_info& type, int count) {
    const Maker make = MakerOf(type);
    std::vector<std::unique_ptr<IReference>> made;
    for (int i = 0; i < count; ++i) made.emplace_back(make());
    std::lock_guard guard(All().lock);
    Collection& collection = All().Of(type);
    collection.info.AddReferenceCount += static_cast<int>(made.size());
    std::move(made.begin(), made.end(), std::back_inserter(collection.free));
}

void ReferencePool::Remove(const std::type_info& type, int count) {
    std::vector<std::unique_ptr<IReference>> dropped;  // the objects end outside the lock
    std::lock_guard guard(All().lock);
    Collection& collection = All().Of(type);
    // Clamped to what is there: of 5 free objects a count of 3 drops the 3 oldest, a negative
    // count none, and the maximum that `RemoveAll` passes all 5.
    const auto end =
        collection.free.begin() + std::clamp<ptrdiff_t>(count, 0, static_cast<ptrdiff_t>(collection.free.size()));
    std::move(collection.free.begin(), end, std::back_inserter(dropped));
    collection.free.erase(collection.free.begin(), end);
    collection.info.RemoveReferenceCount += static_cast<int>(dropped.size());
}

}  // namespace GameFramework
