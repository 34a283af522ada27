#include "games/packing/ranking/RankDraws.h"

#include "common/players/InventedPlayers.h"
#include "engine/base/Random.h"
#include "games/packing/data/ConfigMgr.h"

namespace Proj_Sarn {

namespace {

using CommonGameModule::AINameLangeType;

/// The table names nobody in the languages that it has no column for.
std::string NameIn(const AINameConfig& row, int language) {
    const bool known = language >= 0 && language <= static_cast<int>(AINameLangeType::MA);
    const auto named = static_cast<AINameLangeType>(language);
    return known && named != AINameLangeType::VI ? CommonGameModule::NameIn(row, named) : "";
}

/// These two never play; who draws them gets the next country.
constexpr bool StaysAway(int country) { return country == 1 || country == 10; }

/// How many players each country sends.
OrderedMap<int, int> CountriesOf(int count) {
    const ConfigMgr& tables = ConfigMgr::Instance();
    const auto& drawn = tables.countryRandomList;
    OrderedMap<int, int> players;
    if (drawn.empty()) return players;
    const int countries = static_cast<int>(drawn.size()), names = static_cast<int>(tables.dicAIName.Count());
    if (count >= countries) {
        for (const auto& [id, row] : tables.dicCountryConfig)
            if (!StaysAway(id)) players[id] = count / countries;
        count %= countries;
    }
    for (int i = 0; i < count; ++i) {
        const int country = RandomHelper::GetRandomWeight(drawn)->Value;
        ++players[country + (StaysAway(country) ? 1 : 0)];
    }
    // What is more than there are names goes to countries that have some left, and in the end to all.
    int over = 0;
    for (auto& [id, sent] : players) {
        const int wanted = sent + over;
        sent = std::min(wanted, names);
        over = wanted - sent;
    }
    const int each = over / std::max(static_cast<int>(players.Count()), 1) + 1;
    for (auto& [id, sent] : players) {
        const int more = std::min(each, over);
        sent += more;
        over -= more;
    }
    return players;
}

template <class Steps>
const std::vector<int>* StepsAt(int rank, Steps steps) {
    const ConfigMgr& tables = ConfigMgr::Instance();
    const IRSub* band = nullptr;
    for (int i = 0; i <= tables.GetCurRankSubCount(); ++i) {
        band = tables.GetCurRankSubConfig(i);
        if (!band || band->Interface_areaValue() >= rank) break;
    }
    return band ? &(band->*steps)() : nullptr;
}

}  // namespace

std::vector<ComputerPlayer> RandAIInfo(int count) {
    const ConfigMgr& tables = ConfigMgr::Instance();
    std::vector<ComputerPlayer> players;
    for (const auto& [id, sent] : CountriesOf(count))
        if (const CountryConfigConfig* country = tables.dicCountryConfig.Find(id))
            for (const AINameConfig* person : CommonGameModule::DrawPeople(tables.dicAIName, sent))
                players.push_back({country->countryFlagName, NameIn(*person, country->LangKey)});
    RandomHelper::Shuffle(players);
    return players;
}

int GetRandomRankUpNum(int rank) {
    const auto* steps = StepsAt(rank, &IRSub::Interface_randValue);
    return steps && steps->size() == 2 ? Random::I().Range((*steps)[0], (*steps)[1]) : 0;
}

int GetRandomRankDownNum(int rank) {
    const auto* steps = StepsAt(rank, &IRSub::Interface_randDownValue);
    return steps && steps->size() == 2 && (*steps)[0] < (*steps)[1] ? Random::I().Range((*steps)[0], (*steps)[1]) : 0;
}

}  // namespace Proj_Sarn
