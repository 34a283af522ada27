#pragma once
#include "games/parking/data/MetaRows.h"
#include "games/parking/toolkit/ParkingScreen.h"
#include "shell/widgets/StateComponent.h"

namespace Proj_Tavik::UI::MainMenu {

enum class VSignInStatus : int { Current, Other, CurrentDone, OtherDone, PassNoDone };

/// A day of a season with its present.
class ValentineSignInItem : public ParkingItem {
public:
    void SetData(int dayIndex, int activityID);

private:
    VSignInStatus Status(int dayIndex, int activityID) const;
    Outlet<Text> txt_day{this, "txt_day"};
    Outlet<Text> txt_gold{this, "txt_gold"};
    Outlet<SceneObject> gold{this, "gold"};
    Outlet<Image> OtherReward{this, "OtherReward"};
    Outlet<StateComponent> state{this, "state"};
};

/// A level of a season, and the look that it gives.
class ValentineChallengeItem : public ParkingItem {
public:
    void InitializeComponent() override;
    void SetData(const VChallengeLevelConfig& row, int activityID);
    std::function<void()> onStarted;

private:
    void StartChallenge();
    int challengeID = 0, activityID = 0;
    Outlet<Text> titleText{this, "titleText"};
    Outlet<Image> skinImage{this, "skinImage"};
    Outlet<SceneObject> hasNotFinish{this, "hasNotFinish"};
    Outlet<SceneObject> hasFinish{this, "hasFinish"};
    Outlet<Button> btnChallenge{this, "btnChallenge"};
};

}  // namespace Proj_Tavik::UI::MainMenu
