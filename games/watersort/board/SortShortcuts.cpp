#include "games/watersort/board/SortShortcuts.h"

#include <array>

namespace DrombPuzzle {

namespace {

/// Layers of one colour that lie on each other.
struct Run {
    int tube, colour, below, layers;
};

/// The run below the given height.
Run RunUnder(const Tubes& tubes, int tube, int height) {
    const Tube& layers = tubes[tube];
    int below = height - 1;
    while (below > 0 && layers[below - 1] == layers[height - 1]) --below;
    return {tube, layers[height - 1], below, height - below};
}

Run TopRun(const Tubes& tubes, int tube) { return RunUnder(tubes, tube, static_cast<int>(tubes[tube].size())); }

}  // namespace

SortShortcuts::SortShortcuts(const Tubes& start, int capacity) : capacity(capacity) {
    std::array<int, MostColours> layers{};
    for (const Tube& tube : start)
        for (int colour : tube) ++layers[colour];
    for (int colour = 0; colour < MostColours; ++colour) fillsOneTube[colour] = layers[colour] == capacity;
}

/// Whether a tube is the place where its colour will be gathered, since it is too full to be poured over any of the
/// other colours that have this one on them.
bool SortShortcuts::IsHome(const Tubes& tubes, const Tube& home) const {
    const int size = static_cast<int>(home.size());
    if (home.empty() || size >= capacity || !IsPure(home) || !fillsOneTube[home[0]]) return false;
    for (int tube = 0; tube < static_cast<int>(tubes.size()); ++tube)
        for (int height = static_cast<int>(tubes[tube].size()); height > 0;) {
            const Run run = RunUnder(tubes, tube, height);
            if (run.colour == home[0] && run.below > 0 && run.below + run.layers + size <= capacity) return false;
            height = run.below;
        }
    return true;
}

// Layers that lie at home fit there, cover nothing, and need not move again. Whatever can be done while they lie on top
// of another tube can be done without them, too.
int SortShortcuts::Settle(Tubes& tubes) const {
    int pours = 0;
    for (int before = -1; before != pours;) {
        before = pours;
        for (Tube& home : tubes) {
            if (!IsHome(tubes, home)) continue;
            for (Tube& from : tubes) {
                if (&from == &home || RunColour(from) != home[0]) continue;
                const int layers = RunLength(from);
                from.resize(from.size() - layers);
                home.resize(home.size() + layers, home[0]);
                ++pours;
            }
        }
    }
    return pours;
}

/// Looks for a pour of another colour that could empty a tube or lay bare one of these colours, before any of them is
/// poured; answers its colour, or -1. The board has no empty tube.
///
/// Takes no notice of what a pour costs: a run that can leave its tube once is gone for good and yet still receives. So
/// it may find a pour that isn't really possible, but never misses one.
int SortShortcuts::OpensFromOutside(const Tubes& tubes, const Colours& colours) const {
    std::vector<Run> tops, bare;  // `bare`: all that have been on top
    for (int tube = 0; tube < static_cast<int>(tubes.size()); ++tube) tops.push_back(TopRun(tubes, tube));
    bare = tops;
    for (bool changed = true; changed;) {
        changed = false;
        for (Run& top : tops) {
            const auto takes = [&](const Run& other) {
                return other.colour == top.colour && other.tube != top.tube &&
                       (other.below == 0 || other.below + other.layers + top.layers <= capacity);
            };
            if (colours[top.colour] || std::none_of(bare.begin(), bare.end(), takes)) continue;
            if (top.below == 0) return top.colour;
            const Run next = RunUnder(tubes, top.tube, top.below);
            if (colours[next.colour]) return top.colour;
            top = next;
            bare.push_back(next);
            changed = true;
        }
    }
    return -1;
}

// Without an empty tube the colours get in each other's way only where one lies on the other. If the other colours can
// neither empty a tube nor lay bare more of a few chosen ones, then a way to sort the board needs a pour of the chosen
// ones sooner or later, the first of them is possible now, and it may just as well come first.
auto SortShortcuts::WorthPouring(const Tubes& tubes) const -> Colours {
    if (std::any_of(tubes.begin(), tubes.end(), [](const Tube& tube) { return tube.empty(); })) return Colours().set();
    if (OpensFromOutside(tubes, {}) < 0) return {};
    std::array<int, MostColours> onTop{};
    for (const Tube& tube : tubes) onTop[tube.back()] += !IsFullOneColour(tube, capacity);
    Colours best;
    int fewest = std::numeric_limits<int>::max();
    for (int first = 0; first < MostColours; ++first) {
        if (onTop[first] < 2) continue;
        Colours chosen;
        for (int colour = first; colour >= 0; colour = OpensFromOutside(tubes, chosen)) chosen.set(colour);
        int pours = 0;
        for (int colour = 0; colour < MostColours; ++colour)
            if (chosen[colour]) pours += onTop[colour] * (onTop[colour] - 1);
        if (pours < fewest) fewest = pours, best = chosen;
    }
    return best;
}

}  // namespace DrombPuzzle
