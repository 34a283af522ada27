#pragma once
#include "common/tasks/TaskRecords.h"
#include "engine/anim/ClipPlayer.h"
#include "games/parking/tasks/DailyTaskNewItem.h"

namespace Proj_Tavik::UI::MainMenu {

/// A box that the points of tasks open. Before that, a tap looks into it.
class DailyBoxNewItem : public ParkingItem {
public:
    struct BoxItemData {
        int id = 0;  // its place, from 1
        TaskTP taskTp = TaskTP::dailyTask;
        CommonGameModule::Activity::Task::LivenessItemData livenessItemData;
    };

    void InitializeComponent() override;
    void SetData(const BoxItemData& shown);
    void HideBoxRewrd();

private:
    void ShowBox();
    void OnClickItem();
    void ShowReward();
    bool Reached() const;

    BoxItemData Data;
    Outlet<Text> livenessText_Off{this, "livenessText_Off"};
    Outlet<SceneObject> Reached_On{this, "Reached_On"};
    Outlet<Image> Img_BoxOff{this, "Img_BoxOff"};
    Outlet<Image> Img_BoxOn{this, "Img_BoxOn"};
    Outlet<Button> Btn_Box{this, "Btn_Box"};
    Outlet<Button> Btn_RewardShow{this, "Btn_RewardShow"};
    Outlet<SceneObject> RewardShow{this, "RewardShow"};
    Outlet<Image> SkinReward_Icon{this, "SkinReward_Icon"};
};

}  // namespace Proj_Tavik::UI::MainMenu
