#pragma once
#include "framework/core/SingleClass.h"
#include "games/watersort/home/HomeTypes.h"

namespace engine {
class ClassRegistry;
}

namespace DrombPuzzle {

/// Pages of the achievements.
enum class RankPageName { None, TaskPage, RewardPage, RankPage };

/// What the achievements open with. They begin anew each time; whoever leads there may ask for something else before.
struct AchievementCtl : GameFramework::SingleClass<AchievementCtl> {
    static void RegisterClasses(ClassRegistry& registry);

    RankPageName pageName = RankPageName::TaskPage;
    RewardPageName rewardPage = RewardPageName::None;  // whichever has something to be seen

    /// They show that list, or will begin with it.
    void ShowRewardPage(RewardPageName list);
};

}  // namespace DrombPuzzle
