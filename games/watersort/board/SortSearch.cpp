#include "games/watersort/board/SortSearch.h"

namespace DrombPuzzle {

namespace {

constexpr int Never = -65535;

int Size(const std::vector<int>& tube) { return static_cast<int>(tube.size()); }

bool OneColour(const std::vector<int>& tube) {
    return std::all_of(tube.begin(), tube.end(), [&](int colour) { return colour == tube[0]; });
}

int TopRun(const std::vector<int>& tube) {
    int run = 0;
    while (run < Size(tube) && tube[tube.size() - 1 - static_cast<size_t>(run)] == tube.back()) ++run;
    return run;
}

}  // namespace

int UsefulPour(const Tubes& tubes, int source, int target, int capacity) {
    const auto& from = tubes[static_cast<size_t>(source)];
    const auto& to = tubes[static_cast<size_t>(target)];
    if (source == target || from.empty() || Size(to) >= capacity) return 0;
    const bool pure = OneColour(from);
    if (to.empty()) return pure ? 0 : TopRun(from);
    if (from.back() != to.back()) return 0;
    const int run = TopRun(from), room = capacity - Size(to);
    if (run <= room) return run;
    return pure && Size(from) < capacity && OneColour(to) ? room : 0;
}

SortSearch::SortSearch(Tubes tubes, int capacity, bool bottomPour)
    : tubes(std::move(tubes)), capacity(capacity), bottomAllowed(bottomPour) {
    for (const auto& tube : this->tubes)
        for (int colour : tube)
            if (colour < 0 || colour >= 100)
                throw std::out_of_range("colour id " + std::to_string(colour) + " on the board");
}

bool SortSearch::IsOneColour(int tube) const { return OneColour(tubes[static_cast<size_t>(tube)]); }

bool SortSearch::IsComplete(int tube) const {
    return Size(tubes[static_cast<size_t>(tube)]) >= capacity && IsOneColour(tube);
}

bool SortSearch::IsSolved() const {
    for (int i = 0; i < static_cast<int>(tubes.size()); ++i)
        if (!tubes[static_cast<size_t>(i)].empty() && !IsComplete(i)) return false;
    return true;
}

SortSearch::Move SortSearch::FindMove(int source, int target) {
    const auto& from = tubes[static_cast<size_t>(source)];
    const auto& to = tubes[static_cast<size_t>(target)];
    if (source != target && !from.empty() && !to.empty() && Size(to) < capacity && from.back() == to.back())
        ++evaluated;
    if (const int layers = UsefulPour(tubes, source, target, capacity)) return {source, target, layers, false};
    // One layer from the bottom, once on a path, where the tops differ and the whole bottom run would fit.
    if (bottomAllowed && source != target && !from.empty() && !to.empty() && from.back() != to.back() &&
        from.front() == to.back()) {
        int run = 0;
        while (run < Size(from) && from[static_cast<size_t>(run)] == from.front()) ++run;
        if (Size(to) + run <= capacity) return {source, target, 1, true};
    }
    return {};
}

void SortSearch::Do(const Move& move) {
    auto& from = tubes[static_cast<size_t>(move.source)];
    auto& to = tubes[static_cast<size_t>(move.target)];
    if (move.fromBottom) {
        to.push_back(from.front());
        from.erase(from.begin());
        bottomAllowed = false;
        return;
    }
    to.insert(to.end(), static_cast<size_t>(move.layers), from.back());
    from.resize(from.size() - static_cast<size_t>(move.layers));
}

void SortSearch::Undo(const Move& move) {
    auto& from = tubes[static_cast<size_t>(move.source)];
    auto& to = tubes[static_cast<size_t>(move.target)];
    if (move.fromBottom) {
        from.insert(from.begin(), to.back());
        to.pop_back();
        bottomAllowed = true;
        return;
    }
    from.insert(from.end(), static_cast<size_t>(move.layers), to.back());
    to.resize(to.size() - static_cast<size_t>(move.layers));
}

/// Names the arrangement up to the order of its tubes.
std::string SortSearch::Key() const {
    std::vector<std::string> parts;
    parts.reserve(tubes.size());
    for (const auto& tube : tubes) {
        std::string part;
        for (int colour : tube) part += static_cast<char>(colour + 1);
        parts.push_back(part + '\0');
    }
    std::sort(parts.begin(), parts.end());
    std::string key(1, bottomAllowed ? 'b' : ' ');
    for (const std::string& part : parts) key += part;
    return key;
}

void SortSearch::Order(Node& node) const {
    const size_t count = tubes.size();
    // A colour counts more the nearer to the top it lies.
    std::array<int, 100> score{};
    for (size_t i = 0; i < count; ++i) {
        const auto& tube = tubes[i];
        if (IsComplete(static_cast<int>(i))) continue;
        int worth = capacity;
        for (size_t layer = tube.size(); layer-- > 0;) {
            score[static_cast<size_t>(tube[layer])] += worth;
            if (layer + 1 == tube.size() || tube[layer] != tube[layer + 1]) --worth;
        }
    }
    std::vector<int> asTarget(count), asSource(count);
    for (size_t i = 0; i < count; ++i) {
        const auto& tube = tubes[i];
        const int layers = Size(tube);
        const bool pure = OneColour(tube), full = layers >= capacity;
        if (tube.empty()) {
            asTarget[i] = 5000, asSource[i] = Never;
        } else if (full) {
            asTarget[i] = Never, asSource[i] = pure ? Never : 0;
            if (!pure)
                for (int colour : tube) asSource[i] += score[static_cast<size_t>(colour)];
        } else if (pure) {
            asTarget[i] = 9999 * layers, asSource[i] = 1000 * layers;
        } else {
            asSource[i] = 500;
            for (size_t layer = tube.size(); layer-- > 0;) {
                asTarget[i] += score[static_cast<size_t>(tube[layer])];
                asSource[i] += asTarget[i];
            }
        }
    }
    auto sorted = [count](const std::vector<int>& weight) {
        std::vector<int> order(count);
        std::iota(order.begin(), order.end(), 0);
        std::stable_sort(order.begin(), order.end(),
                         [&](int a, int b) { return weight[static_cast<size_t>(a)] > weight[static_cast<size_t>(b)]; });
        return order;
    };
    node.sources = sorted(asSource);
    node.targets = sorted(asTarget);
}

/// Steps onto the current arrangement; false where it is known to fail.
bool SortSearch::Enter() {
    Node node;
    node.key = Key();
    if (failed.contains(node.key)) return false;
    Order(node);
    if (!nodes.empty()) {
        const size_t count = tubes.size(), source = size_t(nodes.back().move.source), target = size_t(nodes.back().move.target);
        for (const size_t pour : nodes.back().hopeless) {
            const size_t from = pour / count, to = pour % count;
            if (from != source && from != target && to != source && to != target) node.hopeless.push_back(pour);
        }
    }
    nodes.push_back(std::move(node));
    return true;
}

void SortSearch::GiveUp(const Move& move) {
    Undo(move);
    if (!move.fromBottom) nodes.back().hopeless.push_back(size_t(move.source) * tubes.size() + size_t(move.target));
}

bool SortSearch::Run(int evaluations) {
    if (ended) return true;
    const int limit = evaluated + evaluations;
    if (!started) {
        started = true;
        if (IsSolved()) return found = ended = true;
        Enter();
    }
    while (evaluated < limit) {
        Node& node = nodes.back();
        const size_t count = tubes.size();
        Move move{};
        while (node.next < count * count && move.layers == 0) {
            const size_t pair = node.next++;
            const int source = node.sources[pair / count], target = node.targets[pair % count];
            const size_t pour = size_t(source) * count + size_t(target);
            if (std::find(node.hopeless.begin(), node.hopeless.end(), pour) != node.hopeless.end()) continue;
            move = FindMove(source, target);
        }
        if (move.layers > 0) {
            Do(move);
            node.move = move;
            path.resize(nodes.size() - 1);
            path.push_back({move.source, move.target});
            if (IsSolved()) return found = ended = true;
            if (!Enter()) GiveUp(move);
            continue;
        }
        failed.insert(std::move(node.key));
        nodes.pop_back();
        if (nodes.empty()) {
            path.resize(std::min<size_t>(path.size(), 1));
            return ended = true;
        }
        GiveUp(nodes.back().move);
    }
    return false;
}

std::vector<IStep> FindShortWay(const Tubes& start, int capacity, int width) {
    struct State {
        Tubes tubes;
        std::vector<IStep> way;
        int runs;
    };
    auto countRuns = [](const Tubes& tubes) {
        int runs = 0;
        for (const auto& tube : tubes)
            for (size_t i = 0; i < tube.size(); ++i) runs += i == 0 || tube[i] != tube[i - 1];
        return runs;
    };
    auto solved = [capacity](const Tubes& tubes) {
        return std::all_of(tubes.begin(), tubes.end(), [&](const auto& tube) {
            return tube.empty() || (Size(tube) >= capacity && OneColour(tube));
        });
    };
    std::vector<State> states{{start, {}, countRuns(start)}};
    std::set<Tubes> seen;
    while (!states.empty()) {
        std::vector<State> next;
        for (const State& state : states) {
            if (solved(state.tubes)) return state.way;
            for (int s = 0; s < static_cast<int>(start.size()); ++s) {
                for (int t = 0; t < static_cast<int>(start.size()); ++t) {
                    const int layers = UsefulPour(state.tubes, s, t, capacity);
                    if (layers == 0) continue;
                    State after = state;
                    auto& from = after.tubes[static_cast<size_t>(s)];
                    after.tubes[static_cast<size_t>(t)].insert(after.tubes[static_cast<size_t>(t)].end(),
                                                               static_cast<size_t>(layers), from.back());
                    from.resize(from.size() - static_cast<size_t>(layers));
                    Tubes sorted = after.tubes;
                    std::sort(sorted.begin(), sorted.end());
                    if (!seen.insert(std::move(sorted)).second) continue;
                    after.way.push_back({s, t});
                    after.runs = countRuns(after.tubes);
                    next.push_back(std::move(after));
                }
            }
        }
        std::stable_sort(next.begin(), next.end(), [](const State& a, const State& b) { return a.runs < b.runs; });
        if (next.size() > static_cast<size_t>(width)) next.resize(static_cast<size_t>(width));
        states = std::move(next);
    }
    return {};
}

}  // namespace DrombPuzzle
