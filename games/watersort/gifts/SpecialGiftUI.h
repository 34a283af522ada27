#pragma once
#include "framework/components/UIVideoBtn.h"
#include "framework/core/time/NormalTimeHelper.h"
#include "games/watersort/toolkit/UtilityPopUIBase.h"

namespace DrombPuzzle::UI::MainMenu {

/// The special gift: a pack for coins and one for a video, side by side.
class SpecialGiftUI : public UtilityPopUIBase {
public:
    SpecialGiftUI() : UtilityPopUIBase(EUINode::UITip) {}
    void OpenLater() override;
    void CloseBefore() override;
    /// It is over, or both packs are taken.
    void ActivityEnd();

    Outlet<Image> imgMask{this, "imgMask"};
    Outlet<Text> texCoinNum{this, "texCoinNum"};
    Outlet<Text> textCountDown{this, "textCountDown"};
    Outlet<SceneObject> objCoinProps{this, "objCoinProps"};
    Outlet<SceneObject> objCoinBuy{this, "objCoinBuy"};
    Outlet<Image> ImageCoin{this, "ImageCoin"};
    Outlet<Text> coinNum{this, "coinNum"};
    Outlet<SceneObject> textSellOut1{this, "textSellOut1"};
    Outlet<Button> btnCoinGet{this, "btnCoinGet"};
    Outlet<SceneObject> objAdProps{this, "objAdProps"};
    Outlet<UIVideoBtn> btnAdGet{this, "btnAdGet"};
    Outlet<SceneObject> objAdBuy{this, "objAdBuy"};
    Outlet<SceneObject> textSellOut2{this, "textSellOut2"};
    Outlet<Button> btnExit{this, "btnExit"};

protected:
    void RegisterClickEvents() override;

private:
    void RefreshPacks();
    void RefreshTime();
    void BuyCoinPack();
    void OnTaken();
    GameFramework::NormalTimeHelper second{GameFramework::TimeType::EverySec};
};

}  // namespace DrombPuzzle::UI::MainMenu
