#pragma once
#include "framework/tools/BigInteger.h"
#include "games/watersort/ranking/RankItemData.h"

namespace DrombPuzzle {

/// People of the game's tables: name and portrait, nobody twice while there are others, and none of `taken`.
std::vector<RankItemData> RandAIInfo(int count, const std::vector<std::string>& taken = {});

/// Makes up the players around somebody, from the bottom row up. Scores lie as far apart as a table says, in points.
class DymicRankInfo {
public:
    DymicRankInfo(int leastGap, int mostGap, int maxPassed)
        : leastGap(leastGap), mostGap(std::max(leastGap, mostGap)), maxPassed(maxPassed) {}
    explicit DymicRankInfo(const std::vector<int>& gaps, int maxPassed = 100)
        : DymicRankInfo(gaps.size() < 2 ? 1 : gaps[0], gaps.size() < 2 ? 9 : gaps[1], maxPassed) {}

    /// The player where he stands, `above - 1` rows over him as far as there are such places, the others below.
    std::vector<RankItemData> InitRandomRankInfo(int total, const RankItemData& player, const BigInteger& score,
                                                 int above, const std::vector<std::string>& taken = {}) const;
    /// Whom a rise passes: those around the old place, of the overtaken ones at most `maxPassed`, those around the new
    /// place. Without the player.
    std::vector<RankItemData> InitRandomRankInfo(int shown, int oldRank, const BigInteger& oldScore, int newRank,
                                                 const BigInteger& newScore,
                                                 const std::vector<std::string>& taken = {}) const;

private:
    class Rows;
    const int leastGap, mostGap, maxPassed;
};

}  // namespace DrombPuzzle
