#pragma once
#include "framework/ui/BaseUI.h"

namespace DrombPuzzle {

/// The screen on which a level is played, for all who change what it shows.
class LevelScreen : public GameFramework::BaseUI {
public:
    using BaseUI::BaseUI;
    /// The open one, or null.
    static LevelScreen* Shown();

    /// Shows the current level. The first one of the screen also binds its buttons.
    virtual void LoadLevelShow(bool isFirst) = 0;

    // --- header ---
    /// Texts and buttons of the current mode. `forceTop` shows the bar at once, not with the opening animation.
    virtual void RefreshLevelIndexShow(bool forceTop) = 0;
    virtual void RefreshStepShow() = 0;
    virtual void RefreshRestartTipShow(bool show) = 0;
    virtual void RefreshRestartGuideTipShow(bool show) = 0;

    // --- notices and covers ---
    /// With `autoHide` it goes after a second, and the board is checked for a way out again.
    virtual void RefreshLvStateTip(bool show, const std::string& text, bool autoHide) = 0;
    virtual std::string ShownTip() const = 0;
    virtual void SetFullMask(bool on) = 0;

    // --- quick pass, skipping, speed offer, lipstick mode ---
    virtual void RefreshQuickMask() = 0;
    virtual void ShowSkinBtnShow() = 0;
    virtual void RefreshThreeRatioShow() = 0;
    virtual void RefreshThreeRatioTimeShow(bool alsoBlock) = 0;
    /// The offer goes after a few pours.
    virtual void CheckHideThreeRatio() = 0;
    /// It has the buttons into that mode and back.
    virtual bool LeadsToLipsticks() const = 0;
    virtual void RefreshLipstickLevelShow() = 0;
    virtual void HideBtnEnterLipModelShow() = 0;

    // --- the bar towards the interstitial ---
    virtual void RefreshInitComCupShow() = 0;
    /// Its filled part, and whether each of its two lamps is lit.
    virtual void RefreshComCupShow(float fill, bool insertLit, bool allLit) = 0;
};

}  // namespace DrombPuzzle
