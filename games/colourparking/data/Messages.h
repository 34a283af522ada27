#pragma once
#include "common/game/LevelMsg.h"

namespace Proj_Pelk {

/// What the parts of the game tell each other through `MsgDispatcher`; [arguments].
struct Msg : CommonGameModule::LevelMsg {
    static constexpr const char* LevelPassed = "LevelPassed";  // won or skipped: the next one is the player's

    // on the board
    static constexpr const char* CheckCarPortHasCar = "CheckCarPortHasCar";  // each port looks whether its way is free
    static constexpr const char* UpdateConveyor = "UpdateConveyor";          // [whether the belts stand still]
    static constexpr const char* MoveCarToVipParking = "MoveCarToVipParking";  // [PlayerControl*]
    static constexpr const char* UpdateSortPersonColor = "UpdateSortPersonColor";
    static constexpr const char* UpdatePersonCount = "UpdatePersonCount";  // of those who still wait

    // screens
    static constexpr const char* ShowMaskView = "ShowMaskView";  // no tap on the board counts
    static constexpr const char* HideMaskView = "HideMaskView";
    static constexpr const char* UpdateRefreshCarColor =
        "UpdateRefreshCarColor";  // the colour-swap prop may have become useful, or useless
    static constexpr const char* UpdatePropBtn = "UpdatePropBtn";
    static constexpr const char* SetInitState = "SetInitState";  // [false: the level has begun]
    static constexpr const char* UpdateGuide = "UpdateGuide";    // a car was tapped
    static constexpr const char* ItemGet_Coin = "ItemGet_Coin";  // [change as int64]
    static constexpr const char* ItemGet_ConsumableItem =
        "ItemGet_ConsumableItem ";  // [const GameItemConfig*]; the blank belongs to it
    static constexpr const char* OnChangeCarSkin = "OnChangeCarSkin";  // [skin id]
    static constexpr const char* DateChange = "DateChange";
    static constexpr const char* OpenLuckyBag = "OpenLuckyBag";
    static constexpr const char* UpdateSkinMallRP = "UpdateSkinMallRP";
    static constexpr const char* OnSelectUnlockSkinID = "SkinMallUI_OnSelectUnlockSkinID";  // [skin id]
};

}  // namespace Proj_Pelk
