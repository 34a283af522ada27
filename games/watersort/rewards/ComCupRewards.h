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

/// Coins for completed tubes: they are paid as the window comes, and a tap lets them fly to the purse.
class TubeCoinsUI : public BaseUI {
public:
    void CloseBefore() override;

    Outlet<SceneObject> objLig{this, "objLig"};
    Outlet<SceneObject> imgIconBg{this, "imgIconBg"};
    Outlet<Text> texCoinNum{this, "texCoinNum"};
    Outlet<SceneObject> imgRewardCoinIcon{this, "imgRewardCoinIcon"};
    Outlet<Text> texTipCom{this, "texTipCom"};
    Outlet<Image> imgMask{this, "imgMask"};
    Outlet<SceneObject> objFlyCoins{this, "objFlyCoins"};

protected:
    TubeCoinsUI() : BaseUI(EUINode::UITip) {}
    void Pay(int coins, std::function<void()> flown);
    void Fly();

private:
    bool clicked = false;
    FlyCoinAnima coinFly;
    GameFramework::NormalTimeHelper closeDelay{GameFramework::TimeType::SecTimeCount, 2};
};

/// Opened with the coins.
class ComCupRewardGetUI : public TubeCoinsUI {
public:
    void InitializeComponent() override;
    void OpenLater() override;
    void CloseBefore() override;

    Outlet<Button> btnContinue{this, "btnContinue"};
};

/// For an endless run, praise and coins in one: the advertisement comes last. Opened like `NComCupRewardUI`.
class ComCupRewardUI : public TubeCoinsUI {
public:
    void InitializeComponent() override;
    void OpenLater() override;
    void CloseBefore() override;

    Outlet<SceneObject> texTipNext{this, "texTipNext"};

private:
    void OnFlown();
    GameFramework::NormalTimeHelper afterAdDelay{GameFramework::TimeType::MillTimeCount, 500};
};

}  // namespace DrombPuzzle::UI::MainMenu
