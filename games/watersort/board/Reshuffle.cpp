#include "games/watersort/board/Reshuffle.h"

#include "framework/tools/CLog.h"
#include "games/watersort/board/SortSearch.h"
#include "games/watersort/data/Lists.h"

namespace DrombPuzzle {
namespace {

constexpr int Deals = 20;  // until one leaves a pour

struct Dealt {
    Tubes board;
    std::vector<size_t> mixed;    // tubes that took part
    std::vector<size_t> holders;  // the first two of them that hold the mark colour
};

bool IsFull(const Tubes& board, const std::vector<int>& capacities, size_t tube) {
    return static_cast<int>(board[tube].size()) >= capacities[tube];
}

bool HasPour(const Tubes& board, const std::vector<int>& capacities) {
    for (size_t from = 0; from < board.size(); ++from)
        for (size_t to = 0; to < board.size(); ++to)
            if (from != to && CanPour(board[from], board[to], capacities[to])) return true;
    return false;
}

/// Brings one layer of the colour to the top, and no second one below it where that can be helped.
void BringToTop(Tube& tube, int colour) {
    if (tube.size() < 2) return;
    const auto top = tube.end() - 1;
    std::iter_swap(std::find(tube.begin(), top, colour), top);
    if (*(top - 1) != colour) return;
    const auto other = std::find_if(tube.begin(), top, [&](int each) { return each != colour; });
    if (other != top) std::iter_swap(top - 1, other);
}

/// Makes a pour by putting the mark colour on top of two tubes; one of them, or a third that has room, can take it.
void FixDeadlock(Dealt& dealt, const std::vector<int>& capacities, int mark) {
    for (size_t holder : dealt.holders) BringToTop(dealt.board[holder], mark);
    if (dealt.holders.size() < 2) return;
    const auto full = [&](size_t tube) { return IsFull(dealt.board, capacities, tube); };
    if (!full(dealt.holders[0]) || !full(dealt.holders[1])) return;

    auto spare = std::find_if_not(dealt.mixed.begin(), dealt.mixed.end(), full);
    size_t third = spare != dealt.mixed.end() ? *spare : dealt.board.size();
    for (size_t tube = dealt.board.size(); third == dealt.board.size() && tube-- > 0;)
        if (!full(tube)) third = tube;
    if (third == dealt.board.size()) return;  // nothing can ever be poured on such a board
    std::swap(dealt.board[third].back(), dealt.board[dealt.holders[1]].back());
}

/// Lays equal layers beside each other, two by two in full tubes, in so many places.
void JoinPairs(std::vector<int>& colours, size_t capacity, size_t pairs) {
    for (size_t at = 0; at + 1 < colours.size() && pairs > 0; ++at) {
        const size_t layer = at % capacity;
        if (layer % 2 == 1 || layer + 1 == capacity) continue;
        const auto lower = colours.begin() + static_cast<long>(at);
        const auto equal = std::find(lower + 1, colours.end(), *lower);
        if (equal != colours.end()) std::iter_swap(lower + 1, equal);
        --pairs;
    }
}

}  // namespace

void BreakLongRuns(std::vector<int>& colours) {
    int run = 0;
    for (size_t at = 0; at + 1 < colours.size(); ++at) {
        run = colours[at] == colours[at + 1] ? run + 1 : 0;
        if (run < 3) continue;
        for (size_t next = 1; next < colours.size(); ++next)
            if (colours[next - 1] != colours[at] && colours[next] != colours[at])
                std::swap(colours[next - 1], colours[at]);
        run = 0;
    }
}

Tubes Reshuffle(const Tubes& board, const std::vector<int>& capacities,
                const std::function<void(std::vector<int>&)>& shuffle) {
    std::vector<int> collected;
    std::vector<size_t> mixed;
    bool hasEmpty = false;
    int mark = 0;  // a colour that occurs twice, so that it can meet itself
    for (size_t tube = 0; tube < board.size(); ++tube) {
        if (IsPure(board[tube]) && board[tube].size() > 1) continue;
        mixed.push_back(tube);
        hasEmpty |= board[tube].empty();
        int repeated = 0;
        for (int colour : board[tube]) {
            if (Contains(collected, colour)) repeated = colour;
            collected.push_back(colour);
        }
        if (mark == 0) mark = repeated;
    }
    CLog::Log(Format("是否存在空管子：{0}", hasEmpty));

    Dealt dealt;
    for (int deal = 0; deal < Deals; ++deal) {
        std::vector<int> colours = collected;
        shuffle(colours);
        BreakLongRuns(colours);
        dealt = {board, mixed, {}};
        auto next = colours.begin();
        for (size_t tube : mixed) {
            Tube& layers = dealt.board[tube];
            for (int& layer : layers) layer = *next++;
            if (mark != 0 && dealt.holders.size() < 2 && Contains(layers, mark)) dealt.holders.push_back(tube);
        }
        if (hasEmpty || HasPour(dealt.board, capacities)) break;
        CLog::Log("开始死局处理");
        FixDeadlock(dealt, capacities, mark);
        if (HasPour(dealt.board, capacities)) break;
    }
    return dealt.board;
}

Tubes ReshuffleToSolvable(const Tubes& board, const std::vector<int>& capacities,
                          const std::function<void(std::vector<int>&)>& shuffle) {
    constexpr size_t Tries = 60, AtRandom = 10;
    constexpr int Patience = 3000;
    const int capacity = std::max(1, capacities.empty() ? 0 : *std::max_element(capacities.begin(), capacities.end()));
    Tubes dealt;
    for (size_t deal = 0; deal < Tries; ++deal) {
        // Many colours with one empty tube can hardly ever be sorted as chance deals them: the deals become easier.
        const size_t pairs = deal < AtRandom ? 0 : deal - AtRandom + 1;
        dealt = Reshuffle(board, capacities, [&](std::vector<int>& colours) {
            shuffle(colours);
            JoinPairs(colours, static_cast<size_t>(capacity), pairs);
        });
        SortSearch search(dealt, capacity);
        if (search.Run(Patience) && search.Found()) break;
    }
    return dealt;
}

}  // namespace DrombPuzzle
