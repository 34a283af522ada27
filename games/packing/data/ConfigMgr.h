#pragma once
#include "common/game/GameTables.h"
#include "games/packing/data/ConfigRows.h"

namespace Proj_Sarn {

/// A value that is drawn by its weight.
class RandomData : public RandomObject {
public:
    RandomData(int value, int weight) : RandomObject(weight), Value(value) {}
    int Value;
};

/// All tables of the game, in the order of their rows.
class ConfigMgr : public CommonGameModule::GameTables<ConfigMgr> {
public:
    ConfigMgr();
    ~ConfigMgr() override;

    OrderedMap<int, AINameConfig> dicAIName;
    OrderedMap<int, LevelConfig> dicLevel;
    OrderedMap<int, FridgeConfig> dicFridge;
    OrderedMap<float, FridgeGridConfig> dicFridgeGrid;
    OrderedMap<int, ShopConfig> dicShop;
    OrderedMap<int, ShopItemConfig> dicShopItem;
    OrderedMap<int, LevelCConfig> dicLevelC;
    OrderedMap<int, FridgeCConfig> dicFridgeC;
    OrderedMap<float, FridgeGridCConfig> dicFridgeGridC;
    OrderedMap<int, CountryConfigConfig> dicCountryConfig;
    OrderedMap<int, RankSubConfig> dicRankSub;
    OrderedMap<int, UIMonitorConfigConfig> dicUIMonitorConfig;
    OrderedMap<int, LargeNumConfig> dicLargeNum;
    OrderedMap<int, ChannelConfig> dicChannel;
    OrderedMap<int, ChannelProcedureConfig> dicChannelProcedure;
    SettingConfig settingConfig;
    NewRankSettingConfig newRankSettingConfig;
    std::vector<RandomData> countryRandomList;  // countries of computer players, by weight

    void InitChanelData() {}
    /// The band of that number, else the first one.
    const IRSub* GetCurRankSubConfig(int index) const;
    int GetCurRankSubCount() const { return static_cast<int>(dicRankSub.Count()); }
    /// Where a new player begins: at the end of the last band.
    int PlayerInitRank() const;
    /// The power of ten of a unit: 3 for "K". For one that isn't there the last one's; -1 without any.
    int GetMagByMagName(std::string_view unit) const;

protected:
    void ReadAll() override;
};

}  // namespace Proj_Sarn
