#include "games/watersort/gifts/WheelItem.h"

#include "games/watersort/rewards/RewardIcon.h"
#include "shell/widgets/AtlasExtension.h"

namespace DrombPuzzle::UI::MainMenu {

void WheelItem::SetData(const WheelComRewardData& reward, int place) {
    constexpr int best = 3;
    const std::string number = std::to_string(reward.RewardNum);
    texNum->SetText(number);
    texOutLineNum->SetText(number);
    AtlasExtension::SetSpriteNew(imgFace.Get(),
                                 reward.Level >= best ? "wedge-yellow"
                                 : place % 2 == 0     ? "wedge-purple"
                                                      : "wedge-white",
                                 "Wheel");
    const bool isCoin = reward.RewardType == static_cast<int>(ItemType::Coin);
    if (isCoin && reward.Level > 1)  // the more there are, the higher the heap
        AtlasExtension::SetSpriteNew(imgItemIcon.Get(), reward.Level >= best ? "jb_d3" : "jb_d2", "MainFunUI");
    else
        ShowRewardIcon(imgItemIcon.Get(), reward.RewardType);
}

}  // namespace DrombPuzzle::UI::MainMenu
