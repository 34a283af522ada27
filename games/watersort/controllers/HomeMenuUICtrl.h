#pragma once
#include "games/watersort/controllers/bases/SingleClass.h"

namespace DrombPuzzle {

/// What waits to be shown on the home screen; the lowest comes first.
enum class PopUIType : int {
    NTreasureOpenBoxUI = 0, WheelEvDayReward, DiamondPlaxpuzzleUnlockUI, EvDayReward, FirstPassFlagUI, UnlockDairlyModel,
    EndgameLevelSelectUI, TrophyChallUI, EndgameLevelUnlockPopUI, StickLevelUnlockPopUI, SavePortUnlockUI, RaceStartUI, RaceSucUI,
    RaceFailUI, GetTreaseBoxUI, GetTreaseKeyUI, LoseKeyUI, GetGiftUI, DairlyGiftGetUI, DairlyLevelUI, ValentineNoticeUI,
    NewYearNoticeUI, NewYearActivityUI, ValentineActivityUI, EndlessLevelUnlockUI, EndlessEndUI, SpecialGiftUI,
    ChampionshipStartUI, ChampionshipSucUI, ChampionshipFailUI, NTreasureFindBoxUI, NEveryChallUnlockPopUI, EnterH5UnlockPopUI,
    TrophyChallUnlockPopUI, OnlineLevelStartUI, OnlineLevelPuzzleUI,
};

enum class PageType : int { SkinPage = 1, HomePage = 2, TrophyPage = 3, RankPage = 4 };

class HomeMenuUICtrl : public SingleClass<HomeMenuUICtrl> {
public:
    int curSelectLevelIndex = 0;      // the level that the start button plays
    bool onceFlgAnimIsCom = true;     // the mark of a first try has landed on its level
    float homeItemH = 280;            // of a level on the path

    void AddInPopUI(PopUIType) {}
};

/// The home screen of the stick mode, which is never in use.
class NHomeMenuUICtrl : public SingleClass<NHomeMenuUICtrl> {
public:
    static constexpr bool isOpen = false;
    void AddInPopUI(PopUIType) {}
};

}  // namespace DrombPuzzle
