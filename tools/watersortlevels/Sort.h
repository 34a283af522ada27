// The rules of the water-sort board, a solver that answers in microseconds, the shortest solution, and three players.
#pragma once
#include <algorithm>
#include <array>
#include <cstdint>
#include <deque>
#include <optional>
#include <random>
#include <string>
#include <unordered_map>
#include <unordered_set>
#include <vector>

namespace SortLevels {

// --- tubes and boards ---

/// Four bits a layer, the bottom one lowest; the number of layers in the highest four bits.
using Tube = uint32_t;
inline int Size(Tube t) { return static_cast<int>(t >> 28); }
inline int Layer(Tube t, int i) { return static_cast<int>(t >> (4 * i)) & 15; }
inline int Top(Tube t) { return Layer(t, Size(t) - 1); }
inline int Run(Tube t) {
    int run = 1;
    while (run < Size(t) && Layer(t, Size(t) - 1 - run) == Top(t)) ++run;
    return t ? run : 0;
}
inline bool Pure(Tube t) { return Run(t) == Size(t); }
inline Tube With(Tube t, int colour, int count) {
    for (; count > 0; --count) t = (t + (1u << 28)) | static_cast<Tube>(colour) << (4 * Size(t));
    return t;
}
inline Tube Without(Tube t, int count) {
    const int left = Size(t) - count;
    return left == 0 ? 0 : (t & ((1u << (4 * left)) - 1)) | static_cast<Tube>(left) << 28;
}

struct Board {
    std::array<Tube, 20> tubes{};
    int count = 0, capacity = 4;

    bool Done(int i) const { return Size(tubes[i]) == capacity && Pure(tubes[i]); }
    bool Sorted() const {
        for (int i = 0; i < count; ++i)
            if (tubes[i] && !Done(i)) return false;
        return true;
    }
    int Empty() const { return static_cast<int>(std::count(tubes.begin(), tubes.begin() + count, 0u)); }
    /// The same for boards that differ only in the order of their tubes.
    uint64_t Name() const {
        std::array<Tube, 20> sorted;
        int n = 0;
        for (int i = 0; i < count; ++i)
            if (tubes[i] && !Done(i)) sorted[n++] = tubes[i];
        std::sort(sorted.begin(), sorted.begin() + n);
        uint64_t hash = 0x9E3779B97F4A7C15ull;
        for (int i = 0; i < n; ++i) {
            hash = (hash ^ sorted[i]) * 0xD6E8FEB86659FD93ull;
            hash ^= hash >> 32;
        }
        return hash;
    }
};

struct Pour {
    int from, to;
};

/// Layers that a pour moves when it helps. This is what the hint and the "stuck" test of the game look at: a run moves
/// whole; only between two tubes of one colour as much as fits.
inline int Useful(const Board& b, int from, int to) {
    const Tube s = b.tubes[from], t = b.tubes[to];
    if (from == to || !s || Size(t) >= b.capacity) return 0;
    const int run = Run(s), room = b.capacity - Size(t);
    if (!t) return run == Size(s) ? 0 : run;
    if (Top(s) != Top(t)) return 0;
    if (run <= room) return run;
    return run == Size(s) && run < b.capacity && Pure(t) ? room : 0;
}
inline Board After(Board b, int from, int to, int layers) {
    b.tubes[to] = With(b.tubes[to], Top(b.tubes[from]), layers);
    b.tubes[from] = Without(b.tubes[from], layers);
    return b;
}

// --- solving ---

/// Useful pours that lead to different boards; one empty tube is as good as another.
struct Option {
    Pour pour;
    Board after;
};
inline std::vector<Option> Options(const Board& b) {
    std::vector<Option> options;
    std::vector<uint64_t> names;
    for (int s = 0; s < b.count; ++s)
        for (int t = 0; t < b.count; ++t)
            if (const int layers = Useful(b, s, t)) {
                Board after = After(b, s, t, layers);
                const uint64_t name = after.Name();
                if (std::find(names.begin(), names.end(), name) != names.end()) continue;
                names.push_back(name);
                options.push_back({{s, t}, after});
            }
    return options;
}

class Solver {
public:
    explicit Solver(const Board& start) {
        std::array<int, 16> layers{};
        for (int i = 0; i < start.count; ++i)
            for (int k = 0; k < Size(start.tubes[i]); ++k) ++layers[Layer(start.tubes[i], k)];
        for (int c = 0; c < 16; ++c) tubesOf[c] = layers[c] / start.capacity;
    }

    bool CanBeSorted(Board b) {
        while (const auto sure = SurePour(b)) b = After(b, sure->from, sure->to, Useful(b, sure->from, sure->to));
        if (b.Sorted()) return true;
        const uint64_t name = b.Name();
        if (const auto known = answers.find(name); known != answers.end()) return known->second;
        bool can = false;
        for (const bool toEmpty : {false, true})  // gather first, spread afterwards
            for (int s = 0; s < b.count && !can; ++s) {
                bool emptyTried = false;
                for (int t = 0; t < b.count && !can; ++t) {
                    if ((b.tubes[t] == 0) != toEmpty || (toEmpty && emptyTried)) continue;
                    if (const int layers = Useful(b, s, t)) {
                        emptyTried = toEmpty;
                        can = CanBeSorted(After(b, s, t, layers));
                    }
                }
            }
        return answers[name] = can;
    }

    /// A shortest solution. Every pour settles one border between colours, or joins two tubes; the only pours that can
    /// be too many are those that start a second tube of a colour. So boards are tried in the order of those.
    std::optional<std::vector<Pour>> Shortest(const Board& start, size_t mostBoards = 3000000) {
        struct State {
            Board board;
            int parent;
            Pour pour;
        };
        std::vector<State> states{{start, -1, {}}};
        std::deque<std::pair<int, int>> open{{0, 0}};
        std::unordered_set<uint64_t> closed;
        while (!open.empty() && states.size() < mostBoards) {
            const auto [at, extra] = open.front();
            open.pop_front();
            const Board b = states[at].board;
            if (b.Sorted()) {
                std::vector<Pour> way;
                for (int i = at; i > 0; i = states[i].parent) way.insert(way.begin(), states[i].pour);
                return way;
            }
            if (!closed.insert(b.Name()).second) continue;
            const int rest = Rest(b);
            const auto add = [&](Pour pour, const Board& after) {
                const int more = Rest(after) - rest + 1;
                states.push_back({after, at, pour});
                const std::pair next{static_cast<int>(states.size()) - 1, extra + more};
                if (more == 0)
                    open.push_front(next);
                else
                    open.push_back(next);
            };
            if (const auto sure = SurePour(b)) {
                add(*sure, After(b, sure->from, sure->to, Useful(b, sure->from, sure->to)));
                continue;
            }
            for (const Option& option : Options(b)) add(option.pour, option.after);
        }
        return {};
    }

    /// The fewest pours that could do: borders between colours, and tubes of a colour beyond those that it fills.
    int Rest(const Board& b) const {
        std::array<int, 16> bottoms{};
        int rest = 0;
        for (int i = 0; i < b.count; ++i) {
            const Tube t = b.tubes[i];
            if (!t) continue;
            ++bottoms[Layer(t, 0)];
            for (int k = 1; k < Size(t); ++k) rest += Layer(t, k) != Layer(t, k - 1);
        }
        for (int c = 0; c < 16; ++c) rest += std::max(0, bottoms[c] - tubesOf[c]);
        return rest;
    }

private:
    /// A pour that can't be wrong: onto a tube of that colour alone which fits on none of the colour's other places.
    std::optional<Pour> SurePour(const Board& b) const {
        for (int home = 0; home < b.count; ++home) {
            const Tube t = b.tubes[home];
            if (!t || Size(t) == b.capacity || !Pure(t) || tubesOf[Top(t)] != 1) continue;
            int source = -1;
            bool leaves = false;
            for (int i = 0; i < b.count && !leaves; ++i)
                for (int k = 0; k < Size(b.tubes[i]); ++k) {
                    if (i == home || Layer(b.tubes[i], k) != Top(t)) continue;
                    int end = k;
                    while (end < Size(b.tubes[i]) && Layer(b.tubes[i], end) == Top(t)) ++end;
                    if (end == Size(b.tubes[i])) source = i;
                    leaves |= k > 0 && end + Size(t) <= b.capacity;
                    k = end;
                }
            if (!leaves && source >= 0) return Pour{source, home};
        }
        return {};
    }

    std::array<int, 16> tubesOf{};
    std::unordered_map<uint64_t, bool> answers;
};

// --- players ---

using Random = std::mt19937_64;
inline int Below(Random& random, int n) { return static_cast<int>(random() % static_cast<uint64_t>(n)); }

enum class Player {
    Blind,   // joins equal colours where it can, else opens an empty tube for any; all that covered levels let one do
    Casual,  // joins equal colours where it can; opens an empty tube for the colour that lets most follow
    Careful  // looks three pours ahead
};

/// Equal colours on top of tubes that have room for each other.
inline int Joins(const Board& b) {
    int joins = 0;
    for (int s = 0; s < b.count; ++s)
        for (int t = 0; t < b.count; ++t) joins += b.tubes[t] && Useful(b, s, t) > 0;
    return joins;
}

inline double Promise(const Board& b, int depth) {
    double worth = 3.0 * b.Empty();
    int borders = 0;
    for (int i = 0; i < b.count; ++i)
        for (int k = 1; k < Size(b.tubes[i]); ++k) borders += Layer(b.tubes[i], k) != Layer(b.tubes[i], k - 1);
    worth -= 1.5 * borders;
    if (b.Sorted()) return 1000;
    const auto options = Options(b);
    if (options.empty()) return -1000;
    if (depth == 0) return worth + 0.3 * Joins(b);
    double best = -1000;
    for (const Option& option : options) best = std::max(best, Promise(option.after, depth - 1));
    return best;
}

struct Game {
    bool won = false;
    int pours = 0;
};

inline Game Play(Board b, Player player, Random& random) {
    Game game;
    while (!b.Sorted() && game.pours < 300) {
        const auto options = Options(b);
        if (options.empty()) break;
        const Option* choice = nullptr;
        double best = -1e9;
        for (const Option& option : options) {
            double worth = Below(random, 100) * 0.01;
            if (player == Player::Casual)
                worth += b.tubes[option.pour.to] ? 20 : Joins(option.after) + 0.03 * Below(random, 100);
            else if (player == Player::Blind)
                worth += b.tubes[option.pour.to] ? 20 : 0;
            else
                worth += Promise(option.after, 2);
            if (worth > best) best = worth, choice = &option;
        }
        b = choice->after;
        ++game.pours;
    }
    game.won = b.Sorted();
    return game;
}

}  // namespace SortLevels
