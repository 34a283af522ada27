#pragma once
#include "engine/anim/ClipPlayer.h"
#include "engine/canvas/Groups.h"
#include "games/packing/screens/Screen.h"

namespace Proj_Sarn::UI::MainMenu {

/// Lies over the fridge while a level is played: gold, progress, the clock of a challenge, the level's buttons, and the
/// finger that shows the first two levels. One window for the whole game.
class MainUI : public Screen {
public:
    enum class GuideType : int { None, ClickGuide, SliderGuide };

    void Awake() override;
    void OpenLater() override;
    void Dispose() override;

    void RefreshRecall() {}
    /// Hides the level's buttons at its end.
    void SetUIHide();
    /// Narrower than 9:16.
    static bool IsAdaptToWidth();

    // --- bars and praise: MainProgress.cpp ---
    void OnLevelLoadFinish();
    /// Shows once more how the stars were reached, for the reward that they bring.
    void SetSliderAni();
    void SetSliderCanvas(int order);

    // --- guides: MainGuides.cpp ---
    void ResetGuideState();

    Outlet<Button> btnSetting{this, "btnSetting"}, btnReStart{this, "btnReStart"}, btnNextLevel{this, "btnNextLevel"},
        btnCloseGrid{this, "btnCloseGrid"}, btnRecall{this, "btnRecall"}, btnOppo{this, "btnOppo"};
    Outlet<UIVideoBtn> btnNextLevelByAD{this, "btnNextLevelByAD"}, btnGetRecall{this, "btnGetRecall"};
    Outlet<Text> textLevel{this, "textLevel"}, textGold{this, "textGold"}, textTime{this, "textTime"},
        textDrawer{this, "textDrawer"}, textChooseTip{this, "textChooseTip"}, textRewardTitle{this, "textRewardTitle"},
        textCoinCount{this, "textCoinCount"}, textRecallCount{this, "textRecallCount"};
    Outlet<Image> imgGoldBg{this, "imgGoldBg"}, imgGold{this, "imgGold"}, imgTimeBg{this, "imgTimeBg"},
        imgArror{this, "imgArror"}, imgAD{this, "imgAD"}, imgTips{this, "imgTips"}, imgFinger{this, "imgFinger"};
    Outlet<Slider> GridSlider{this, "GridSlider"}, ScoreSlider{this, "ScoreSlider"},
        OldScoreSlider{this, "OldScoreSlider"};
    Outlet<SceneObject> CoinList{this, "CoinList"}, imgGetCoinBg{this, "imgGetCoinBg"}, gou{this, "gou"},
        objFlyPaperMoney{this, "objFlyPaperMoney"};
    Outlet<ClipPlayer> imgOneProgress{this, "imgOneProgress"}, imgTwoProgress{this, "imgTwoProgress"},
        imgThreeProgress{this, "imgThreeProgress"};

private:
    struct Listening {
        const char* event;
        MsgDispatcher::EventHandler handler;
    };
    std::vector<Listening> Listeners();
    static void Slide(Component* button, bool in, Vec3 restScale = Vec3::One());
    void RaiseOnNarrowScreens();
    void OnGridIsOpen(const Args& args);
    void ShowCloseGrid();
    /// The drawer is full: its button beats.
    void CallToClose();
    /// Closes the open drawer and ends taking out.
    void CloseGrid();
    void ShowRecall(bool show);
    /// Gives the gold at once and lets coins fly after it.
    void FlyCoin(int count);
    void OnUseButtonFirst(const Args& args);
    void OnScoreChange(const Args& args);
    void OnClickFirstUIShow();
    void OnSetLevelText();
    void OnRefreshGold();
    void OnHideImgTips();
    void OnTime(const Args& args);
    void OnShowLimitTime(const Args& args);
    void OnRefreshBanner(const Args& args) { SetBanner(args[0].As<bool>()); }
    void SetBanner(bool show);
    void ClickReStart();
    void ClickCloseGrid();
    void ClickRecall();
    void RecallIdle();

    // MainProgress.cpp
    void RefreshScoreSlider(bool increased);
    static void Mark(const Outlet<ClipPlayer>& mark, bool appears);
    void OnSetGridSlider(const Args& args);
    void ResetCoinRow(int lit);
    void LightCoins(int count);
    void OnSetTips();
    void OnSetChooseTip(const Args& args);
    Routine ShowDrawerNumber();

    // MainGuides.cpp
    bool Guides(int level) const;
    Routine StartDoorGuide();
    Routine ShowDrawerAgain();
    Routine StartRecallGuide();
    void PointAtRecall();
    void ClearGuide();
    void HideFinger();
    std::optional<Vec2> PointOf(Component* target) const;
    void PointAt(Component* target, Vec2 shift = {});
    void Pulse();
    void Stroke(Vec2 to);
    void OnPutOutGridGuide();
    void OnPutOutGridGuideComplete() { isPutOutGridGuideComplete = true; }
    void OnClickItemGroupGuide();
    void OnClickItemGroupGuideComplete();
    void OnSlideGridGuide();
    void OnSliderGridGuideComplete() { isSlideGridGuideComplete = true; }
    void OnClickRecallGuide();
    void OnSliderRecallGuide();
    void OnSliderRecallGuideComplete();
    void OnSliderItemGroup();
    void OnSliderItemGroupComplete();

    Ref<AlphaGroup> textLevelCanvas;
    GuideType guideType = GuideType::None;
    bool isPutOutGridGuideComplete = false, isClickItemGroupGuideComplete = false, isSlideGridGuideComplete = false,
         isRecallClicked = false, isRecallGuideComplete = false;
    bool isFirstMarkHidden = false, isSecondMarkHidden = false;
    float firstStarRate = 0, secondStarRate = 0, thirdStarRate = 0;  // of the bar, for each thing
    std::vector<std::string> tipImageNames;
    RoutineHandle waiting;
    std::optional<Sequence> coins;
};

}  // namespace Proj_Sarn::UI::MainMenu
