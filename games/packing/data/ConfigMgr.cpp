#include "games/packing/data/ConfigMgr.h"

#include "framework/tools/BigNumExtension.h"

namespace Proj_Sarn {

// Here, as dozens of tables cost the compiler a second in each file that could make or end them.
ConfigMgr::ConfigMgr() = default;
ConfigMgr::~ConfigMgr() = default;

void ConfigMgr::ReadAll() {
    Read(dicAIName, dicLevel, dicFridge, dicFridgeGrid, dicShop, dicShopItem, dicLevelC, dicFridgeC, dicFridgeGridC,
         dicCountryConfig, dicRankSub, dicUIMonitorConfig, dicLargeNum, dicChannel, dicChannelProcedure);
    ReadOne(settingConfig);
    ReadOne(newRankSettingConfig);

    countryRandomList.clear();
    for (const auto& [id, row] : dicCountryConfig)
        if (row.randomWeight != 0) countryRandomList.emplace_back(id, row.randomWeight);
    OrderedMap<int, std::string> units;
    for (const auto& [power, row] : dicLargeNum) units.Put(power, row.magName);
    BigNumExtension::SetBigNumSymbol(units);
}

const IRSub* ConfigMgr::GetCurRankSubConfig(int index) const {
    const RankSubConfig* row = dicRankSub.Find(index);
    return row ? row : dicRankSub.Find(1);
}

int ConfigMgr::PlayerInitRank() const {
    const IRSub* last = GetCurRankSubConfig(GetCurRankSubCount());
    return last ? last->Interface_areaValue() : 1;
}

int ConfigMgr::GetMagByMagName(std::string_view unit) const {
    int power = -1;
    if (unit.empty()) return power;
    for (const auto& [key, row] : dicLargeNum) {
        power = row.mag;
        if (row.magName == unit) break;
    }
    return power;
}

}  // namespace Proj_Sarn
