#pragma once
#include "engine/canvas/Canvas.h"
#include "framework/components/UIVideoBtn.h"
#include "framework/ui/UI.h"
#include "shell/widgets/FlyCoinAnima.h"

namespace DrombPuzzle::UI::MainMenu {

/// The daily gift: nine cards to choose from. It closes by itself some time after the last one.
class EvDayRewardUI : public BaseUI {
public:
    EvDayRewardUI() : BaseUI(EUINode::UIAlert) {}
    void InitializeComponent() override;
    void Refresh() override;
    void OpenLater() override;
    void CloseBefore() override;

    /// The chances of the next card.
    void RefreshInfoShow(bool show);
    /// The free card was turned: there may be one more.
    void AfterGetBtnShow();
    /// No more are turned.
    void ShowRewardGet();
    /// With a flight of coins, where a card held some.
    void Leave();

    Outlet<Canvas> imgMask{this, "imgMask"};  // over the cards that weren't picked
    Outlet<SceneObject> objGifts{this, "objGifts"};
    Outlet<Text> texTip{this, "texTip"};
    Outlet<SceneObject> objAddGiftAD{this, "objAddGiftAD"};
    Outlet<UIVideoBtn> btnAddGiftAD{this, "btnAddGiftAD"};
    Outlet<Button> texNoAdd{this, "texNoAdd"};
    Outlet<Button> btnGetGift{this, "btnGetGift"};
    Outlet<Canvas> imgTexTip{this, "imgTexTip"};
    Outlet<Canvas> imgBannerBg{this, "imgBannerBg"};
    Outlet<SceneObject> objUI{this, "objUI"};
    Outlet<SceneObject> objFlyCoins{this, "objFlyCoins"};
    Outlet<Button> btnInfoShow{this, "btnInfoShow"};
    Outlet<SceneObject> objRewardInfo{this, "objRewardInfo"};
    Outlet<Text> texInfoContent{this, "texInfoContent"};
    Outlet<SceneObject> imgInfoContent{this, "imgInfoContent"};
    Outlet<Image> imgBg{this, "imgBg"};

private:
    void PutInOrder();
    void OnCoinFlyStart();
    FlyCoinAnima coinFly;
    bool isInfoShown = false;
};

}  // namespace DrombPuzzle::UI::MainMenu
