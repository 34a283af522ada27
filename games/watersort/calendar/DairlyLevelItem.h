#pragma once
#include "framework/ui/UI.h"
#include "games/watersort/rewards/ComRewardData.h"
#include "games/watersort/rewards/RewardShower.h"

namespace DrombPuzzle::UI::MainMenu {

/// A chest that opens after so many days. A tap takes what waits in it, or shows what it will hold.
class DairlyLevelItem : public BaseItem {
public:
    void Awake() override;
    void SetData(int stage, bool isGamesettle, int boxIndex);
    void RefreshProShow();
    void ShowRewardInfo(bool show);
    void Recycle();

    int levelIndex = 0;  // its stage

    Outlet<Image> imgGiftCloseIcon{this, "imgGiftCloseIcon"};
    Outlet<Image> imgGiftOpenIcon{this, "imgGiftOpenIcon"};
    Outlet<Image> imgSelect{this, "imgSelect"};
    Outlet<Text> texIndex{this, "texIndex"};
    Outlet<SceneObject> objReward{this, "objReward"};
    Outlet<SceneObject> LigEffObj{this, "LigEffObj"};
    Outlet<RewardShower> objRewardIcon01{this, "objRewardIcon01"};
    Outlet<RewardShower> objRewardIcon02{this, "objRewardIcon02"};

private:
    void ShowBoxIcons();
    void RefreshLook();
    void OnClickGift();
    bool IsWaiting() const;
    void TakeReward();

    bool isCom = false, isCur = false;  // its reward is taken; its day is reached
    int boxIndex = 1;
    std::vector<ComRewardData> rewardDatas;
    Tween ready;
};

}  // namespace DrombPuzzle::UI::MainMenu
