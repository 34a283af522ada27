#pragma once
#include "games/parking/screens/results/GameCompleteUI.h"

namespace Proj_Tavik::UI::MainMenu {

/// The result with a roulette: a video multiplies the gold by what is lit.
class tavik_GameComplete_02UI : public GameCompleteUI {
public:
    void OpenLater() override;

protected:
    void ShowContinue() override;

private:
    struct Slot {
        int times;
        Ref<SceneObject> light;
        Ref<Text> label;
    };
    void SpinRoulette();
    Routine Spin();
    void Light(size_t slot);
    void Take(int gold);
    Routine FlyGoldAndGoOn();

    bool claimed = false;
    int multipliedGold = 0;
    std::vector<Slot> slots;

    Outlet<SceneObject> Img_Multiply{this, "Img_Multiply"};
    Outlet<UIVideoBtn> btn_watchVedio{this, "btn_watchVedio"};
    Outlet<Button> btn_next{this, "btn_next"};
    Outlet<Text> Txt_Gold{this, "Txt_Gold"};
    Outlet<Text> Txt_Multiply{this, "Txt_Multiply"};
};

}  // namespace Proj_Tavik::UI::MainMenu
