#pragma once
#include "common/wheel/Wheel.h"
#include "framework/core/SingleClass.h"
#include "games/watersort/gifts/WheelItem.h"

namespace DrombPuzzle {

namespace UI::MainMenu {
class WheelRewardUI;
}

/// Lays out the daily wheel and turns it: the prize is drawn first, and the wheel stops there.
class WheelRewardUICtrl : public GameFramework::SingleClass<WheelRewardUICtrl> {
public:
    void StartLoadWheelItems(SceneObject* disc, std::function<void()> loaded);
    /// The prize is the player's at once: an app that ends before the wheel stands takes nothing away.
    void Draw(bool isFree);
    /// Spins to what was drawn. `stopped` follows when the wheel stands and its prize shows.
    void StartRot(SceneObject* disc, std::function<void()> stopped);
    void CloseUIBefore();
    UI::MainMenu::WheelRewardUI* wheelRewardUI() const;

    /// How the wheel turns from an angle until the slot is under the pointer: by the settings, then evenly to rest.
    static CommonGameModule::SpinPlan PlanSpin(float startAngle, const CommonGameModule::Wheel& wheel, int slot);

private:
    CommonGameModule::Wheel wheel{.slots = 8, .clockwise = true};
    UI::MainMenu::PooledItems<UI::MainMenu::WheelItem> wheelItems;
    int slot = 0;  // of what was drawn last
    WheelComRewardData reward;
    Tween spin;
};

}  // namespace DrombPuzzle
