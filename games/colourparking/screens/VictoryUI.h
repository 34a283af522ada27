#pragma once
#include "games/colourparking/toolkit/CoinFlight.h"
#include "games/colourparking/toolkit/Screen.h"

namespace Proj_Pelk::UI::MainMenu {

/// "Won" or "lost", until the result's own screen comes. Argument: whether it was won.
class GameCompleteBeforeUI : public Screen {
public:
    void Awake() override;
    Outlet<Text> Title{this, "Title"};
    Outlet<SceneObject> Won{this, "Won"}, Lost{this, "Lost"};  // ribbons
};

/// The coins of a won level, times what is lit for those who watch a video, and how far the next news are. Coins that
/// weren't taken wait for the next start of the game.
class VictoryUI : public Screen {
public:
    VictoryUI() : Screen(EUINode::UIPopup) {}
    void Awake() override;
    void Dispose() override;

private:
    struct Slot {
        int times;
        Ref<SceneObject> light;
        Ref<Text> label;
    };
    void FillRoller();
    Routine Roll();
    void Light(size_t slot);
    void ShowUnlockProgress();
    void Take(int coins);
    void CloseAndComplete();

    int addMoney = 0, multipliedMoney = 0;
    int celebration = 0;  // effect
    bool rewardTaken = false;
    std::vector<Slot> slots;

    Outlet<Button> btnNext{this, "btnNext"};
    Outlet<UIVideoBtn> btnADReward{this, "btnADReward"};
    Outlet<Text> add_gold_Text{this, "add_gold_Text"}, Txt_Multiply{this, "Txt_Multiply"},
        Txt_MutiplyNum{this, "Txt_MutiplyNum"};
    Outlet<SceneObject> Img_Multiply{this, "Img_Multiply"}, Go_Multiply{this, "Go_Multiply"},
        goldIcon{this, "goldIcon"};
    Outlet<SpendCurrencyDisplay> GoldFlyEffect{this, "GoldFlyEffect"};
    Outlet<CoinsDisplay> coins{this, "CoinsDisplay"};
    Outlet<SceneObject> UnlockTip{this, "UnlockTip"};
    Outlet<Image> sliderFill{this, "sliderFill"}, UnlockIcon{this, "UnlockIcon"};
    Outlet<Text> txt_progress{this, "txt_progress"};
};

}  // namespace Proj_Pelk::UI::MainMenu
