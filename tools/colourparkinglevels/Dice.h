#pragma once
#include <cstdint>
#include <utility>
#include <vector>

namespace ColourLevels {

/// Small, quick and the same on every machine; ends are included.
class Dice {
public:
    explicit Dice(uint64_t seed) : state(seed * 0x9E3779B97F4A7C15ull + 0x1234567) { Next(); }
    uint64_t Next() {
        state += 0x9E3779B97F4A7C15ull;
        uint64_t mixed = state;
        mixed = (mixed ^ (mixed >> 30)) * 0xBF58476D1CE4E5B9ull;
        mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EBull;
        return mixed ^ (mixed >> 31);
    }
    int operator()(int least, int most) {
        return least + static_cast<int>(Next() % static_cast<uint64_t>(most - least + 1));
    }
    float Part() { return static_cast<float>(Next() >> 40) * 0x1p-24f; }  // from 0 to below 1
    template <class T>
    void Shuffle(std::vector<T>& list) {
        for (int i = static_cast<int>(list.size()) - 1; i > 0; --i)
            std::swap(list[static_cast<size_t>(i)], list[static_cast<size_t>((*this)(0, i))]);
    }

private:
    uint64_t state;
};

}  // namespace ColourLevels
