#pragma once
#include "games/parking/race/RaceControl.h"
#include "games/parking/toolkit/LevelCover.h"

namespace Proj_Tavik::UI::MainMenu {

/// A lane with one racer's car; the first three lead to a chest.
class DetailItem : public BaseItem {
public:
    void SetData(const RaceProgressData& racer);
    void SetBoxState(int place, const RaceProgressData& racer);

private:
    Outlet<Image> Img_country{this, "Img_country"};
    Outlet<SceneObject> Own{this, "Own"};  // marks the player
    Outlet<Text> Name{this, "Name"};
    Outlet<Slider> LevelProgress{this, "LevelProgress"};
    Outlet<Image> ImgCar{this, "ImgCar"};
    Outlet<Image> ImgRewardBox{this, "ImgRewardBox"};
    Outlet<Text> Txt_Reward{this, "Txt_Reward"};
};

/// The whole race while it runs, the leader above.
class RaceDetailUI : public LevelCover {
public:
    void InitializeComponent() override;
    void OpenLater() override;

private:
    void OnRaceProgressRefresh();

    std::vector<Ref<DetailItem>> detailItems;
    Outlet<Text> Txt_StartLevel{this, "Txt_StartLevel"};
    Outlet<Text> Txt_GoalLevel{this, "Txt_GoalLevel"};
    Outlet<Text> Txt_DesGoalLevel{this, "Txt_DesGoalLevel"};
    Outlet<SceneObject> Race{this, "Race"};
    Outlet<SceneObject> itemTemplate{this, "DetailItem"};
    Outlet<Button> Btn_Ok{this, "Btn_Ok"};
    Outlet<Button> Btn_Close{this, "Btn_Close"};
};

}  // namespace Proj_Tavik::UI::MainMenu
