#pragma once
#include "games/parking/race/RaceControl.h"
#include "games/parking/toolkit/ParkingScreen.h"

namespace Proj_Tavik::UI::MainMenu {

/// A racer's flag. Those of the others are drawn as if by chance: flags run past, ever slower, until theirs stands
/// there.
class RaceStartItem : public BaseItem {
public:
    void SetData(const RaceProgressData& racer);
    /// Up to that part of the way, at whose end the racer has his name. The player's flag is there from the start.
    void Spin(float part);

private:
    static constexpr int Flags = 4;
    Image* Flag(int index);
    std::string name;
    bool spins = false;
    Outlet<Text> Txt_Name{this, "Txt_Name"};
};

/// Asks the player to a race.
class RaceStartUI : public ParkingScreen {
public:
    RaceStartUI() : ParkingScreen(EUINode::UIPopup) {}
    void OpenLater() override;

private:
    void BuildStartItems();
    /// The buttons work once it is known who races; whoever doesn't want to wait for that taps.
    void SetCanClickStart(bool can);

    bool CanClickStart = false;
    Tween spin;  // of all flags
    std::vector<Ref<RaceStartItem>> racers;
    Outlet<SceneObject> RankAnimation{this, "RankAnimation"};
    Outlet<SceneObject> itemTemplate{this, "RaceStartItem"};
    Outlet<Text> Txt_Des{this, "Txt_Des"};
    Outlet<Text> Txt_GoalLevel{this, "Txt_GoalLevel"};
    Outlet<SceneObject> Prizes{this, "Prizes"};
    Outlet<Button> Btn_Start{this, "Btn_Start"};
    Outlet<Button> Btn_Close{this, "Btn_Close"};
};

}  // namespace Proj_Tavik::UI::MainMenu
