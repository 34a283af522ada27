#pragma once

namespace Proj_Sarn {

/// What the parts of the game tell each other through `MsgDispatcher`; [arguments].
struct Msg {
    // the road of a level
    static constexpr const char* LoadingProgress = "LoadingProgress";  // [float, up to 1]
    static constexpr const char* LoadingLevelOver = "LoadingLevelOver";
    static constexpr const char* SetLevelText = "SetLevelText";    // another level begins
    static constexpr const char* ScoreChange = "ScoreChange";      // [packed, not taken out]
    static constexpr const char* LevelWon = "LevelWon";            // its buttons go
    static constexpr const char* ShowLimitTime = "ShowLimitTime";  // [shown]; without it no challenge runs
    static constexpr const char* RefreshLimitChallengeTimeShow = "RefreshLimitChallengeTimeShow";  // [seconds left]
    static constexpr const char* SetRankStopUIShow = "SetRankStopUIShow";  // the ranking has come to rest

    // on the board
    static constexpr const char* ClickFridge = "ClickFridge";  // its door opens
    static constexpr const char* ClickFirstUIShow = "ClickFirstUIShow";
    static constexpr const char* GridIsOpen = "GridIsOpen";          // [whether something lies in that drawer]
    static constexpr const char* GridIsFull = "GridIsFull";          // the open one: nothing is left to do there
    static constexpr const char* CloseGrid = "CloseGrid";            // it goes back, as its challenge is over
    static constexpr const char* UseButtonFirst = "UseButtonFirst";  // [whether the one that closes a drawer]
    static constexpr const char* SetChooseTip = "SetChooseTip";      // [whether a drawer is to be chosen]
    static constexpr const char* SetGridSlider = "SetGridSlider";    // [whether the bar of a reward drawer moves there]
    static constexpr const char* SetArrorRotate = "SetArrorRotate";  // nothing is taken out any more
    static constexpr const char* SetTips = "SetTips";                // praise
    static constexpr const char* HideImgTips = "HideImgTips";        // the board goes

    // the hand that shows the first two levels: what to do next, and that it is done
    static constexpr const char* PutOutGridGuide = "PutOutGridGuide";
    static constexpr const char* PutOutGridGuideComplete = "PutOutGridGuideComplete";
    static constexpr const char* ClickItemGroupGuide = "ClickItemGroupGuide";
    static constexpr const char* ClickItemGroupGuideComplete = "ClickItemGroupGuideComplete";
    static constexpr const char* SlideGridGuide = "SlideGridGuide";
    static constexpr const char* SliderGridGuideComplete = "SliderGridGuideComplete";
    static constexpr const char* ClickRecallGuide = "ClickRecallGuide";
    static constexpr const char* SliderRecallGuide = "SliderRecallGuide";
    static constexpr const char* SliderRecallGuideComplete = "SliderRecallGuideComplete";
    static constexpr const char* SliderItemGroup = "SliderItemGroup";
    static constexpr const char* SliderItemGroupComplete = "SliderItemGroupComplete";
    static constexpr const char* SetFingerActive = "SetFingerActive";  // it goes

    // gold and ads
    static constexpr const char* FlyCoin = "FlyCoin";  // [coins that are won]
    static constexpr const char* RefreshGold = "RefreshGold";
    static constexpr const char* MoneyChange = "MoneyChange";      // nobody listens today
    static constexpr const char* RefreshBanner = "RefreshBanner";  // [shown]; nobody sends it today
};

}  // namespace Proj_Sarn
