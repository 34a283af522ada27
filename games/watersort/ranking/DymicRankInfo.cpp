#include "games/watersort/ranking/DymicRankInfo.h"

#include "common/players/InventedPlayers.h"
#include "framework/tools/BigNumExtension.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/ranking/Portraits.h"

namespace DrombPuzzle {

using CommonGameModule::AINameLangeType;

namespace {

/// Each language as often as all others, and the rest by weight.
std::vector<AINameLangeType> DrawLanguages(int count) {
    const std::vector<RandomData>& weights = ConfigMgr::Instance().nameRandomList;
    std::vector<AINameLangeType> drawn;
    if (weights.empty()) return std::vector(static_cast<size_t>(count), AINameLangeType::EN);
    for (size_t round = 0; round < static_cast<size_t>(count) / weights.size(); ++round)
        for (const RandomData& each : weights) drawn.push_back(static_cast<AINameLangeType>(each.Value));
    while (static_cast<int>(drawn.size()) < count)
        drawn.push_back(static_cast<AINameLangeType>(RandomHelper::GetRandomWeight(weights)->Value));
    RandomHelper::Shuffle(drawn);
    return drawn;
}

}  // namespace

std::vector<RankItemData> RandAIInfo(int count, const std::vector<std::string>& taken) {
    const ConfigMgr& tables = ConfigMgr::Instance();
    std::vector<RankItemData> drawn;
    if (count < 1) return drawn;
    const std::vector<AINameLangeType> languages = DrawLanguages(count);
    const auto isFree = [&](const AINameConfig& person) {
        return std::none_of(taken.begin(), taken.end(), [&](const std::string& name) {
            return std::any_of(languages.begin(), languages.end(), [&](AINameLangeType language) {
                return CommonGameModule::NameIn(person, language) == name;
            });
        });
    };
    for (const AINameConfig* person : CommonGameModule::DrawPeople(tables.dicAIName_M, count, isFree)) {
        const std::string& name = CommonGameModule::NameIn(*person, languages[drawn.size()]);
        drawn.push_back({0, GetAIRandomHeadName(), name.empty() ? person->en : name, ""});
    }
    return drawn;
}

/// Rows as they are made up, one after the other.
class DymicRankInfo::Rows {
public:
    Rows(const DymicRankInfo& info, std::vector<RankItemData> people) : info(info), people(std::move(people)) {}
    std::vector<RankItemData> rows;
    BigInteger lastScore;

    /// `count` rows that end above `lowest`: the worst one first.
    void AddBelow(int count, int firstRank, BigInteger score, const BigInteger* bound = nullptr) {
        // between two given scores all keep close together
        const int least = bound ? 0 : info.leastGap, most = bound ? info.leastGap : info.mostGap;
        std::vector<BigInteger> scores;
        for (int i = 0; i < count; ++i) {
            score = std::max(score - Points(least, most), bound ? *bound : BigInteger());
            scores.push_back(score);
        }
        for (int i = count - 1; i >= 0; --i) Add(firstRank + i, scores[static_cast<size_t>(i)]);
    }
    /// `count` rows over that rank, the nearest one first.
    void AddAbove(int count, int rank, BigInteger score, const BigInteger* bound = nullptr) {
        for (int i = 1; i <= count; ++i) {
            score += Points(info.leastGap, info.mostGap);
            if (bound) score = std::min(score, *bound);
            Add(rank - i, lastScore = score);
        }
    }

private:
    static BigInteger Points(int least, int most) { return int64_t{RandomHelper::Random(least, most)} * 100; }
    void Add(int rank, const BigInteger& score) {
        RankItemData row;
        if (!people.empty()) {
            row = std::move(people.back());
            people.pop_back();
        }
        row.rankIndex = rank;
        row.score = BigNumExtension::BigToString(score);
        rows.push_back(std::move(row));
    }

    const DymicRankInfo& info;
    std::vector<RankItemData> people;
};

std::vector<RankItemData> DymicRankInfo::InitRandomRankInfo(int total, const RankItemData& player,
                                                            const BigInteger& score, int above,
                                                            const std::vector<std::string>& taken) const {
    const int rank = player.rankIndex;
    Rows list(*this, RandAIInfo(total, taken));
    list.AddBelow(std::max(total - rank, total - above), rank + 1, score);
    list.rows.push_back(player);
    list.AddAbove(std::min(above, rank) - 1, rank, score);
    return std::move(list.rows);
}

std::vector<RankItemData> DymicRankInfo::InitRandomRankInfo(int shown, int oldRank, const BigInteger& oldScore,
                                                            int newRank, const BigInteger& newScore,
                                                            const std::vector<std::string>& taken) const {
    if (shown == 0 || oldRank == 0 || newRank == 0) return {};
    const int half = shown / 2, risen = oldRank - newRank;
    const int below = std::max(shown - oldRank + 1, half + 1), above = std::min(half, newRank - 1);
    const int near = std::clamp(risen - half, 0, half), passed = std::min(risen - near, maxPassed);
    Rows list(*this, RandAIInfo(below + near + passed + above, taken));
    list.lastScore = oldScore;
    list.AddBelow(below, oldRank, oldScore);
    list.AddAbove(near, oldRank, oldScore, &newScore);
    if (passed > 0) {
        const BigInteger bound = list.lastScore;
        list.AddBelow(passed, newRank, newScore, &bound);
    }
    list.AddAbove(above, newRank, newScore);
    return std::move(list.rows);
}

}  // namespace DrombPuzzle
