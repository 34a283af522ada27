// What is made by name in the rooms that no feature lists, see Features.cpp.
#include "framework/data/AddClasses.h"
#include "games/watersort/board/views/CupItem.h"
#include "games/watersort/board/views/Shimmer.h"
#include "games/watersort/board/views/WaterItem.h"
#include "games/watersort/rewards/ComCupRewards.h"
#include "games/watersort/rewards/GetTaskRewardUI.h"
#include "games/watersort/rewards/RewardShower.h"
#include "games/watersort/screens/home/FirstPassLevelUI.h"
#include "games/watersort/screens/home/HomeLevelItem.h"
#include "games/watersort/screens/home/HomeMenuUI.h"
#include "games/watersort/screens/home/HomeUI.h"
#include "games/watersort/screens/home/LoadingUI.h"
#include "games/watersort/screens/home/OtherLayouts.h"
#include "games/watersort/screens/level/LevelPopups.h"
#include "games/watersort/screens/popups/SettingUI.h"
#include "games/watersort/screens/popups/TipUI.h"
#include "games/watersort/screens/results/DeadReplayUI.h"
#include "games/watersort/screens/results/GameEndPopUI.h"
#include "games/watersort/screens/results/GameFailUI.h"
#include "games/watersort/screens/results/GameReliveUI.h"
#include "games/watersort/screens/results/GameRestartUI.h"
#include "games/watersort/screens/results/GameSettle_DairlyModeUI.h"
#include "games/watersort/screens/results/GameSettleUI.h"
#include "games/watersort/start/RegisterGame.h"
#include "games/watersort/toolkit/SmallAnimations.h"
#include "games/watersort/toolkit/SmallBehaviours.h"
#include "games/watersort/toolkit/TextFitting.h"

namespace DrombPuzzle {

void RegisterScreenClasses(ClassRegistry& registry) {
    using namespace UI;
    using namespace UI::MainMenu;
    using GameFramework::AddAll;
    AddAll<FitTextTool, FontBold, LangFontFit, ApplicationLang, BtnChildGray, AudioSpecialDeal, VideoVersionHide,
           WheelConfigTool, RealTimeAnimation, WaterWave, LoadCupAnim, GifAnimTool, GifCreatorTool>(registry);
    AddLiquidShaders();
    Shimmer::AddShader();
    AddAll<TubeBody, TubeClip, CupItem, WaterItem>(registry);
    AddAll<FirstPassLevelUI, HomeLevelItem, HomeMenuUI, HomeUI, LoadingUI>(registry);
    AddAll<MainFunUI, ContinueGameUI, GameContinueUI>(registry);
    AddAll<RewardShower, GetTaskRewardUI, NComCupRewardUI, ComCupRewardGetUI, ComCupRewardUI>(registry);
    AddAll<GameSettleUI, GameSettle_DairlyModeUI, GameReliveUI, GameFailUI, GameEndPopUI, GameRestartUI, DeadReplayUI>(
        registry);
    AddAll<SettingUI, TipUI>(registry);
    AddAll<MainMenu_IOS::HomeLevelItem, MainMenu_IOS::HomeMenuUI, MainMenu_IOS::HomeUI, MainMenu_IOS::MainFunUI,
           MainMenu_01::HomeUI>(registry);
}

}  // namespace DrombPuzzle
