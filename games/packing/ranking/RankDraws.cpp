#include "games/packing/ranking/RankDraws.h"

#include "engine/base/Random.h"
#include "games/packing/data/ConfigMgr.h"

namespace Proj_Sarn {

namespace {

const std::string& NameIn(const AINameConfig& row, AINameLangeType language) {
    static const std::string none;
    switch (language) {
        case AINameLangeType::ZH_CN: return row.zh_ch;
        case AINameLangeType::ZH_TW: return row.zh_tw;
        case AINameLangeType::EN: return row.en;
        case AINameLangeType::JA: return row.ja;
        case AINameLangeType::KO: return row.ko;
        case AINameLangeType::RU: return row.ru;
        case AINameLangeType::SP: return row.sp;
        case AINameLangeType::FR: return row.fr;
        case AINameLangeType::PO: return row.po;
        case AINameLangeType::GE: return row.ge;
        case AINameLangeType::VI: return none;
        case AINameLangeType::IN: return row.In;
        case AINameLangeType::IT: return row.It;
        case AINameLangeType::MA: return row.Ma;
    }
    return none;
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
    std::vector<const AINameConfig*> names;
    for (const auto& [id, row] : tables.dicAIName) names.push_back(&row);
    std::vector<ComputerPlayer> players;
    if (names.empty()) return players;
    for (const auto& [id, sent] : CountriesOf(count))
        if (const CountryConfigConfig* country = tables.dicCountryConfig.Find(id)) {
            RandomHelper::Shuffle(names);
            for (size_t i = 0; i < static_cast<size_t>(sent); ++i)
                players.push_back({country->countryFlagName,
                                   NameIn(*names[i % names.size()], static_cast<AINameLangeType>(country->LangKey))});
        }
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
