#pragma once
#include <cstdint>
#include <cstring>
#include <type_traits>

namespace engine {

/// Whether what is seen has changed: a frame that would look like the last one isn't drawn. There are two ways to take
/// part, and a frame too many is better than one that is missing:
///
/// - What changes through a call says so there: `Shown::Change()`. A texture's new pixels, a mesh's new points.
/// - What is read from public fields and placements is summed up before each frame, by the same class that draws it:
///   whatever its `Draw` reads, its `SumUp(Shown::Sum&)` adds. Cameras, mesh renderers, lights.
class Shown {
public:
    /// Something that may be seen looks different from now on. Costs nothing: call it rather once too often.
    static void Change() { ++changes; }
    static uint64_t Changes() { return changes; }

    /// Tells two frames apart by all that goes into them.
    class Sum {
    public:
        /// Numbers, vectors, matrices, pointers.
        template <class... T>
        void Add(const T&... values) {
            (AddBytes(&values, sizeof values), ...);
            static_assert((std::is_trivially_copyable_v<T> && ...));
        }
        uint64_t Value() const { return sum; }
        friend bool operator==(const Sum&, const Sum&) = default;

        void AddBytes(const void* bytes, size_t size) {
            const auto* from = static_cast<const char*>(bytes);
            for (; size > 0; size -= std::min<size_t>(size, 8), from += 8) {
                uint64_t part = 0;
                std::memcpy(&part, from, std::min<size_t>(size, 8));
                sum = (sum ^ part) * 0x9E3779B97F4A7C15;
                sum ^= sum >> 29;
            }
        }

    private:
        uint64_t sum = 1;
    };

private:
    static inline uint64_t changes = 0;
};

}  // namespace engine
