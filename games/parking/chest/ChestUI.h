#pragma once
#include "engine/anim/ClipPlayer.h"
#include "games/parking/toolkit/ParkingScreen.h"
#include "games/parking/toolkit/RewardView.h"

namespace Proj_Tavik::UI::MainMenu {

/// One of nine chests. What it holds is the player's with the tap; he sees it a moment later.
class ChestItem : public ParkingItem {
public:
    struct ChestItemData {
        int id = 0;      // the kind of its reward
        int reward = 0;  // how many
        bool isOpen = false;
    };
    void InitializeComponent() override;
    void Dispose() override;
    void SetData(int kind, int amount) { Data = {kind, amount}; }
    bool IsOpen() const { return Data.isOpen; }
    bool IsOpening() const { return Data.isOpen && !shown; }

private:
    void OnClickItem();
    void TakeBestReward();
    Routine OpenBox();

    ChestItemData Data;
    bool shown = false, isBest = false;
    int effectId = 0;
    Outlet<Button> btn_box{this, "btn_box"};
    Outlet<ClipPlayer> Img_box{this, "Img_box"};
    Outlet<Image> Img_reward{this, "Img_reward"};
    Outlet<Text> Txt_reward{this, "Txt_reward"};
    Outlet<SceneObject> Eff{this, "Eff"};
};

/// Three keys open three of nine chests; three more keys come for a video. A key that isn't used is kept.
class ChestUI : public ParkingScreen {
public:
    void InitializeComponent() override;
    void OpenLater() override;
    void CloseBefore() override;
    void Dispose() override;

    void OnOpened();
    void OnKeyConsumed();
    void GetGold(SceneObject* from);
    /// The best prize has come out of a chest: the plate that promised it says so.
    void CelebrateBest();

private:
    void ShowBestReward();
    void CreateChestItems();
    void UpdateChestData();
    void ShowKeys();
    void OnKeysCame();
    void OnClickContinue();

    int celebration = 0;  // an effect
    std::vector<Ref<ChestItem>> chestItems;
    Outlet<Text> texCoinNum{this, "texCoinNum"};
    Outlet<SceneObject> Img_Coin{this, "Img_Coin"};
    Outlet<Image> SkinIcon{this, "SkinIcon"};
    Outlet<SceneObject> Gold_Icon{this, "Gold_Icon"};
    Outlet<Text> Txt_reward{this, "Txt_reward"};
    Outlet<SceneObject> ChestTemplate{this, "ChestItem"};
    Outlet<SceneObject> ItemParent{this, "ItemParent"};
    Outlet<SceneObject> Txt_ChestTips{this, "Txt_ChestTips"};
    Outlet<SceneObject> Go_Key{this, "Go_Key"};
    Outlet<SceneObject> Btn{this, "Btn"};
    Outlet<UIVideoBtn> Btn_WatchVideo{this, "Btn_WatchVideo"};
    Outlet<Button> Btn_Continue{this, "Btn_Continue"};
    Outlet<Button> Btn_Continue_Center{this, "Btn_Continue_Center"};
};

}  // namespace Proj_Tavik::UI::MainMenu
