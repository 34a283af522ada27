#pragma once
#include "common/wheel/Wheel.h"
#include "framework/core/time/DateTime.h"
#include "games/parking/data/ConfigMgr.h"
#include "games/parking/data/SaveRecords.h"
#include "games/parking/tasks/DailyTaskRewardUI.h"
#include "games/parking/toolkit/LevelCover.h"

namespace Proj_Tavik::UI::MainMenu {

/// A prize on the wheel. Grey once it is won.
class LuckyItem : public BaseItem {
public:
    void SetData(const LuckyRewardConfig& row, bool best);
    void RefreshReward(const LuckyRewardConfig& row, const LuckyDrawItemData& slot);
    /// Its part of the disc, and what lies on it, where there are others than eight.
    void Fit(int slots);
    /// Lit up by the pointer.
    void SetState(bool selected);

private:
    Outlet<Image> Face{this, "Face"};
    Outlet<Image> Icon{this, "Icon"};
    Outlet<Text> Txt_RewardNum{this, "Txt_RewardNum"};
    Outlet<SceneObject> bg_Select{this, "bg_Select"};
};

/// How likely a prize is.
class LuckyDrawTipItem : public BaseItem {
public:
    void SetData(const LuckyRewardConfig& row, const RewardView& prize);

private:
    Outlet<Image> Icon{this, "Icon"};
    Outlet<Text> Txt_rewardCount{this, "Txt_rewardCount"};
};

/// The wheel of prizes: a free turn a day, then one for each video. A prize is the player's before the wheel turns.
class LuckyDrawUI : public LevelCover {
public:
    void InitializeComponent() override;
    void Refresh() override;
    void OpenLater() override;
    void Dispose() override;

private:
    void BuildWheelItems();
    void ShowPrizes();
    Routine CountDown();
    void OnNewDay();
    void StartSpin();
    Routine Spin(int slot, LuckyItemData won);
    void ShowOdds();

    CommonGameModule::Wheel wheel;
    std::vector<Ref<LuckyItem>> luckyItems;
    std::vector<Ref<LuckyDrawTipItem>> tipItems;
    bool isCanClick = false;
    int effID = 0;
    GameFramework::DateTime today;
    Outlet<Button> CloseBtn{this, "CloseBtn"};
    Outlet<Text> Txt_TimeRefresh{this, "Txt_TimeRefresh"};
    Outlet<Button> Btn_Free{this, "Btn_Free"};
    Outlet<UIVideoBtn> Btn_Video{this, "Btn_Video"};
    Outlet<UIVideoBtn> Btn_Refresh{this, "Btn_Refresh"};
    Outlet<SceneObject> Content{this, "Content"};
    Outlet<SceneObject> itemTemplate{this, "LuckyItem"};
    Outlet<SceneObject> Pointer{this, "Pointer"};
    Outlet<SceneObject> DengEff{this, "DengEff"};
    Outlet<Button> btn_tip{this, "btn_tip"};
    Outlet<SceneObject> objTip{this, "objTip"};
    Outlet<Button> MaskBg{this, "MaskBg"};
    Outlet<SceneObject> TipContent{this, "TipContent"};
    Outlet<SceneObject> tipTemplate{this, "LuckyDrawTipItem"};
};

}  // namespace Proj_Tavik::UI::MainMenu
