#pragma once
#include "games/parking/data/MetaRows.h"
#include "games/parking/tasks/DailyBoxItem.h"
#include "games/parking/toolkit/RewardView.h"

namespace Proj_Tavik::UI::MainMenu {

/// A prize of the wheel.
struct LuckyItemData {
    int RewardNum = 0;
    LuckyRewardConfig config;
};

/// What was won; its button gives it. [UI_Name of who opens it, and
/// of the tasks: DailyBoxBase::BoxItemData;
/// of the wheel: LuckyItemData, std::function<void(LuckyRewardConfig)> that gives it]
class DailyTaskRewardUI : public ParkingScreen {
public:
    DailyTaskRewardUI() : ParkingScreen(EUINode::UIPopup) {}
    void OpenLater() override;
    void Dispose() override;

protected:
    /// The wheel's row names a picture.
    virtual void ShowPrize(Image* image, const LuckyItemData& prize) const;

private:
    using BoxItemData = DailyBoxBase::BoxItemData;
    bool IsLucky() const;
    void ShowLuckyPrize(const LuckyItemData& prize);
    void ShowBox(const BoxItemData& box);
    void OnClickGet();

    int effectId = 0, gold = 0;
    bool taken = false;
    Outlet<Text> Txt_dailyGold{this, "Txt_dailyGold"};
    Outlet<Button> Btn_GetNew{this, "Btn_GetNew"};
    Outlet<SceneObject> DailyReward{this, "DailyReward"};
    Outlet<SceneObject> Reward{this, "Reward"};
    Outlet<Image> Img_SkinReward{this, "Img_SkinReward"};
    Outlet<SceneObject> WeeklyReward{this, "WeeklyReward"};
    Outlet<SceneObject> LuckyReward{this, "LuckyReward"};
    Outlet<Image> Icon{this, "Icon"};
    Outlet<Text> Txt_LuckyReward{this, "Txt_LuckyReward"};
    Outlet<Text> gold_Text{this, "gold_Text"};
    Outlet<Image> gold_fly_end_Img{this, "gold_fly_end_Img"};
};

/// As the game opens it.
class DailyTaskRewardNewUI : public DailyTaskRewardUI {
    void ShowPrize(Image* image, const LuckyItemData& prize) const override {
        RewardView{prize.config.RewardID, prize.RewardNum}.ShowIcon(image);
    }
};

}  // namespace Proj_Tavik::UI::MainMenu
