#pragma once
#include "framework/ui/UI.h"
#include "games/watersort/skins/NewSkinUIControl.h"
#include "shell/widgets/FlyCoinAnima.h"

namespace DrombPuzzle::UI::MainMenu {

/// The purse on a home screen: won coins fly into it, and its button leads to what they buy.
class HomeCoins {
public:
    explicit HomeCoins(OutletOwner* screen)
        : btnAddCoin(screen, "btnAddCoin"),
          texCoinNum(screen, "texCoinNum"),
          imgIcon(screen, "imgIcon"),
          objFlyCoins(screen, "objFlyCoins") {}

    /// Tells windows above the screen where the purse is.
    void TellPlace();
    /// First argument false: the coins of the last level fly in. The second: in front of the window that brings them.
    void Refresh(const Args& args);
    /// Up to what the purse holds, while coins fly there.
    void CountFrom(int before);
    void Stop() { coinFly.KillAnimaSqe(); }

    // --- its button ---
    Outlet<Button> btnAddCoin;
    /// Shown where it leads on: not on a page of the shop that still sells something, nor when nothing is left.
    void RefreshButton();
    void RefreshButton(bool shopShown) { isShopShown = shopShown, RefreshButton(); }
    /// To the skins that cost coins. `turnToShop` brings the shop's page.
    void GoShopping(const std::function<void()>& turnToShop);

private:
    static SkinUIPageType PageWithCoinSkins();

    Outlet<Text> texCoinNum;
    Outlet<SceneObject> imgIcon, objFlyCoins;
    FlyCoinAnima coinFly;
    Tween coinCount;
    bool isShopShown = false;
};

}  // namespace DrombPuzzle::UI::MainMenu
