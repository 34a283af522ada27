#pragma once

namespace Proj_Tavik {

/// What the parts of the city tell each other through `MsgDispatcher`; [arguments].
struct CityMsg {
    // areas
    static constexpr const char* RefreshProgress = "Area_RefreshProgress";  // the player may have reached new areas
    static constexpr const char* Build = "Area_Build";                      // [const DecorateConfig*]
    static constexpr const char* Built = "Area_AreUnLockComplete";
    static constexpr const char* Collected = "Area_AddAddupMoney";       // [area, coins]
    static constexpr const char* NextCycle = "Area_ChangeProductState";  // with the area's id behind it
    static constexpr const char* Producing = "Area_Production_PartProducting";
    static constexpr const char* Produced = "Area_Production_PartProductComplete";
    static constexpr const char* RefreshBubble = "Area_RefreshBubble";
    // things to buy
    static constexpr const char* AddDecorate = "Decorate_Add";            // [const DecorateConfig*], paid for
    static constexpr const char* DecorateBought = "Decorate_BuyRefresh";  // [area, thing]
    static constexpr const char* OfferChanged = "Decorate_RefreshItem";
    static constexpr const char* OfferSecond = "Decorate_RefreshLastTime";
    static constexpr const char* TooDear = "Decorate_BuyTipADBtn";  // [true, area]
    // boosts
    static constexpr const char* AddBuff = "AddBuff";                // [BuffType]
    static constexpr const char* BuffStart = "BuffStart";            // [buff]
    static constexpr const char* BuffExecute = "BuffExecute";        // [buff], each second
    static constexpr const char* BuffEnd = "BuffEnd";                // [buff]
    static constexpr const char* StimulateVideo = "StimulateVideo";  // [StimulateType]
    static constexpr const char* GainCoolingEnd = "GainAdditionVideoCoolingEnd";
    static constexpr const char* ReduceCoolingEnd = "CoolingReduceVideoCoolingEnd";
    static constexpr const char* GoldCoolingEnd = "GoldAddVideoCoolingEnd";
    // coins and camera
    static constexpr const char* RefreshMoney = "RefreshMoney";
    static constexpr const char* RefreshCoinShow = "RefreshCoinShow";  // a task has paid
    static constexpr const char* FlyMoney = "FlyMoney";                // a coin has reached the purse
    static constexpr const char* FocusOn = "GodViewCamera_FocusOn";    // [area]
    static constexpr const char* FocusOut = "GodViewCamera_FocusOut";
};

}  // namespace Proj_Tavik
