#include "games/packing/screens/RegisterScreens.h"

#include "games/packing/helpers/AntiAddictionHelp.h"
#include "games/packing/ranking/RankItem.h"
#include "games/packing/screens/GameCollectionTestUI.h"
#include "games/packing/screens/LoadingUI.h"
#include "games/packing/screens/MainUI.h"
#include "games/packing/screens/MaskRayUI.h"
#include "games/packing/screens/RestartUI.h"
#include "games/packing/screens/ReviveUI.h"
#include "games/packing/screens/RewardCoinUI.h"
#include "games/packing/screens/SettingUI.h"
#include "games/packing/screens/SettleUI.h"
#include "games/packing/screens/ShopUI.h"
#include "games/packing/screens/TimeChallengeUI.h"
#include "games/packing/screens/TransitionUI.h"

namespace Proj_Sarn::UI::MainMenu {

void RegisterScreens(ClassRegistry& registry) {
    registry.Add<AntiAddictionHelp>();
    registry.Add<GameCollectionTestUI>();
    registry.Add<LoadingUI>();
    registry.Add<MainUI>();
    registry.Add<MaskRayUI>();
    registry.Add<RankItem>();
    registry.Add<RestartUI>();
    registry.Add<ReviveUI>();
    registry.Add<RewardCoinUI>();
    registry.Add<SettingUI>();
    registry.Add<SettleUI>();
    registry.Add<ShopUI>();
    registry.Add<SwingMono>();
    registry.Add<TimeChallengeUI>();
    registry.Add<TransitionUI>();
}

}  // namespace Proj_Sarn::UI::MainMenu
