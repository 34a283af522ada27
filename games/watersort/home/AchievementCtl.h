#pragma once
#include "framework/core/SingleClass.h"

namespace DrombPuzzle {

/// Pages of the achievements, and lists of what the player has collected.
enum class RankPageName { None, TaskPage, RewardPage, RankPage };
enum class RewardPageName { None, PlaxpuzzleRewarsPage, TrophyRewardPage };

/// What the achievements open with. They begin anew each time; whoever leads there may ask for something else before.
struct AchievementCtl : GameFramework::SingleClass<AchievementCtl> {
    RankPageName pageName = RankPageName::TaskPage;
    RewardPageName rewardPage = RewardPageName::None;  // whichever has something to be seen

    /// From the home screen or a window over it to what the player has collected.
    void GoToRewards(RewardPageName list);
};

}  // namespace DrombPuzzle
