#pragma once
#include "games/parking/toolkit/ParkingScreen.h"

namespace Proj_Tavik::UI::MainMenu {

/// The buttons at the sides of a level that lead elsewhere, and their red dots. Each comes at its own level, and not
/// before the screen behind it exists.
class LevelEntries : public ParkingScreen {
public:
    void InitializeComponent() override;
    void OpenLater() override;
    void Dispose() override;

    /// Whether a challenge can be unlocked with the gold that there is.
    static bool CanUnlockChallenge();
    /// Whether a task of the day or the week can be completed.
    static bool isShowTaskRp();

protected:
    void RefreshEntries(int level);
    SceneObject* ChallengeEntry() const { return btn_challenge.Object(); }
    SceneObject* TaskEntry() const { return btn_dailyTasknew.Object(); }
    /// The bubble that points at one of them.
    virtual void HideGuide() = 0;

private:
    void Entry(const Outlet<Button>& button, const char* screen);
    void RefreshDots();
    void RefreshCity();
    void RefreshSkinMall();
    void RefreshChallenge();
    void RefreshTasks();
    void RefreshLuckyDraw();
    void UpdateRoadProgress();
    void OnActivityTime(const Args& args);
    void OnDisabledLuckyDraw(const Args& args);

    Outlet<Button> btn_challenge{this, "btn_challenge"};
    Outlet<SceneObject> redp_challenge{this, "redp_challenge"};
    Outlet<Button> btn_city{this, "btn_city"};
    Outlet<Image> redp_city{this, "redp_city"};
    Outlet<Button> btn_skinMall{this, "btn_skinMall"};
    Outlet<Image> skinMallRp{this, "skinMallRp"};
    Outlet<Button> btn_rank{this, "btn_rank"};
    Outlet<Button> btn_Travel{this, "btn_Travel"};
    Outlet<Image> travelRp{this, "travelRp"};
    Outlet<Button> btn_luckyDraw{this, "btn_luckyDraw"};
    Outlet<SceneObject> redp_luckyDraw{this, "redp_luckyDraw"};
    Outlet<Button> btn_dailyTasknew{this, "btn_dailyTasknew"};
    Outlet<SceneObject> dailyTaskRpnew{this, "dailyTaskRpnew"};
    Outlet<Button> btn_RoadTrip{this, "btn_RoadTrip"};
    Outlet<SceneObject> roadTripRp{this, "roadTripRp"};
    Outlet<SceneObject> roadTripProgress{this, "roadTripProgress"};
    Outlet<Image> img_roadFill{this, "img_roadFill"};
    Outlet<Text> txt_roadProgress{this, "txt_roadProgress"};
    Outlet<SceneObject> roadTripCountDown{this, "roadTripCountDown"};
    Outlet<Text> RoadTripTimeCountText{this, "RoadTripTimeCountText"};
};

}  // namespace Proj_Tavik::UI::MainMenu
