#pragma once
#include "engine/canvas/Particles.h"
#include "games/parking/toolkit/LevelCover.h"
#include "games/parking/toolkit/RewardView.h"

namespace Proj_Tavik::UI::MainMenu {

/// A station of the road trip, and what waits there.
class RoadTripItem : public ParkingItem {
public:
    struct RoadTripItemData {
        int roadID = 0;
        std::optional<RewardView> reward;  // not taken yet
    };
    void InitializeComponent() override;
    void SetData(const RoadTripItemData& data);

private:
    /// It jumps off: the car has come.
    void OnReward();

    RoadTripItemData itemData;
    Outlet<Text> txt_station{this, "txt_station"};
    Outlet<SceneObject> Prize{this, "Prize"};
    Outlet<Image> img_reward{this, "img_reward"};
    Outlet<Text> txt_count{this, "txt_count"};
};

/// Ten towns on a road, from below to above; the points of won levels drive a car from one to the next.
class RoadTripUI : public LevelCover {
public:
    void InitializeComponent() override;
    void OpenLater() override;
    void CloseBefore() override;

private:
    void CreateRoads();
    void ShowTrip();
    void OnClickStart();
    Routine Drive();
    void DriveTo(Vec2 at, Vec2 ahead);
    void PlaceCar();
    void ScrollTo(float height);
    void RefreshProgress();

    int curRoadID = 1;  // where the car is seen
    std::vector<Ref<RoadTripItem>> roadItems;
    Outlet<Text> timeCountText{this, "timeCountText"};
    Outlet<SceneObject> Time{this, "Time"};
    Outlet<SceneObject> Tip{this, "Tip"};
    Outlet<Text> txt_tipDes{this, "txt_tipDes"};
    Outlet<Button> btnStart{this, "btnStart"};
    Outlet<Button> btnChallenge{this, "btnChallenge"};
    Outlet<Button> btnExcellent{this, "btnExcellent"};
    Outlet<Button> btnClose{this, "btnClose"};
    Outlet<SceneObject> Progress{this, "Progress"};
    Outlet<Image> Img_fill{this, "Img_fill"};
    Outlet<SceneObject> img_pointer{this, "img_pointer"};
    Outlet<Text> txt_progress{this, "txt_progress"};
    Outlet<Image> img_next{this, "img_reward"};
    Outlet<ScrollView> RoadsScorllView{this, "RoadsScorllView"};
    Outlet<SceneObject> Content{this, "Content"};
    Outlet<SceneObject> startRoad{this, "startRoad"};
    Outlet<SceneObject> car{this, "TAVIK_Effect_Img_car"};
    Outlet<Particles> tuowei{this, "tuowei"};  // the dust behind it
};

}  // namespace Proj_Tavik::UI::MainMenu
