#pragma once
#include "common/tasks/TaskRecords.h"
#include "engine/anim/ClipPlayer.h"
#include "games/parking/tasks/DailyTaskItem.h"
#include "games/parking/toolkit/widgets/ButtonPro.h"
#include "games/parking/toolkit/widgets/UIProgress.h"

namespace Proj_Tavik::UI::MainMenu {

/// A box that the points of tasks open. Before that, a tap looks into it.
class DailyBoxBase : public ParkingItem {
public:
    struct BoxItemData {
        int id = 0;  // its place, from 1
        TaskTP taskTp = TaskTP::dailyTask;
        CommonGameModule::Activity::Task::LivenessItemData livenessItemData;
    };

    void InitializeComponent() override;
    void SetData(const BoxItemData& shown);
    void HideBoxRewrd();

protected:
    virtual void ShowBox();
    void OnClickItem();
    bool Reached() const { return Way() >= 1; }
    /// How much of the way there is done; 1 and more: it can be opened.
    float Way() const;
    BoxItemData Data;

private:
    void ShowReward();

    Outlet<Text> livenessText_Off{this, "livenessText_Off"};
    Outlet<SceneObject> Reached_On{this, "Reached_On"};
    Outlet<Image> Img_BoxOff{this, "Img_BoxOff"};
    Outlet<Image> Img_BoxOn{this, "Img_BoxOn"};
    Outlet<Button> Btn_RewardShow{this, "Btn_RewardShow"};
    Outlet<SceneObject> RewardShow{this, "RewardShow"};
    Outlet<Image> SkinReward_Icon{this, "SkinReward_Icon"};
};

/// In the first layout: a ring around its number fills up, and the whole box gives way under the finger.
class DailyBoxItem : public DailyBoxBase {
public:
    void InitializeComponent() override;

protected:
    void ShowBox() override;

private:
    Outlet<ButtonPro> Btn_Box{this, "Btn_Box"};
    Outlet<Text> livenessText_On{this, "livenessText_On"};  // its number, once it is empty
    Outlet<UIProgress> Img_Ring{this, "Img_Ring"};
};

/// As the game shows it.
class DailyBoxNewItem : public DailyBoxBase {
public:
    void InitializeComponent() override {
        DailyBoxBase::InitializeComponent();
        AddClick(Btn_Box, &DailyBoxNewItem::OnClickItem);
    }

private:
    Outlet<Button> Btn_Box{this, "Btn_Box"};
};

}  // namespace Proj_Tavik::UI::MainMenu
