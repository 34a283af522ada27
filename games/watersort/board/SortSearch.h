#pragma once
#include <array>
#include <string>
#include <unordered_set>

#include "games/watersort/board/BoardRules.h"

namespace DrombPuzzle {

/// Looks for a way to sort a board (colour ids below 100): depth first, in a fixed order of promising pours, a slice at
/// a time.
///
/// Every pour joins runs, opens an empty tube or completes one, so no path is endless; arrangements that have failed
/// are remembered without the order of their tubes, so the whole search ends soon, too.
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
    const Tubes& Board() const { return tubes; }

private:
    struct Move {
        int source, target, layers;
        bool fromBottom;
    };
    struct Node {
        std::vector<int> sources, targets;  // in the order of trying
        size_t next = 0;
        // Pours, as source * tubes + target, that lead nowhere from here: those that failed, and those that failed
        // before a pour between other tubes, since the order of two such pours makes no difference.
        std::vector<size_t> hopeless;
        Move move{};
        std::string key;
    };

    bool IsOneColour(int tube) const;
    bool IsComplete(int tube) const;
    bool IsSolved() const;
    Move FindMove(int source, int target);
    void Do(const Move& move);
    void Undo(const Move& move);
    bool Enter();
    void GiveUp(const Move& move);
    void Order(Node& node) const;
    std::string Key() const;

    Tubes tubes;
    int capacity;
    bool bottomAllowed;
    int evaluated = 0;
    bool started = false, ended = false, found = false;
    std::vector<Node> nodes;
    std::vector<IStep> path;
    std::unordered_set<std::string> failed;
};

/// A short way for level design: keeps the `width` most promising boards of each depth. Empty where it finds none.
std::vector<IStep> FindShortWay(const Tubes& tubes, int capacity, int width);

/// How many layers a pour moves: the whole equal run on top; between two tubes of one colour as many as fit. 0 where
/// the solver sees no use in it.
int UsefulPour(const Tubes& tubes, int source, int target, int capacity);

}  // namespace DrombPuzzle
