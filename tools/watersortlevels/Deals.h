#pragma once
#include "tools/watersortlevels/Sort.h"

namespace SortLevels {

/// Layers of each tube, bottom first; kinds from 1 on. They become colours last.
using Deal = std::vector<std::vector<int>>;

enum class Kind {
    Woven,    // each height shows every kind once; `word` says which layers of a tube are alike. Then `swaps` exchanges
    Alike,    // four (five) equal tubes, then four others
    Swapped,  // the second half repeats the first with each two kinds exchanged
    Shuffled,  // any order; `heights` says how full the tubes are
    Plates     // each tube after one of the words in `word`, which are apart by blanks
};

/// What a board shall be like. Shares are those of lost games; ranges are kept where they can be.
struct Plan {
    Kind kind = Kind::Woven;
    std::string word = "AABC";
    int colours = 4, empty = 1, swaps = 0;
    double least = 0, most = 0.1;  // a casual player loses; with `covered` a blind one, too
    double careful = 0.05;
    int fewestPours = 0, mostPours = 99;
    bool covered = false;
    int capacity = 4, corked = 0, doubles = 0;
    std::vector<int> heights = {};
};

struct Judged {
    double casual = 0, blind = 0, careful = 0;
    double impossible = 0;    // share of first pours after which there is no way
    std::vector<Pour> way;    // a shortest one
    int usual = 0, most = 0;  // pours of nine, and of eight, in ten casual winners

    int Pours() const { return static_cast<int>(way.size()); }
};

Board ToBoard(const Deal& deal, int capacity);
Judged Judge(const Board& board, Random& random, int games = 200);

Deal MakeDeal(const Plan& plan, Random& random);
/// The best of many deals; none where the plan can't be met.
Deal BestDeal(const Plan& plan, Random& random, Judged& judged);

}  // namespace SortLevels
