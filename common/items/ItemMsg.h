#pragma once

namespace CommonGameModule {

/// What the items tell on the framework's bus; [arguments].
struct ItemMsg {
    static constexpr const char* RefreshUserItem = "ItemUI_RefreshUserItem";  // [item id], after each change
    static constexpr const char* ItemChange = "Item_ItemChange";              // [item id, change as int64]
    static constexpr const char* Use = "Item_Use";                            // [item id, count as int64]
    // how many the player has is a statistic, too: [statistic id, its function], [statistic id, value, item id]
    static constexpr const char* RegisterStatistic = "CommonGameModule_StatisticsEventResiger";
    static constexpr const char* SetStatistic = "CommonGameModule_StatisticsEventSet";
    static constexpr const char* RefreshStore = "ItemUI_RefreshStore";    // [record id]
    static constexpr const char* ProductReward = "ItemUI_ProductReward";  // [record id, units, store id]
    static constexpr const char* ProductReset = "ItemUI_ProductReset";    // [record id]
};

}  // namespace CommonGameModule
