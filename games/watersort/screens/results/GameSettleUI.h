#pragma once
#include "framework/components/UIVideoBtn.h"
#include "games/watersort/rewards/PiggyBank.h"
#include "games/watersort/toolkit/UtilityPopUIBase.h"
#include "shell/widgets/MidLayoutMono.h"

namespace DrombPuzzle::UI::MainMenu {

/// A won level: what it pays, the offer to multiply that for a video, and the way on.
class GameSettleUI : public UtilityPopUIBase {
public:
    GameSettleUI() : UtilityPopUIBase(EUINode::UIAlert) {}
    void Awake() override;
    void Refresh() override;
    void OpenLater() override;
    void CloseBefore() override;

    Outlet<Button> btnNext{this, "btnNext"};
    Outlet<Text> texRatioCoin{this, "texRatioCoin"};
    Outlet<UIVideoBtn> btnRatioCoinAD{this, "btnRatioCoinAD"};
    Outlet<SceneObject> objRatioV{this, "objRatioV"};
    Outlet<Image> imgRatioFlg{this, "imgRatioFlg"};
    Outlet<SceneObject> objbtnRatioCoinAD{this, "objbtnRatioCoinAD"};
    Outlet<Text> texCoinNum{this, "texCoinNum"};
    PiggyBank piggyBank{this};
    Outlet<Text> texRatio{this, "texRatio"};
    Outlet<SceneObject> objCoin{this, "objCoin"};
    Outlet<SceneObject> objNoReward{this, "objNoReward"};
    Outlet<Text> texNoReward{this, "texNoReward"};
    Outlet<SceneObject> TaskBannerObj{this, "TaskBannerObj"};
    Outlet<Image> TaskIconImg{this, "TaskIconImg"};
    Outlet<Text> TaskDescText{this, "TaskDescText"};
    Outlet<Button> CloseBannerButton{this, "CloseBannerButton"};
    Outlet<Image> BannerBgImg{this, "BannerBgImg"};
    Outlet<SceneObject> objChampionshipGet{this, "objChampionshipGet"};
    Outlet<Text> texChampionGetNum{this, "texChampionGetNum"};
    Outlet<SceneObject> objRankScroll{this, "objRankScroll"};
    Outlet<SceneObject> objCatEff{this, "objCatEff"};
    Outlet<SceneObject> Banner{this, "Banner"};
    Outlet<SceneObject> imgFrameBg{this, "imgFrameBg"};

protected:
    // for the modes that pay otherwise
    virtual void ShowCoinReward();
    virtual void ShowRatioButton();
    void GrantPassCoins();
    void InitRatioNeedle();
    void RegisterClickEvents() override;

private:
    /// Only progress pays; replayed and skipped levels don't.
    static bool PaysNothing();
    static bool IsRankListShown();

    // --- ways out ---
    void SetButtonsInteractable(bool on);
    void OnNextClick();
    void WaitForVideo(bool waits);
    void LeaveWithMore();
    void LeaveResult(bool toRankPage = false);

    // --- the banner of a completed task ---
    void CheckTaskBanner();
    void ShowTaskBanner();
    void HideTaskBanner();
    void OnTaskBannerClick();

    bool isLeaving = false;  // a way out was chosen
    Tween taskBannerTween;
    float taskBannerTargetHeight = 0;
};

}  // namespace DrombPuzzle::UI::MainMenu
