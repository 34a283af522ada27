#pragma once
#include "framework/core/time/NormalTimeHelper.h"
#include "framework/ui/UI.h"
#include "shell/widgets/FlyCoinAnima.h"

namespace DrombPuzzle::UI::MainMenu {

/// Praises the tubes that were completed. An advertisement may follow, and then coins in any case. Opened with the
/// advertisement's name, or an empty text, and the coins.
class NComCupRewardUI : public BaseUI {
public:
    NComCupRewardUI() : BaseUI(EUINode::UITip) {}
    void InitializeComponent() override;
    void OpenLater() override;
    void CloseBefore() override;

    Outlet<SceneObject> objLig{this, "objLig"};
    Outlet<Text> texTipCom{this, "texTipCom"};
    Outlet<Image> imgMask{this, "imgMask"};
};

/// Pays coins, the first argument, and lets them fly to the purse.
class ComCupRewardGetUI : public BaseUI {
public:
    ComCupRewardGetUI() : BaseUI(EUINode::UITip) {}
    void InitializeComponent() override;
    void OpenLater() override;
    void CloseBefore() override;

    Outlet<SceneObject> objLig{this, "objLig"};
    Outlet<SceneObject> imgIconBg{this, "imgIconBg"};
    Outlet<Text> texCoinNum{this, "texCoinNum"};
    Outlet<SceneObject> imgRewardCoinIcon{this, "imgRewardCoinIcon"};
    Outlet<Text> texTipCom{this, "texTipCom"};
    Outlet<Image> imgMask{this, "imgMask"};
    Outlet<SceneObject> objFlyCoins{this, "objFlyCoins"};
    Outlet<Button> btnContinue{this, "btnContinue"};

private:
    bool clicked = false;
    FlyCoinAnima coinFly;
    GameFramework::NormalTimeHelper closeDelay{GameFramework::TimeType::SecTimeCount, 2};
};

/// The same for an endless run, in one: the coins come first. Opened like `NComCupRewardUI`.
class ComCupRewardUI : public BaseUI {
public:
    ComCupRewardUI() : BaseUI(EUINode::UITip) {}
    void InitializeComponent() override;
    void OpenLater() override;
    void CloseBefore() override;

    Outlet<SceneObject> objLig{this, "objLig"};
    Outlet<SceneObject> imgIconBg{this, "imgIconBg"};
    Outlet<Text> texCoinNum{this, "texCoinNum"};
    Outlet<SceneObject> imgRewardCoinIcon{this, "imgRewardCoinIcon"};
    Outlet<Text> texTipCom{this, "texTipCom"};
    Outlet<SceneObject> texTipNext{this, "texTipNext"};
    Outlet<Image> imgMask{this, "imgMask"};
    Outlet<SceneObject> objFlyCoins{this, "objFlyCoins"};

private:
    void OnFlown();
    bool clicked = false;
    FlyCoinAnima coinFly;
    GameFramework::NormalTimeHelper closeDelay{GameFramework::TimeType::SecTimeCount, 2};
    GameFramework::NormalTimeHelper afterAdDelay{GameFramework::TimeType::MillTimeCount, 500};
};

}  // namespace DrombPuzzle::UI::MainMenu
