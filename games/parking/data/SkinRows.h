#pragma once
#include "framework/data/BaseConfig.h"

namespace Proj_Tavik {

using GameFramework::BaseConfig;

/// A look of cars, trails, scenery or people.
struct SkinMallConfig : BaseConfig {
    int skin_id = 0;
    std::string skin_icon, skin_iconAtlas;
    int skin_tp = 0;         // a SkinTP
    int skin_unlock_tp = 0;  // -1 never, 0 gold, 1 level, 2 challenges won, 3 level progress and a video, 4-7 rewards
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
