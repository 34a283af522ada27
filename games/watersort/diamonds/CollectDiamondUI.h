#pragma once
#include "framework/components/UIVideoBtn.h"
#include "games/watersort/toolkit/UtilityPopUIBase.h"
#include "shell/widgets/FlyCoinAnima.h"

namespace DrombPuzzle::UI::MainMenu {

/// A tube with a diamond is complete: diamonds for coins, or more of them for a video.
class CollectDiamondUI : public UtilityPopUIBase {
public:
    CollectDiamondUI() : UtilityPopUIBase(EUINode::UIAlert) {}
    void Awake() override;
    void Refresh() override;
    void OpenLater() override;
    void CloseBefore() override;

    Outlet<UIVideoBtn> btnGetAD{this, "btnGetAD"};
    Outlet<Image> imgMask{this, "imgMask"};
    Outlet<Button> btnCoinGet{this, "btnCoinGet"};
    Outlet<Button> btnNoCoinGet{this, "btnNoCoinGet"};
    Outlet<Text> texNeedCoinNum{this, "texNeedCoinNum"};
    Outlet<Text> texNeedCoinNumGray{this, "texNeedCoinNumGray"};
    Outlet<Text> texGetNumAD{this, "texGetNumAD"};
    Outlet<Text> texGetNum{this, "texGetNum"};
    Outlet<Button> texNoGet{this, "texNoGet"};
    Outlet<SceneObject> objCoinFly{this, "objCoinFly"};

protected:
    void RegisterClickEvents() override;

private:
    void BuyWithCoins();
    FlyCoinAnima diamondFly;
    bool isPaid = false;
    bool isContinueLevel = true;  // else the next window goes on with the level
};

/// The diamonds of a video.
class DiamomdRewardGetUI : public BaseUI {
public:
    DiamomdRewardGetUI() : BaseUI(EUINode::UIAlert) {}
    void InitializeComponent() override;
    void OpenLater() override;
    void CloseBefore() override;

    Outlet<SceneObject> obj{this, "obj"};
    Outlet<SceneObject> objLig{this, "objLig"};
    Outlet<SceneObject> imgDiamondBg{this, "imgDiamondBg"};
    Outlet<Text> texDiamondNum{this, "texDiamondNum"};
    Outlet<SceneObject> imgRewardDiamondIcon{this, "imgRewardDiamondIcon"};
    Outlet<Image> imgMask{this, "imgMask"};
    Outlet<SceneObject> objFlyCoins{this, "objFlyCoins"};
    Outlet<Button> btnContinue{this, "btnContinue"};

private:
    FlyCoinAnima diamondFly;
    bool clicked = false;
};

}  // namespace DrombPuzzle::UI::MainMenu
