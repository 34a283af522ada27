#pragma once
#include <string>
#include <unordered_map>

#include "games/watersort/board/SortShortcuts.h"

namespace DrombPuzzle {

/// Looks for a way to sort a board (colour ids below 100), a slice at a time.
///
/// Pours have a fixed order, the most promising first, and the way takes on each board the first one after which the
/// board can still be sorted. That is the way that trying everything in this order would find, too; but whether a board
/// can be sorted is a question of its own here, and takes every shortcut.
class SortSearch {
public:
    /// `bottomPour`: one pour from the bottom of a tube may be used on the way.
    SortSearch(Tubes tubes, int capacity, bool bottomPour = false);

    /// Goes on for about that many evaluated pours; answers whether the search has ended.
    bool Run(int evaluations);

    bool Found() const { return found; }
    /// Number of pours on the way that was found.
    int Depth() const { return static_cast<int>(path.size()); }
    /// The way that was found; for a board without one, the last first pour that was tried. Empty: no pour is possible,
    /// or the board is sorted already.
    const std::vector<IStep>& Path() const { return path; }
    int Evaluated() const { return evaluated; }

private:
    struct Board {
        Tubes tubes;
        bool bottomPour;  // still to be had
    };
    struct Move {
        int source, target, layers;
        bool fromBottom;
    };
    using Pair = std::pair<int, int>;  // source and target
    /// A board with the pours that are still to be tried on it.
    struct Node {
        Board board;
        std::vector<int> sources, targets;  // in the order of trying
        SortShortcuts::Colours worthPouring = SortShortcuts::Colours().set();
        std::vector<Pair> hopeless = {};  // known to lead nowhere from here
        std::string name = {};
        size_t next = 0;

        Pair PairAt(size_t place) const { return {sources[place / targets.size()], targets[place % targets.size()]}; }
    };

    Node Open(Board board) const;
    Move NextMove(Node& node);
    static Board After(Board board, const Move& move);
    Move FindMove(const Board& board, int source, int target);
    void Walk();
    void Ask(Board board);
    void GoOnAsking();

    const int capacity;
    const SortShortcuts shortcuts;
    int evaluated = 0;
    bool ended = false, found = false;

    Node here;    // the board that the way has come to
    Board ahead;  // the board after the pour that is being tried there
    size_t depth = 0;
    std::vector<IStep> path;

    std::vector<Node> asking;  // boards under search for the answer whether the one ahead can be sorted
    bool sortable = false;     // the answer, once none is left
    std::unordered_map<std::string, bool> answers;
};

/// A short way for level design: keeps the `width` most promising boards of each depth. Empty where it finds none.
std::vector<IStep> FindShortWay(const Tubes& tubes, int capacity, int width);

/// How many layers a pour moves: the whole equal run on top; between two tubes of one colour as many as fit. 0 where
/// the solver sees no use in it.
int UsefulPour(const Tubes& tubes, int source, int target, int capacity);

}  // namespace DrombPuzzle
