#include "tools/watersortlevels/Deals.h"

#include <map>
#include <numeric>
#include <set>
#include <sstream>

namespace SortLevels {

Board ToBoard(const Deal& deal, int capacity) {
    Board board;
    board.capacity = capacity, board.count = static_cast<int>(deal.size());
    for (size_t i = 0; i < deal.size(); ++i)
        for (int kind : deal[i]) board.tubes[i] = With(board.tubes[i], kind, 1);
    return board;
}

namespace {

double Lost(const Board& board, Player player, int games, Random& random) {
    int lost = 0;
    for (int game = 0; game < games; ++game) lost += !Play(board, player, random).won;
    return static_cast<double>(lost) / games;
}

}  // namespace

Judged Judge(const Board& board, Random& random, int games) {
    Judged judged;
    Solver solver(board);
    std::vector<int> pours;
    for (int game = 0; game < games; ++game) {
        const Game casual = Play(board, Player::Casual, random);
        if (casual.won) pours.push_back(casual.pours);
    }
    judged.casual = 1 - static_cast<double>(pours.size()) / games;
    std::sort(pours.begin(), pours.end());
    if (!pours.empty()) judged.usual = pours[pours.size() * 9 / 10], judged.most = pours[pours.size() * 8 / 10];
    judged.blind = Lost(board, Player::Blind, games, random);
    judged.careful = Lost(board, Player::Careful, std::max(10, games / 10), random);
    const auto first = Options(board);
    for (const Option& option : first) judged.impossible += !solver.CanBeSorted(option.after);
    if (!first.empty()) judged.impossible /= static_cast<double>(first.size());
    judged.way = solver.Shortest(board, 400000).value_or(std::vector<Pour>());
    return judged;
}

namespace {

/// For each letter of the word an order of the kinds, so that no tube has one kind for two letters.
Deal Weave(const std::string& word, int kinds, bool rainbow, Random& random) {
    std::map<char, std::vector<int>> order;
    const auto clash = [&] {
        for (size_t i = 0; i < static_cast<size_t>(kinds); ++i) {
            std::set<int> inTube;
            for (const auto& [letter, of] : order) inTube.insert(of[i]);
            if (inTube.size() < order.size()) return true;
        }
        return false;
    };
    do
        for (const char letter : word) {
            auto& of = order[letter] = std::vector<int>(static_cast<size_t>(kinds));
            for (int i = 0; i < kinds; ++i) of[static_cast<size_t>(i)] = (i + letter - 'A') % kinds + 1;
            if (!rainbow) std::shuffle(of.begin(), of.end(), random);
        }
    while (clash());
    Deal deal(static_cast<size_t>(kinds));
    for (size_t i = 0; i < deal.size(); ++i)
        for (const char letter : word) deal[i].push_back(order[letter][i]);
    return deal;
}

void Exchange(Deal& deal, int swaps, Random& random) {
    const int tubes = static_cast<int>(deal.size()), layers = static_cast<int>(deal[0].size());
    while (swaps > 0) {
        const auto a = static_cast<size_t>(Below(random, tubes)), b = static_cast<size_t>(Below(random, tubes));
        const auto i = static_cast<size_t>(Below(random, layers)), j = static_cast<size_t>(Below(random, layers));
        if (a == b || i == j || deal[a][i] == deal[b][j]) continue;
        std::swap(deal[a][i], deal[b][j]);
        --swaps;
    }
}

Deal Halves(int kinds, int capacity, Random& random) {
    std::vector<int> half;
    for (int kind = 1; kind <= kinds; kind += 2)
        for (int k = 0; k < capacity; ++k) half.push_back(kind + Below(random, 2));
    std::shuffle(half.begin(), half.end(), random);
    Deal deal;
    for (auto at = half.begin(); at != half.end(); at += capacity) deal.emplace_back(at, at + capacity);
    Deal other = deal;
    for (auto& tube : other)
        for (int& kind : tube) kind = ((kind - 1) ^ 1) + 1;
    deal.insert(deal.end(), other.begin(), other.end());
    return deal;
}

/// Tubes after the words, each with kinds of its own choice, so that all kinds come out even; empty where they don't.
Deal Plate(const std::string& words, int kinds, int capacity, Random& random) {
    std::vector<std::string> list;
    std::istringstream in(words);
    for (std::string word; in >> word;) list.push_back(word);
    for (int tries = 0; tries < 5000; ++tries) {
        std::vector<int> left(static_cast<size_t>(kinds) + 1, capacity);
        Deal deal;
        for (int i = 0; i < kinds; ++i) {
            const std::string& word = list[static_cast<size_t>(i) % list.size()];
            std::map<char, int> need, chosen;
            for (const char letter : word) ++need[letter];
            for (const auto& [letter, count] : need) {
                std::vector<int> fit;
                for (int kind = 1; kind <= kinds; ++kind)
                    if (left[static_cast<size_t>(kind)] >= count &&
                        std::none_of(chosen.begin(), chosen.end(), [&](auto pair) { return pair.second == kind; }))
                        fit.push_back(kind);
                if (fit.empty()) break;
                chosen[letter] = fit[static_cast<size_t>(Below(random, static_cast<int>(fit.size())))];
                left[static_cast<size_t>(chosen[letter])] -= count;
            }
            if (chosen.size() < need.size()) break;
            deal.emplace_back();
            for (const char letter : word) deal.back().push_back(chosen[letter]);
        }
        if (static_cast<int>(deal.size()) < kinds) continue;
        std::shuffle(deal.begin(), deal.end(), random);
        return deal;
    }
    return {};
}

/// How far a share misses its range.
double Outside(double share, double least, double most) { return std::max({0.0, least - share, share - most}); }

}  // namespace

Deal MakeDeal(const Plan& plan, Random& random) {
    Deal deal;
    const int kinds = plan.colours, capacity = plan.capacity;
    switch (plan.kind) {
        case Kind::Woven:
            deal = Weave(plan.word, kinds, plan.swaps == 0 && !plan.covered && Below(random, 2) == 0, random);
            Exchange(deal, plan.swaps, random);
            break;
        case Kind::Alike:
            for (int i = 0; i < kinds; ++i) {
                deal.emplace_back(static_cast<size_t>(capacity));
                std::iota(deal.back().begin(), deal.back().end(), i / capacity * capacity + 1);
            }
            break;
        case Kind::Swapped: deal = Halves(kinds, capacity, random); break;
        case Kind::Plates: deal = Plate(plan.word, kinds, capacity, random); break;
        case Kind::Shuffled: {
            std::vector<int> layers;
            for (int kind = 1; kind <= kinds; ++kind)
                layers.insert(layers.end(), static_cast<size_t>(capacity * (kind <= plan.doubles ? 2 : 1)), kind);
            std::shuffle(layers.begin(), layers.end(), random);
            std::vector<int> heights = plan.heights;
            if (heights.empty()) heights.assign(layers.size() / static_cast<size_t>(capacity), capacity);
            auto at = layers.begin();
            for (int height : heights) deal.emplace_back(at, at + height), at += height;
            break;
        }
    }
    for (int i = 0; i < plan.corked; ++i)
        deal.insert(deal.begin() + Below(random, static_cast<int>(deal.size()) + 1),
                    std::vector<int>(static_cast<size_t>(capacity), kinds + 1 + i));
    deal.resize(deal.size() + static_cast<size_t>(plan.empty));
    return deal;
}

Deal BestDeal(const Plan& plan, Random& random, Judged& judged) {
    Deal best;
    double least = 1e9;
    const auto miss = [&](double casual, double blind) {
        return Outside(casual, plan.least, plan.most) + (plan.covered ? Outside(blind, 0, plan.most + 0.05) : 0);
    };
    for (int solvable = 0, dealt = 0; solvable < 150 && dealt < 20000 && least > 0.01; ++dealt) {
        Deal deal = MakeDeal(plan, random);
        if (static_cast<int>(deal.size()) <= plan.empty + plan.corked) break;
        int pure = 0, dull = 0;
        for (const auto& tube : deal) {
            const std::set<int> kinds(tube.begin(), tube.end());
            pure += tube.size() > 1 && kinds.size() == 1;
            for (size_t i = 2; i < tube.size() && kinds.size() > 1; ++i)
                dull += tube[i] == tube[i - 1] && tube[i] == tube[i - 2];
        }
        if (pure > plan.corked || (plan.kind == Kind::Shuffled && dull > 1)) continue;
        const Board board = ToBoard(deal, plan.capacity);
        Solver solver(board);
        const int rest = solver.Rest(board);  // a shortest way is rarely more than two pours longer
        if (rest > plan.mostPours || rest + 3 < plan.fewestPours) continue;
        if (!solver.CanBeSorted(board)) continue;
        ++solvable;
        if (miss(Lost(board, Player::Casual, 30, random), plan.covered ? Lost(board, Player::Blind, 30, random) : 0) >
            least + 0.1)
            continue;
        const Judged now = Judge(board, random, 120);
        if (now.way.empty()) continue;
        const double off = miss(now.casual, now.blind) + 3 * std::max(0.0, now.careful - plan.careful) +
                           0.05 * Outside(now.Pours(), plan.fewestPours, plan.mostPours) +
                           0.2 * std::max(0.0, now.impossible - 0.6);
        if (off < least) least = off, best = std::move(deal), judged = now;
    }
    return best;
}

}  // namespace SortLevels
