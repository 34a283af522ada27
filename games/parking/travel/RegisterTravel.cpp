#include "framework/data/AddClasses.h"
#include "games/parking/travel/CarTravelUI.h"
#include "games/parking/travel/PostCardUI.h"
#include "games/parking/travel/RewardUI.h"
#include "games/parking/travel/StationGenerate.h"
#include "games/parking/travel/TravelResultUI.h"

namespace Proj_Tavik {

void RegisterTravel(ClassRegistry& registry) {
    using namespace UI::MainMenu;
    GameFramework::AddRecords<TravelManager>(registry, "Proj_Tavik");
    GameFramework::AddAll<StationGenerate, StationItemInfo, MoveTravelCamera, CardItem, PostcardItem>(registry);
    GameFramework::AddAll<CarTravelUI, TravelLevelUI, TravelSuccessUI, TravelToNewCityUI, PostCardGetUI, PostCardUI,
                          RewardUI>(registry);
}

}  // namespace Proj_Tavik
