#pragma once
#include "framework/data/BaseConfig.h"

namespace Proj_Tavik {

using GameFramework::BaseConfig;

/// A look of cars, trails, scenery or people.
struct SkinMallConfig : BaseConfig {
    /// How it is got; the last four are presents of other parts of the game.
    enum Unlock : int { Free = -1, Gold, Level, Challenges, LevelsAndVideo, Activity, Chest, Task, Season };
    int skin_id = 0;
    std::string skin_icon, skin_iconAtlas;
    int skin_tp = 0;         // a SkinTP
    int skin_unlock_tp = 0;  // an Unlock
    int showResId = 0, skin_unlock_condition = 0;
    std::string skin_attribute;  // the trail's effect, the scenery's or the person's template
    int skin_showResId = 0, wallMaterialID = 0, meshID = 0;
    std::string roadMaterialID, roadTextureID, zhaMenMaterialID;
    int materialID = 0;
    FIELDS(skin_id, skin_icon, skin_iconAtlas, skin_tp, skin_unlock_tp, showResId, skin_unlock_condition,
           skin_attribute, skin_showResId, wallMaterialID, meshID, roadMaterialID, roadTextureID, zhaMenMaterialID,
           materialID)
};
using ISkin = SkinMallConfig;

/// The price of the n-th car that is bought with gold.
struct SkinMallUnlockGoldConfig : BaseConfig {
    int id = 0, unlock_gold = 0;
    FIELDS(id, unlock_gold)
};

}  // namespace Proj_Tavik
