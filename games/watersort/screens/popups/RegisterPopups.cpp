#include "framework/data/AddClasses.h"
#include "games/watersort/chapters/PlaxpuzzleShowUI.h"
#include "games/watersort/rewards/GetTaskRewardUI.h"
#include "games/watersort/screens/popups/SettingUI.h"
#include "games/watersort/screens/popups/TipUI.h"
#include "games/watersort/screens/popups/UnlockUI.h"
#include "games/watersort/start/RegisterGame.h"
#include "games/watersort/toolkit/SmallAnimations.h"
#include "games/watersort/toolkit/SmallBehaviours.h"
#include "games/watersort/toolkit/TextFitting.h"

namespace DrombPuzzle {

void RegisterPopupClasses(ClassRegistry& registry) {
    using namespace UI::MainMenu;
    GameFramework::AddAll<PlaxpuzzleShowUI, SettingUI, TipUI, UnlockUI, GetTaskRewardUI>(registry);
    GameFramework::AddAll<FitTextTool, FontBold, LangFontFit, ApplicationLang, BtnChildGray, AudioSpecialDeal,
                          VideoVersionHide, WheelConfigTool, RealTimeAnimation, WaterWave, LoadCupAnim, GifAnimTool,
                          GifCreatorTool>(registry);
}

}  // namespace DrombPuzzle
