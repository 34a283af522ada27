#pragma once
#include "framework/tools/BigInteger.h"
#include "games/packing/ranking/RankDraws.h"

namespace Proj_Sarn {

/// A row of the ranking.
struct RankItemData {
    int rankIndex = 0;
    std::string countryN;  // a picture of the atlas "CountryFlag"
    std::string name;
    std::string score;  // as it is shown
    bool isPlayer = false;
};

enum class RankType : int { Static, Dynamic };

/// The computer players around the player, made up so that ranks and scores fit.
class RankTemplate {
public:
    const RankType rankType;
    const int curPlayerRank;
    const BigInteger curPlayScore;
    std::vector<RankItemData> rows;

protected:
    RankTemplate(RankType type, int rank, BigInteger score)
        : rankType(type), curPlayerRank(rank), curPlayScore(std::move(score)) {}
    void AddPlayer(int rank, const BigInteger& score);
    void AddComputer(int rank, const BigInteger& score);

private:
    std::vector<ComputerPlayer> curRandAiInfo;  // drawn, and not in a row yet
};

/// The player has stayed where he is. From the top row down.
class StaticRank : public RankTemplate {
public:
    /// Where there aren't so many places above, more rows come below.
    StaticRank(int playerRank, BigInteger playerScore, int above, int below);

private:
    void MakeAiEntries(int count, bool upward);
};

/// The player has risen. From the bottom row up: some below his old place, he himself there, those that he has
/// overtaken (of many only some), who had the new place before, and some above it.
class DymicRank : public RankTemplate {
public:
    struct Rise {
        int lastRank;
        BigInteger lastScore;
        int gained;  // points
    };
    DymicRank(int playerRank, BigInteger playerScore, const Rise& rise, int least, int below, int above);

    int playerRow = 0;     // where he stands before
    int displacedRow = 0;  // who loses the new place to him

private:
    static constexpr int unbound = -1;
    void MakeAiEntries(int count, bool upward, int rank, const BigInteger& score, int bound);
    BigInteger samePlayerRankAiScore, lastAiScore;
};

}  // namespace Proj_Sarn
