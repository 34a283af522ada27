#pragma once
#include <string>

namespace DrombPuzzle {

/// A row of a ranking.
struct RankItemData {
    int rankIndex = 0;     // 1 is the top
    std::string countryN;  // the portrait, a picture of the atlas "CountryFlag"
    std::string name;
    std::string score;  // as it is shown
    bool isPlayer = false;
    std::string headFrameImgName{};  // of computer players; none draws one
};

}  // namespace DrombPuzzle
