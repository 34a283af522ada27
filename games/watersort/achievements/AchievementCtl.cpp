#include "games/watersort/achievements/AchievementCtl.h"

#include "framework/data/AddClasses.h"
#include "framework/ui/UIModule.h"
#include "games/watersort/achievements/AchievementUI.h"

namespace DrombPuzzle {

void AchievementCtl::RegisterClasses(ClassRegistry& registry) {
    using namespace UI::MainMenu;
    GameFramework::AddAll<AchievementUI, TaskItem, RewardPage, RewardYearItem, RewardView>(registry);
}

void AchievementCtl::ShowRewardPage(RewardPageName list) {
    pageName = RankPageName::RewardPage;
    rewardPage = list;
    if (auto* shown = GameFramework::UIModule::I().GetLoaded<UI::MainMenu::AchievementUI>()) shown->ShowAskedPage();
}

}  // namespace DrombPuzzle
