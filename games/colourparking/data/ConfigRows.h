#pragma once
#include "framework/data/BaseConfig.h"
#include "games/colourparking/data/GameTypes.h"

namespace Proj_Pelk {

using GameFramework::BaseConfig;

/// A small thing to collect, one after each level that is won.
struct CollectionConfig : BaseConfig {
    int id = 0;
    std::string icon, Altas;
    std::string collectionLang;  // key of its name
    FIELDS(id, icon, Altas, collectionLang)
};

struct SkinMallConfig : BaseConfig {
    int skin_id = 0;
    int itemID = 0;  // adding so many of it as the skin's id unlocks the skin
    std::string skin_icon, skin_iconAtlas;
    int skin_tp = 0;         // a SkinTP
    int skin_unlock_tp = 0;  // a SkinUnlockTP
    std::string skinResName;
    int skin_unlock_condition = 0;  // price, or level
    FIELDS(skin_id, itemID, skin_icon, skin_iconAtlas, skin_tp, skin_unlock_tp, skinResName, skin_unlock_condition)
    bool Is(SkinTP kind) const { return skin_tp == static_cast<int>(kind); }
    bool Is(SkinUnlockTP way) const { return skin_unlock_tp == static_cast<int>(way); }
};
using ISkin = SkinMallConfig;

struct SettingConfig : BaseConfig {
    int reliveCD = 0;
    int EvaluateLevel = 0;  // the rating is asked for after it
    int CarSpeed = 10, CarRotationSpeed = 720;
    int waitCarPersonCount = 24;  // people in the line
    int personMoveSpeed = 5, personMoveToCarSpeed = 10;
    int AutoGuideLessLevel = 0;  // up to it the finger goes on by itself
    std::vector<int> GoldMultiply;
    int PopInsertLevel = 0, PopBannerLevel = 0;  // ads come only behind these levels
    double TipUIAnimaInTime = 0.2, TipUIAnimaStayTime = 1;
    int Looplevel = 0;  // behind the last level play goes on here
    int ConveyorBeltMoveSpeed = 3;
    double ConveyorBeltGenerateSpeed = 3;  // seconds between two cars on a belt
    std::vector<int> UnlockNewsOnLevel;    // by UnlockNewType
    int CollectionUnlocklevel = 0;
    int LuckyBagCoinNum = 0, LuckyBagOnlineTime = 0;
    FIELDS(reliveCD, EvaluateLevel, CarSpeed, CarRotationSpeed, waitCarPersonCount, personMoveSpeed,
           personMoveToCarSpeed, AutoGuideLessLevel, GoldMultiply, PopInsertLevel, PopBannerLevel, TipUIAnimaInTime,
           TipUIAnimaStayTime, Looplevel, ConveyorBeltMoveSpeed, ConveyorBeltGenerateSpeed, UnlockNewsOnLevel,
           CollectionUnlocklevel, LuckyBagCoinNum, LuckyBagOnlineTime)
    /// The level at which it comes; never where the table has none.
    int LevelOf(UnlockNewType news) const {
        const auto place = static_cast<size_t>(news);
        return place < UnlockNewsOnLevel.size() ? UnlockNewsOnLevel[place] : std::numeric_limits<int>::max();
    }
};

}  // namespace Proj_Pelk
