#include "framework/data/AddClasses.h"
#include "games/parking/screens/level/CollisionLimitUI.h"
#include "games/parking/screens/level/tavik_GamePlayNewUI.h"
#include "games/parking/screens/menu/GamePauseUI.h"
#include "games/parking/screens/menu/GameSettingNewUI.h"
#include "games/parking/screens/menu/Tavik_LoadingUI.h"
#include "games/parking/screens/overlays/FlyGoldUI.h"
#include "games/parking/screens/overlays/GameEmoji.h"
#include "games/parking/screens/overlays/GameShowSpriteUI.h"
#include "games/parking/screens/overlays/Masks.h"
#include "games/parking/screens/overlays/MessageBoxUI.h"
#include "games/parking/screens/results/GameCompleteBeforeUI.h"
#include "games/parking/screens/results/GameLevelFailUI.h"
#include "games/parking/screens/results/tavik_GameComplete_01UI.h"
#include "games/parking/screens/results/tavik_GameComplete_02UI.h"
#include "games/parking/screens/results/tavik_GameCompleteUI.h"

namespace Proj_Tavik {

using GameFramework::AddAll;

void RegisterScreens(ClassRegistry& registry) {
    using namespace UI::MainMenu;
    AddAll<Tavik_LoadingUI, GamePauseUI, GamePauseNewUI, GameSettingNewUI>(registry);
    AddAll<tavik_GamePlayNewUI, CollisionLimitUI, CollisionLimitItem>(registry);
    AddAll<GameCompleteBeforeUI, tavik_GameComplete_01UI, tavik_GameComplete_02UI, GameLevelFailUI>(registry);
    AddAll<tavik_GameCompleteUI>(registry);
    AddAll<GameShowSpriteUI, GameEmoji, MaskViewUI, MaskUI, SceneSwitchUI, WhiteMaskUI, FlyGoldUI, MessageBoxUI>(
        registry);
}

}  // namespace Proj_Tavik
