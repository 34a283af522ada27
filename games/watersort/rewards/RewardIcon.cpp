#include "games/watersort/rewards/RewardIcon.h"

#include "games/watersort/props/MainFunUICtrl.h"
#include "shell/widgets/AtlasExtension.h"

namespace DrombPuzzle {

void ShowRewardIcon(Image* image, int itemType) {
    const auto type = static_cast<ItemType>(itemType);
    if (const MainFunPropControl* prop = MainFunUICtrl::Instance().GetMainFunPropControl(type))
        AtlasExtension::SetSpriteNew(image, prop->iconName, prop->iconAtlasName);
    else if (type == ItemType::Coin)
        AtlasExtension::SetSpriteNew(image, "jb_d", "PublickBK");
    else
        CLog::Error(Format("道具类型不存在：{0}", type));
}

}  // namespace DrombPuzzle
