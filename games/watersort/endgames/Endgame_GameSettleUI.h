#pragma once
#include "framework/components/UIVideoBtn.h"
#include "games/watersort/toolkit/UtilityPopUIBase.h"

namespace DrombPuzzle::UI::MainMenu {

/// An endgame was won: its coins, and the same again for a video.
class Endgame_GameSettleUI : public UtilityPopUIBase {
public:
    Endgame_GameSettleUI() : UtilityPopUIBase(EUINode::UITip) {}
    void Awake() override;
    void Refresh() override;

    Outlet<Button> btnExit{this, "btnExit"};
    Outlet<UIVideoBtn> btnRatioCoinAD{this, "btnRatioCoinAD"};
    Outlet<SceneObject> objbtnRatioCoinAD{this, "objbtnRatioCoinAD"};
    Outlet<Text> texCoinNum{this, "texCoinNum"};
    Outlet<SceneObject> objCoin{this, "objCoin"};
    Outlet<SceneObject> objUI{this, "objUI"};
    Outlet<SceneObject> objCatEff{this, "objCatEff"};
    Outlet<SceneObject> imgFrameBg{this, "imgFrameBg"};
    Outlet<Button> texBtnNext{this, "texBtnNext"};

protected:
    void RegisterClickEvents() override;

private:
    void Leave();
    bool isLeaving = false;
};

}  // namespace DrombPuzzle::UI::MainMenu
