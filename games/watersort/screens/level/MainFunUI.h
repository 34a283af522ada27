#pragma once
#include "framework/components/UIVideoBtn.h"
#include "framework/core/time/NormalTimeHelper.h"
#include "framework/ui/UI.h"
#include "games/watersort/endless/EndlessCounter.h"
#include "games/watersort/lipstick/LipstickEntry.h"
#include "games/watersort/modes/LevelMode.h"
#include "games/watersort/modes/LevelScreen.h"
#include "games/watersort/screens/level/LevelClock.h"

namespace DrombPuzzle::UI::MainMenu {

/// The screen on which a level is played: the tubes between a header and a row of props. It stays open from level to
/// level. `MainFunUICtrl` decides what restart, props and dead ends do; the board builds itself in `objMid`.
class MainFunUI : public LevelScreen {
public:
    MainFunUI() : MainFunUI(true) {}

    void InitializeComponent() override;
    void InitializeSkin() override;
    void Refresh() override;
    void OpenLater() override;
    void CloseBefore() override;

    void LoadLevelShow(bool isFirst) override;
    void RefreshLevelIndexShow(bool forceTop) override;
    void RefreshStepShow() override;
    void RefreshRestartTipShow(bool show) override;
    void RefreshRestartGuideTipShow(bool show) override;
    void RefreshLvStateTip(bool show, const std::string& text, bool autoHide) override;
    std::string ShownTip() const override { return texStateTip ? texStateTip->text : ""; }
    void SetFullMask(bool on) override;
    void RefreshQuickMask() override;
    void StartQuickPassGuide();
    void StopQuickPassGuide();
    void ShowSkinBtnShow() override;
    void RefreshThreeRatioShow() override;
    void RefreshThreeRatioTimeShow(bool alsoBlock) override;
    void CheckHideThreeRatio() override;
    bool LeadsToLipsticks() const override { return lipstick.has_value(); }
    void RefreshLipstickLevelShow() override;
    void HideBtnEnterLipModelShow() override;
    void RefreshInitComCupShow() override;
    void RefreshComCupShow(float fill, bool insertLit, bool allLit) override;
    void FadeCrown() { endlessCounter.FadeCrown(); }

    virtual void RefreshBgSkin();

    // --- layout ---
    Outlet<SceneObject> objTop{this, "objTop"};
    Outlet<SceneObject> objMid{this, "objMid"};
    Outlet<SceneObject> objBottom{this, "objBottom"};
    Outlet<SceneObject> objDownTempRect{this, "objDownTempRect"};
    Outlet<RawImage> imgBg{this, "imgBg"};
    // --- header ---
    Outlet<Text> texLevelName{this, "texLevelName"};
    Outlet<Text> texLevel{this, "texLevel"};
    Outlet<Text> texDownStep{this, "texDownStep"};
    Outlet<Text> texCoin{this, "texCoin"};
    Outlet<Button> btnSetting{this, "btnSetting"};
    Outlet<Button> btnRestart{this, "btnRestart"};
    Outlet<Button> btnExit{this, "btnExit"};
    Outlet<Image> imgRestartIcon{this, "imgRestartIcon"};
    Outlet<SceneObject> objRestartTip{this, "objRestartTip"};
    Outlet<SceneObject> objRestartGuideTip{this, "objRestartGuideTip"};
    Outlet<SceneObject> objSettingGuide{this, "objSettingGuide"};
    // --- notices and covers ---
    Outlet<Image> imgFullMask{this, "imgFullMask"};
    Outlet<Text> texPushTip{this, "texPushTip"};
    Outlet<Image> objStateTip{this, "objStateTip"};
    Outlet<Text> texStateTip{this, "texStateTip"};
    Outlet<SceneObject> objStickModelTip{this, "objStickModelTip"};
    Outlet<Text> texStickModel{this, "texStickModel"};
    Outlet<SceneObject> imgQuickPassMask{this, "imgQuickPassMask"};
    Outlet<SceneObject> texQutoPass{this, "texQutoPass"};
    Outlet<SceneObject> imgReRankMask{this, "imgReRankMask"};
    // --- speed offer, skipping ---
    Outlet<SceneObject> objThreeRatio{this, "objThreeRatio"};
    Outlet<Button> btnThreeRatio{this, "btnThreeRatio"};
    Outlet<SceneObject> objThreeTimeCount{this, "objThreeTimeCount"};
    Outlet<Text> texThreeRatTimeCount{this, "texThreeRatTimeCount"};
    Outlet<SceneObject> objSkip{this, "objSkip"};
    Outlet<UIVideoBtn> btnSkip{this, "btnSkip"};
    // --- the championship ---
    Outlet<SceneObject> objChampionCupNum{this, "objChampionCupNum "};
    Outlet<Text> texChampionshipGNum{this, "texChampionshipGNum"};
    // --- bar towards the interstitial ---
    Outlet<SceneObject> objComPro_timeInsert{this, "objComPro_timeInsert"};
    Outlet<SceneObject> imgComProV{this, "imgComProV"};
    Outlet<Image> imgInsertCupNumLig{this, "imgInsertCupNumLig"};
    Outlet<Image> imgAllCupNumLig{this, "imgAllCupNumLig"};
    Outlet<Text> texInsertCupNum{this, "texInsertCupNum"};
    Outlet<Text> texAllCupNum{this, "texAllCupNum"};
    Outlet<Button> btnOpenTestTool{this, "btnOpenTestTool"};

protected:
    explicit MainFunUI(bool hasLipstick);
    virtual LevelClock::Look ClockLook() const;

private:
    void KeepClearOfNotch();
    void RaiseProps(float by);

    // --- a level begins ---
    Routine StepControl();
    void OnLevelCupsLoaded();
    static void PlacePropItem(MainFunUI* screen, SceneObject* item);
    void StartOpenAnim();
    float PlayOpenAnim();
    Routine WaitOpenAnimThenStart();
    void ClickEventRegister();
    void RefreshPushTipShow();
    void RefreshChampionCupNumShow();

    // --- buttons ---
    void btnRestart_Click();
    void OnRestartDone();
    void OnSettingClick();
    void OnExitClick();
    void OnThreeRatioClick();
    void OnEnterLipModelClick();
    void OnExitLipModelClick();

    // --- header of each kind of mode ---
    void ShowHeader(const LevelHeader& header);
    void ShowLevelHeader();
    void ShowClock(std::optional<int> seconds);
    void RefreshStickTip();
    void RefreshCoins();

    // --- messages of the endless modes ---
    void RefreshEndlessComCupShow();
    void PlayBreakRecord() { endlessCounter.PlayBreakRecord(); }
    void RefreshEndlessTimeShow(const Args& args);

    EndlessCounter endlessCounter{this};
    LevelClock clock{this};
    std::optional<LipstickEntry> lipstick;  // not on every variant of the screen
    bool isFirstShow = false, isBound = false;
    RoutineHandle openRoutine;
    Tween barTween, guideTween;
    NormalTimeHelper stickTipTimer{TimeType::SecTimeCount};
};

}  // namespace DrombPuzzle::UI::MainMenu
