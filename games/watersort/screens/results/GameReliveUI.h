#pragma once
#include "framework/components/UIVideoBtn.h"
#include "games/watersort/toolkit/UtilityPopUIBase.h"

namespace DrombPuzzle::UI::MainMenu {

/// The steps or the time of a level have run out: more of them for coins or a video, or the level is lost.
/// Argument: whether it was the time.
class GameReliveUI : public UtilityPopUIBase {
public:
    GameReliveUI() : UtilityPopUIBase(EUINode::UIAlert) {}
    void Awake() override;
    void Refresh() override;
    /// The coins, and whether they suffice.
    void RefreshCoinShow();

    Outlet<Text> texTitle{this, "texTitle"};
    Outlet<Text> texAddStep{this, "texAddStep"};
    Outlet<Button> btnExit{this, "btnExit"};
    Outlet<UIVideoBtn> btnReliveAD{this, "btnReliveAD"};
    Outlet<Button> btnRelive{this, "btnRelive"};
    Outlet<Text> texCupNum{this, "texCupNum"};
    Outlet<Text> texNeedCoinNum{this, "texNeedCoinNum"};
    Outlet<Button> btnReliveNoCoin{this, "btnReliveNoCoin"};
    Outlet<Text> texCoinNum{this, "texCoinNum"};
    Outlet<Text> texNeedCoinNumGray{this, "texNeedCoinNumGray"};
    Outlet<SceneObject> objTip{this, "objTip"};
    Outlet<Image> imgIcon{this, "imgIcon"};
    Outlet<SceneObject> texCupTipLeft{this, "texCupTipLeft"};
    Outlet<Text> texPropDesc{this, "texPropDesc"};
    Outlet<Text> texReliveAD{this, "texReliveAD"};

protected:
    void RegisterClickEvents() override;

private:
    void LayOutTip();
    void GiveUp();
    void ReliveByCoins();
    void ReliveByVideo();
    void OnLackCoins();
    void Relive();

    bool isTimeRelive = false;
};

}  // namespace DrombPuzzle::UI::MainMenu
