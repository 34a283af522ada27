#pragma once
#include "framework/components/UIVideoBtn.h"
#include "framework/ui/UI.h"
#include "games/watersort/data/NormalTimeHelper.h"

namespace DrombPuzzle::UI::MainMenu {

/// The screen on which a level is played: the tubes between a header and a row of props. It stays open from level to
/// level. `MainFunUICtrl` decides what restart, props and dead ends do; the board builds itself in `objMid`.
class MainFunUI : public BaseUI {
public:
    MainFunUI() : MainFunUI(true) {}

    /// Shows the current level.
    void LoadLevelShow(bool isFirst);

    // --- header ---
    /// `forceTop`: shows the header at once, not with the opening animation.
    void RefreshLevelIndexShow(bool forceTop);
    void RefreshStepShow();

    // --- notices and covers ---
    /// With `autoHide` it goes after a second, and the board is checked for a way out again.
    void RefreshLvStateTip(bool show, const std::string& text, bool autoHide);
    void SetFullMask(bool on);
    void RefreshRestartTipShow(bool show);
    void RefreshRestartGuideTipShow(bool show);

    // --- quick pass, skipping, speed offer, lipstick mode ---
    void RefreshQuickMask();
    void StartQuickPassGuide();
    void StopQuickPassGuide();
    void ShowSkinBtnShow();
    void RefreshThreeRatioShow();
    void RefreshThreeRatioTimeShow(bool alsoBlock);
    void CheckHideThreeRatio();
    void HideBtnEnterLipModelShow();
    void RefreshLipstickLevelShow();

    // --- counters ---
    void RefreshInitComCupShow();
    /// The bar towards the interstitial: filled part, and whether each of its two lamps is lit.
    void RefreshComCupShow(float fill, bool insertLit, bool allLit);
    void FadeCrown();

    void InitializeSkin() override;
    void InitializeComponent() override;
    void Refresh() override;
    void OpenLater() override;
    void CloseBefore() override;

    // --- layout ---
    Outlet<SceneObject> objTop{this, "objTop"};
    Outlet<SceneObject> objMid{this, "objMid"};
    Outlet<SceneObject> objBottom{this, "objBottom"};
    Outlet<SceneObject> objDownTempRect{this, "objDownTempRect"};
    Outlet<RawImage> imgBg{this, "imgBg"};
    // --- header ---
    Outlet<Text> texLevel{this, "texLevel"};
    Outlet<Text> texDownStep{this, "texDownStep"};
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
    Outlet<SceneObject> objStateTip{this, "objStateTip"};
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
    // --- counters of the endless modes and the championship ---
    Outlet<SceneObject> objShowComCupNum{this, "objShowComCupNum"};
    Outlet<SceneObject> objChampionCupNum{this, "objChampionCupNum "};
    Outlet<Text> texChampionshipGNum{this, "texChampionshipGNum"};
    Outlet<SceneObject> texEndlessT{this, "texEndlessT"};
    Outlet<Text> texEndlessTv{this, "texEndlessTv"};
    Outlet<Text> texComCupNumBefore{this, "texComCupNumBefore"};
    Outlet<Text> texComCupNumAfter{this, "texComCupNumAfter"};
    Outlet<Text> AddText{this, "AddText"};
    Outlet<Text> breakRecordText{this, "breakRecordText"};
    Outlet<Text> maxRecordText{this, "maxRecordText"};
    Outlet<Image> clockImg{this, "clockImg"};
    Outlet<Image> breakRecordImg{this, "breakRecordImg"};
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
    virtual void RefreshBackground();
    /// `warn`: with sound and colour when little is left.
    virtual void RefreshEndlessTimeShow(int seconds, bool warn);

private:
    /// The buttons into the lipstick mode and back, and its progress.
    struct LipstickParts {
        explicit LipstickParts(OutletOwner* screen)
            : btnEnterLipModel(screen, "btnEnterLipModel"), btnExitLipModel(screen, "btnExitLipModel"),
              imgEnterLipE(screen, "imgEnterLipE"), imgEnterLipS(screen, "imgEnterLipS"),
              objLipstickPro(screen, "objLipstickPro"), imgComLipstickProV(screen, "imgComLipstickProV"),
              texLipstickLevelPro(screen, "texLipstickLevelPro") {}
        Outlet<Button> btnEnterLipModel, btnExitLipModel;
        Outlet<SceneObject> imgEnterLipE, imgEnterLipS, objLipstickPro, imgComLipstickProV;
        Outlet<Text> texLipstickLevelPro;
    };
    std::optional<LipstickParts> lipstick;
};

}  // namespace DrombPuzzle::UI::MainMenu
