#pragma once

namespace DrombPuzzle {

/// What waits to be shown on the home screen; the lowest comes first.
enum class PopUIType : int {
    NTreasureOpenBoxUI = 0,
    WheelEvDayReward,
    DiamondPlaxpuzzleUnlockUI,
    EvDayReward,
    FirstPassFlagUI,
    UnlockDairlyModel,
    EndgameLevelSelectUI,
    TrophyChallUI,
    EndgameLevelUnlockPopUI,
    StickLevelUnlockPopUI,
    SavePortUnlockUI,
    RaceStartUI,
    RaceSucUI,
    RaceFailUI,
    GetTreaseBoxUI,
    GetTreaseKeyUI,
    LoseKeyUI,
    GetGiftUI,
    DairlyGiftGetUI,
    DairlyLevelUI,
    ValentineNoticeUI,
    NewYearNoticeUI,
    NewYearActivityUI,
    ValentineActivityUI,
    EndlessLevelUnlockUI,
    EndlessEndUI,
    SpecialGiftUI,
    ChampionshipStartUI,
    ChampionshipSucUI,
    ChampionshipFailUI,
    NTreasureFindBoxUI,
    NEveryChallUnlockPopUI,
    EnterH5UnlockPopUI,
    TrophyChallUnlockPopUI,
    OnlineLevelStartUI,
    OnlineLevelPuzzleUI,
};

enum class PageType : int { SkinPage = 1, HomePage = 2, TrophyPage = 3, RankPage = 4 };
/// What the player has collected, beside the home screen.
enum class RewardPageName { None, PlaxpuzzleRewarsPage, TrophyRewardPage };

/// The stick mode's home has others.
enum class NPageType : int { Archieve = 1, SkinPage, HomePage, RankPage, DrombPuzzlePage };

}  // namespace DrombPuzzle
