#include "framework/data/AddClasses.h"
#include "games/parking/toolkit/TipTextUI.h"
#include "games/parking/toolkit/widgets/ButtonPro.h"
#include "games/parking/toolkit/widgets/MassObj.h"
#include "games/parking/toolkit/widgets/RealTimeAnimation.h"
#include "games/parking/toolkit/widgets/SliderFill.h"
#include "games/parking/toolkit/widgets/UIProgress.h"

namespace Proj_Tavik {

void RegisterToolkit(ClassRegistry& registry) {
    UIProgress::AddLook(), MassObj::AddLook();
    GameFramework::AddAll<UI::MainMenu::TipTextUI, ButtonPro, SliderFill, UIProgress, MassObj, RealTimeAnimation>(
        registry);
}

}  // namespace Proj_Tavik
