#pragma once
#include "games/parking/toolkit/ParkingScreen.h"

namespace Proj_Tavik::UI::MainMenu {

/// What lies over the board in the modes beside the normal levels: the level's name, what is left of moves and time,
/// and the way back.
class LevelBar : public ParkingScreen {
public:
    void OpenLater() override;

protected:
    /// The parts' names, and the messages that tell of changes.
    struct Names {
        const char *title, *steps, *time, *quit, *stepsChanged, *timeChanged;
    };
    explicit LevelBar(const Names& names);

    virtual std::string Title() const = 0;
    virtual std::string StepsText(int steps) const;
    virtual void Quit();
    /// The level waits for the bar itself, which goes on taking taps.
    virtual bool HoldsLevel() const { return false; }

private:
    Routine GiveWay();
    void RefreshSteps();
    void RefreshTime();

    const Names names;
    Outlet<Text> title, steps, time;
    Outlet<Button> quit;
    Outlet<Button> btn_pause{this, "btn_pause"};
};

}  // namespace Proj_Tavik::UI::MainMenu
