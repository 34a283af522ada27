#pragma once
#include "common/wheel/Wheel.h"
#include "framework/core/pools/PooledRows.h"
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
    /// Spins once. `stopped` follows when the wheel stands and its prize shows.
    void StartRot(SceneObject* disc, std::function<void()> stopped, bool isFree);
    void CloseUIBefore();
    UI::MainMenu::WheelRewardUI* wheelRewardUI() const;

    /// How the wheel turns from an angle until that slot is under the pointer: as the settings say, then evenly to rest.
    static CommonGameModule::SpinPlan PlanSpin(float startAngle, const CommonGameModule::Wheel& wheel, int slot);

private:
    CommonGameModule::Wheel wheel{.slots = 8, .clockwise = true};
    std::vector<Ref<UI::MainMenu::WheelItem>> wheelItems;
    GameFramework::ObjectPool::PooledRows rows;
    Tween spin;
};

}  // namespace DrombPuzzle
