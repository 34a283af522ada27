#pragma once
#include "games/parking/street/LevelHold.h"
#include "games/parking/toolkit/ParkingScreen.h"

namespace Proj_Tavik {

/// A screen in front of a level. The board can't be touched until it has gone.
class LevelCover : public ParkingScreen {
public:
    void InitializeComponent() override;
    void Dispose() override;

protected:
    using ParkingScreen::ParkingScreen;
    /// Halts the running level altogether, cars that drive and its clock; not between levels, and not in the city.
    void StopTime();

private:
    bool stoppedTime = false;
    std::optional<LevelHold> hold{std::in_place};
};

/// Nothing can be tapped while one of these is there: keep it in a routine, and taps come back however that ends.
struct InputMask {
    InputMask() { MsgDispatcher::SendMessage(Msg::ShowMaskView); }
    InputMask(const InputMask&) = delete;
    ~InputMask() { MsgDispatcher::SendMessage(Msg::HideMaskView); }
};

}  // namespace Proj_Tavik
