#include "games/watersort/board/SortSearch.h"
#include "games/watersort/data/Lists.h"

#include <array>

namespace DrombPuzzle {

namespace {

constexpr int Never = -65535;

int Size(const Tube& tube) { return static_cast<int>(tube.size()); }

void PourLayers(Tubes& tubes, int source, int target, int layers) {
    tubes[target].insert(tubes[target].end(), layers, tubes[source].back());
    tubes[source].resize(tubes[source].size() - layers);
}

/// Names a board up to the order of its tubes.
std::string NameOf(const Tubes& tubes, bool bottomPour) {
    std::vector<std::string> parts;
    parts.reserve(tubes.size());
    for (const Tube& tube : tubes) {
        std::string part;
        for (int colour : tube) part += static_cast<char>(colour + 1);
        parts.push_back(part + '\0');
    }
    std::sort(parts.begin(), parts.end());
    std::string name(1, bottomPour ? 'b' : ' ');
    for (const std::string& part : parts) name += part;
    return name;
}

const Tubes& Checked(const Tubes& tubes) {
    for (const Tube& tube : tubes)
        for (int colour : tube)
            if (colour < 0 || colour >= SortShortcuts::MostColours)
                throw std::out_of_range("colour id " + std::to_string(colour) + " on the board");
    return tubes;
}

}  // namespace

int UsefulPour(const Tubes& tubes, int source, int target, int capacity) {
    const Tube &from = tubes[source], &to = tubes[target];
    if (source == target || from.empty() || Size(to) >= capacity) return 0;
    const int run = RunLength(from), room = capacity - Size(to);
    if (to.empty()) return IsPure(from) ? 0 : run;
    if (from.back() != to.back()) return 0;
    if (run <= room) return run;
    return IsPure(from) && Size(from) < capacity && IsPure(to) ? room : 0;
}

SortSearch::SortSearch(Tubes tubes, int capacity, bool bottomPour)
    : capacity(capacity), shortcuts(Checked(tubes), capacity) {
    found = ended = IsSorted(tubes, capacity);
    here = Open({std::move(tubes), bottomPour});
}

bool SortSearch::Run(int evaluations) {
    const int limit = evaluated + evaluations;
    while (!ended && evaluated < limit) {
        if (asking.empty())
            Walk();
        else
            GoOnAsking();
    }
    return ended;
}

/// Takes the answer about the board ahead, and tries the next pour.
void SortSearch::Walk() {
    if (sortable) {
        here = Open(std::move(ahead));
        ++depth;
        found = ended = IsSorted(here.board.tubes, capacity);
        if (found) return;
    }
    const Move move = NextMove(here);
    if (move.layers == 0) {  // only on the first board: no other is stepped on without an answer
        ended = true;
        return;
    }
    path.resize(depth);
    path.push_back({move.source, move.target});
    ahead = After(here.board, move);
    Ask(ahead);
}

void SortSearch::Ask(Board board) {
    if (!board.bottomPour) evaluated += shortcuts.Settle(board.tubes);
    std::string name = NameOf(board.tubes, board.bottomPour);
    const auto known = answers.find(name);
    sortable = known != answers.end() ? known->second : IsSorted(board.tubes, capacity);
    if (sortable) {
        for (Node& node : asking) answers[std::move(node.name)] = true;
        asking.clear();
    } else if (known == answers.end()) {
        Node node = Open(std::move(board));
        if (!node.board.bottomPour) node.worthPouring = shortcuts.WorthPouring(node.board.tubes);
        node.name = std::move(name);
        // What led nowhere before a pour between other tubes leads nowhere after it.
        if (!asking.empty())
            for (const auto& [source, target] : asking.back().hopeless)
                if (asking.back().board.tubes[source] == node.board.tubes[source] &&
                    asking.back().board.tubes[target] == node.board.tubes[target])
                    node.hopeless.emplace_back(source, target);
        asking.push_back(std::move(node));
    }
}

void SortSearch::GoOnAsking() {
    Node& node = asking.back();
    // The pour before has led nowhere, or the question would be answered.
    if (node.next > 0) node.hopeless.push_back(node.PairAt(node.next - 1));
    if (const Move move = NextMove(node); move.layers > 0) return Ask(After(node.board, move));
    answers[std::move(node.name)] = false;
    asking.pop_back();
    sortable = false;
}

/// No layers: every pour has been tried.
SortSearch::Move SortSearch::NextMove(Node& node) {
    const size_t pairs = node.sources.size() * node.targets.size();
    Move move{};
    while (node.next < pairs && move.layers == 0) {
        const Pair pair = node.PairAt(node.next++);
        if (!node.worthPouring[RunColour(node.board.tubes[pair.first])]) continue;
        if (Contains(node.hopeless, pair)) continue;
        move = FindMove(node.board, pair.first, pair.second);
    }
    return move;
}

SortSearch::Move SortSearch::FindMove(const Board& board, int source, int target) {
    const Tube &from = board.tubes[source], &to = board.tubes[target];
    if (source == target || from.empty()) return {};
    if (!to.empty() && Size(to) < capacity && from.back() == to.back()) ++evaluated;
    if (const int layers = UsefulPour(board.tubes, source, target, capacity)) return {source, target, layers, false};
    // One layer from the bottom, once on a way, where the tops differ and the whole bottom run would fit.
    if (board.bottomPour && !to.empty() && from.back() != to.back() && from.front() == to.back() &&
        Size(to) + RunLength(from, false) <= capacity)
        return {source, target, 1, true};
    return {};
}

SortSearch::Board SortSearch::After(Board board, const Move& move) {
    if (!move.fromBottom) {
        PourLayers(board.tubes, move.source, move.target, move.layers);
        return board;
    }
    Tube& from = board.tubes[move.source];
    board.tubes[move.target].push_back(from.front());
    from.erase(from.begin());
    board.bottomPour = false;
    return board;
}

/// Weighs the tubes as sources and as targets.
SortSearch::Node SortSearch::Open(Board board) const {
    const Tubes& tubes = board.tubes;
    const size_t count = tubes.size();
    // A colour counts more the nearer to the top it lies.
    std::array<int, SortShortcuts::MostColours> score{};
    for (const Tube& tube : tubes) {
        if (IsFullOneColour(tube, capacity)) continue;
        int worth = capacity;
        for (size_t layer = tube.size(); layer-- > 0;) {
            score[tube[layer]] += worth;
            if (layer + 1 == tube.size() || tube[layer] != tube[layer + 1]) --worth;
        }
    }
    std::vector<int> asTarget(count), asSource(count);
    for (size_t i = 0; i < count; ++i) {
        const Tube& tube = tubes[i];
        const int layers = Size(tube);
        const bool pure = IsPure(tube), full = layers >= capacity;
        if (tube.empty()) {
            asTarget[i] = 5000, asSource[i] = Never;
        } else if (full) {
            asTarget[i] = Never, asSource[i] = pure ? Never : 0;
            if (!pure)
                for (int colour : tube) asSource[i] += score[colour];
        } else if (pure) {
            asTarget[i] = 9999 * layers, asSource[i] = 1000 * layers;
        } else {
            asSource[i] = 500;
            for (size_t layer = tube.size(); layer-- > 0;) {
                asTarget[i] += score[tube[layer]];
                asSource[i] += asTarget[i];
            }
        }
    }
    const auto sorted = [count](const std::vector<int>& weight) {
        std::vector<int> order(count);
        std::iota(order.begin(), order.end(), 0);
        std::stable_sort(order.begin(), order.end(), [&](int a, int b) { return weight[a] > weight[b]; });
        return order;
    };
    return {std::move(board), sorted(asSource), sorted(asTarget)};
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
    std::vector<State> states{{start, {}, countRuns(start)}};
    std::set<Tubes> seen;
    while (!states.empty()) {
        std::vector<State> next;
        for (const State& state : states) {
            if (IsSorted(state.tubes, capacity)) return state.way;
            for (int s = 0; s < static_cast<int>(start.size()); ++s) {
                for (int t = 0; t < static_cast<int>(start.size()); ++t) {
                    const int layers = UsefulPour(state.tubes, s, t, capacity);
                    if (layers == 0) continue;
                    State after = state;
                    PourLayers(after.tubes, s, t, layers);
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
