#pragma once
#include "common/game/BoardHold.h"
#include "games/parking/toolkit/ParkingScreen.h"

namespace Proj_Tavik {

/// A screen in front of a level. The board waits, and its entries stand aside, until it has gone.
class LevelCover : public ParkingScreen {
public:
    void InitializeComponent() override {
        ParkingScreen::InitializeComponent();
        MsgDispatcher::SendMessage(Msg::OnFullScreenUIOpen);
    }

protected:
    using ParkingScreen::ParkingScreen;

private:
    CommonGameModule::BoardHold hold;
};

/// Nothing can be tapped while one of these is there: keep it in a routine, and taps come back however that ends.
struct InputMask {
    InputMask() { MsgDispatcher::SendMessage(Msg::ShowMaskView); }
    InputMask(const InputMask&) = delete;
    ~InputMask() { MsgDispatcher::SendMessage(Msg::HideMaskView); }
};

}  // namespace Proj_Tavik
