#pragma once
#include <cstdint>
#include <random>

namespace engine {

/// Seedable; a game that must replay its draws keeps one of its own, everybody else uses `I()`.
class Random {
public:
    explicit Random(uint64_t seed) : engine(seed) {}
    /// A whole number with both ends included. Ends in the wrong order are swapped.
    int Range(int least, int most);
    float Range(float least, float most);
    bool Chance(float probability) { return Range(0.f, 1.f) < probability; }
    void Seed(uint64_t seed) { engine.seed(seed); }
    uint64_t Next() { return engine(); }

    static Random& I();

private:
    std::mt19937_64 engine;
};

}  // namespace engine
