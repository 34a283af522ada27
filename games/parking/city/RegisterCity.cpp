#include "framework/data/AddClasses.h"
#include "games/parking/city/Area.h"
#include "games/parking/city/AreaLot.h"
#include "games/parking/city/AreaView.h"
#include "games/parking/city/ArrowTarget.h"
#include "games/parking/city/BuffControl.h"
#include "games/parking/city/BuildAreaManager.h"
#include "games/parking/city/BuildEffects.h"
#include "games/parking/city/DecorateControl.h"
#include "games/parking/city/GodViewCamera.h"
#include "games/parking/city/MoneyEffect.h"
#include "games/parking/city/Patrol.h"
#include "games/parking/city/PlayerControl.h"
#include "games/parking/city/ScenceAreaRoot.h"
#include "games/parking/city/screens/BuildUI.h"
#include "games/parking/city/screens/ChangeGameUI.h"
#include "games/parking/city/screens/DecorateUI.h"
#include "games/parking/city/screens/MainUI.h"
#include "games/parking/city/screens/TaskItem.h"
#include "games/parking/city/screens/TaskUI.h"
#include "games/parking/city/screens/WESKELSettingUI.h"
#include "games/parking/city/StimulateVideoControl.h"
#include "games/parking/city/Stirs.h"
#include "games/parking/cityguide/GuideManager.h"
#include "games/parking/cityguide/GuideUI.h"

namespace Proj_Tavik {

using GameFramework::AddAll;

void RegisterCity(ClassRegistry& registry) {
    GameFramework::AddRecords<Player::PlayerDataManager, BuffManager, StimulateManager, BuildAreaManager,
                              DecorateManager, GuideManager>(registry, "Proj_Tavik");
    AddAll<BuildDropEffect, BuildScaleInOutEffect, BuildScaleInOutDelayEffect, BuildAppearance>(registry);
    AddAll<MoneyEffect, ScenceAreaRoot>(registry);
    AddAll<Area, AreaView, AreaLot, CityShow, GodViewCamera, Patrol, PatrolCar, PatrolPlayer, Stirs, CloudCover>(
        registry);
    AddAll<GuideArrowTarget3D, GuideArrowTarget3DArea, GuideArrowTarget3DUI, GuideArrowTargetUI>(registry);
    AddAll<UI::MainUI::MainUI, UI::MainUI::TaskUI, UI::MainUI::TaskItem>(registry);
    AddAll<UI::MainMenu::BuildUI, UI::MainMenu::DecorateUI, UI::MainMenu::DecorateItem, UI::MainMenu::ChangeGameUI,
           UI::MainMenu::GuideUI, UI::MainMenu::TaskItem, UI::MainMenu::WESKELSettingUI>(registry);
}

}  // namespace Proj_Tavik
