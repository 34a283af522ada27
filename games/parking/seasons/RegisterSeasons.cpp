#include "framework/data/AddClasses.h"
#include "games/parking/seasons/ActDataManager.h"
#include "games/parking/seasons/RoadTripUI.h"
#include "games/parking/seasons/SeasonScreens.h"

namespace Proj_Tavik {

void RegisterSeasons(ClassRegistry& registry) {
    using namespace Activity;
    GameFramework::AddRecords<ActDataManager>(registry, "Proj_Tavik");
    GameFramework::AddAll<BLLActivityTask_DailySignUp, BLLActivityTask_ChallenegeLevel, BLLActivityTask_Collect,
                          BLLActivityTask_RoadTrip>(registry);
    using namespace UI::MainMenu;
    GameFramework::AddAll<RoadTripUI, RoadTripItem, ValentineSignInItem, ValentineChallengeItem>(registry);
    using namespace UI::ActivityMenu;
    GameFramework::AddAll<ActivityUI, VActivityUI, VActivityWarmUpUI, VActivityEndUI>(registry);
    GameFramework::AddAll<CActivityUI, AActivityUI, EActivityUI, HActivityUI, SActivityUI, TActivityUI>(registry);
    GameFramework::AddAll<CActivityWarmUpUI, AActivityWarmUpUI, EActivityWarmUpUI, HActivityWarmUpUI, SActivityWarmUpUI,
                          TActivityWarmUpUI>(registry);
}

}  // namespace Proj_Tavik
