#pragma once
#include "framework/core/ControlBase.h"
#include "framework/tools/BigInteger.h"

namespace DrombPuzzle {

/// The player's place among invented players. Nothing is kept yet.
class RankControl : public GameFramework::ControlBase<RankControl> {
public:
    int CurPlayerRank = 0;        // 1 is the top
    BigInteger CurPlayerScore;    // in hundredths
    std::string PlayerName;
    bool IsHaveChangeName = false;
    bool isUseCountryFlg = false;

    void AddPlayerScore(int points) { CurPlayerScore += BigInteger(int64_t{points > 0 ? points : 0} * 100); }
    std::string GetPlayerImgName() const { return "head_01"; }
    /// "rank;portrait;name;score".
    std::string GetCurPlayerRankInfo(int rank, const BigInteger& score) const;
    /// Lets the player fall for days without a visit; true when a day has passed.
    bool CheckOpenEvDayRankRefreshUI() { return false; }
};

/// Makes up the players around somebody, bottom first, each as "rank;portrait;name;score". Makes none yet.
class DymicRankInfo {
public:
    DymicRankInfo(int /*leastGap*/, int /*mostGap*/, int /*maxPassed*/) {}
    std::vector<std::string> InitRandomRankInfo(int /*rows*/, int /*oldRank*/, const BigInteger& /*oldScore*/,
                                                int /*newRank*/, const BigInteger& /*newScore*/) {
        return {};
    }
    std::vector<std::string> InitRandomRankInfo(int /*rows*/, int /*rank*/, const BigInteger& /*score*/,
                                                const std::string& /*player*/, int /*above*/) { return {}; }
};

}  // namespace DrombPuzzle
