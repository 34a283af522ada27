#include "games/packing/ranking/RankLists.h"

#include "engine/base/Random.h"
#include "framework/tools/BigNumExtension.h"
#include "games/packing/data/ConfigMgr.h"
#include "games/packing/ranking/RankControl.h"

namespace Proj_Sarn {

void RankTemplate::AddPlayer(int rank, const BigInteger& score) {
    rows.push_back({rank, RankControl::I().GetPlayerImgName(), "YOU", BigNumExtension::BigToString(score), true});
}

void RankTemplate::AddComputer(int rank, const BigInteger& score) {
    constexpr int atOnce = 24;  // enough for most lists, so that nobody comes twice
    if (curRandAiInfo.empty()) curRandAiInfo = RandAIInfo(atOnce);
    ComputerPlayer who;
    if (!curRandAiInfo.empty()) {
        who = std::move(curRandAiInfo.back());
        curRandAiInfo.pop_back();
    }
    rows.push_back({rank, who.countryFlag, who.name, BigNumExtension::BigToString(std::max(score, BigInteger()))});
}

// --- standing still ---

StaticRank::StaticRank(int playerRank, BigInteger playerScore, int above, int below)
    : RankTemplate(RankType::Static, playerRank, std::move(playerScore)) {
    const int better = std::min(curPlayerRank - 1, above);
    MakeAiEntries(better, true);
    AddPlayer(curPlayerRank, curPlayScore);
    MakeAiEntries(below + above - better, false);
}

/// Small gaps between scores are likelier than large ones.
void StaticRank::MakeAiEntries(int count, bool upward) {
    const std::vector<int>& range = ConfigMgr::Instance().newRankSettingConfig.HM_RankGapRag;
    std::vector<RandomData> gapList;
    for (int gap = range.size() == 2 ? range[0] : 1; gap <= (range.size() == 2 ? range[1] : 9); ++gap)
        gapList.emplace_back(gap * 100, 10 - gap);
    std::vector<int> gaps;
    while (static_cast<int>(gaps.size()) < count && !gapList.empty()) {  // a range that is too short comes again
        const int missing = count - static_cast<int>(gaps.size());
        for (const RandomData& gap :
             RandomHelper::GetRandomWeight(gapList, std::min(missing, static_cast<int>(gapList.size()))))
            gaps.push_back(gap.Value);
    }
    std::sort(gaps.begin(), gaps.end());
    if (upward) std::reverse(gaps.begin(), gaps.end());
    int rank = upward ? curPlayerRank - count : curPlayerRank + 1;
    for (int gap : gaps) AddComputer(rank++, upward ? curPlayScore + gap : curPlayScore - gap);
}

// --- rising ---

DymicRank::DymicRank(int playerRank, BigInteger playerScore, const Rise& rise, int least, int below, int above)
    : RankTemplate(RankType::Dynamic, playerRank, std::move(playerScore)) {
    const int between = rise.lastRank - curPlayerRank - 1,
              shown = std::min(ConfigMgr::Instance().newRankSettingConfig.rankAnimUpMaxNum, between);
    below = std::max(below, least - above - between);
    lastAiScore = samePlayerRankAiScore = rise.lastScore;
    MakeAiEntries(below, false, rise.lastRank, rise.lastScore, unbound);
    playerRow = static_cast<int>(rows.size());
    AddPlayer(rise.lastRank, rise.lastScore);
    MakeAiEntries(shown, true, rise.lastRank, rise.lastScore, rise.gained);
    if (between > shown) {  // the others are passed unseen
        const BigInteger left = (curPlayScore - lastAiScore) / 100;
        const int near = std::min(above, between - shown);
        MakeAiEntries(near, true, curPlayerRank + near + 1, lastAiScore,
                      static_cast<int>(BigInteger::Ratio(left, 1)) - 1);
    }
    displacedRow = static_cast<int>(rows.size());
    AddComputer(curPlayerRank, samePlayerRankAiScore);
    MakeAiEntries(above, true, curPlayerRank, curPlayScore, unbound);
}

/// Scores part further and further from that of the rank beside them, but by less than the bound, in points.
void DymicRank::MakeAiEntries(int count, bool upward, int rank, const BigInteger& score, int bound) {
    const int step = bound == unbound ? 5 : std::min(5, bound - 1);
    const auto draw = [step](int least) { return step >= 1 ? Random::I().Range(least, least + step - 1) : 0; };
    std::vector<int> gaps;
    for (int i = 0, gap = draw(1); i < count; ++i) {
        gaps.push_back(gap);
        gap += draw(gap);
        if (bound != unbound && gap >= bound) gap = draw(1);
    }
    std::sort(gaps.begin(), gaps.end());
    if (!upward) std::reverse(gaps.begin(), gaps.end());
    for (int i = 0; i < count; ++i) {
        const BigInteger gap = gaps[static_cast<size_t>(i)] * 100;
        lastAiScore = std::max(upward ? score + gap : score - gap, BigInteger());
        AddComputer(upward ? rank - 1 - i : rank + count - i, lastAiScore);
    }
    if (upward && bound != unbound && count > 0)
        samePlayerRankAiScore = std::min(lastAiScore + draw(1) * 100, std::max(curPlayScore - 100, BigInteger()));
}

}  // namespace Proj_Sarn
