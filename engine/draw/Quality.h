#pragma once
#include <span>

namespace engine {

/// What `Device::Quality` means. Each game begins with the lowest, the look that all its pictures were made for; the
/// levels above cost more and add to it.
struct Quality {
    const char* name;
    int samples;   // for smooth edges, as far as the card has them
    int shadows;   // times as many points each way
    float detail;  // how many points are drawn for each of the screen's, each way

    static std::span<const Quality> Levels();
    static const Quality& Now();
    /// That of the screen's own picture. It lags behind `Now` where a change was to halt nothing.
    static const Quality& OfScreen();
    /// Without expensive changes the screen's own picture stays as it is until somebody asks for the next level.
    static void Choose(int level, bool expensiveChanges);
};

}  // namespace engine
