#pragma once
#include "engine/anim/ClipPlayer.h"
#include "framework/components/VideoReward.h"
#include "framework/ui/UI.h"

namespace Proj_Quib::UI::MainMenu {

/// A won level: stars, coins, and a wheel that multiplies them for a video. Opened once, when the game starts, and then
/// only shown and hidden.
class VictoryUI : public BaseUI {
public:
    void Awake() override;
    void OpenLater() override;
    void Refresh() override;
    void SetVisible(bool on) override;
    /// Prepares it after a win; or leads on to what comes next: a level, a special one, a race.
    void SetActive(bool on);

    Outlet<Button> btn_Continue{this, "btn_Continue"};
    Outlet<SceneObject> caidai{this, "caidai"};
    Outlet<Text> txt_money{this, "txt_money"};
    Outlet<GameFramework::UIVideoBtn> btn_money{this, "btn_money"};  // in a group of its own
    Outlet<Text> txt_moneyValue{this, "txt_moneyValue"};
    Outlet<Text> txt_goldshow{this, "txt_goldshow"};
    Outlet<SceneObject> img_money{this, "img_money"};
    Outlet<SceneObject> img_goldshow{this, "img_goldshow"};  // in a group of its own
    Outlet<SceneObject> GoldIconItem{this, "GoldIconItem"};
    Outlet<SceneObject> imgZhuanPan{this, "imgZhuanPan"};  // the wheel, in a group with its pointer
    Outlet<Button> btn_specialContinue{this, "btn_specialContinue"};
    Outlet<Text> txt_getx5{this, "txt_getx5"};
    Outlet<SceneObject> imgZhiZheng{this, "imgZhiZheng"};
    Outlet<SceneObject> NoRepeatPart{this, "NoRepeatPart"};
    Outlet<SceneObject> RepeatLevelPart{this, "RepeatLevelPart"};
    Outlet<Button> btn_RepeatContinue{this, "btn_RepeatContinue"};
    Outlet<ClipStates> Quib_eff_ThreeStars{this, "Quib_eff_ThreeStars"};

private:
    void ApplySpecialLayout();
    void RefreshUI();
    void Begin();
    void Leave();
    Routine OfferSpecialLevelAfterRace();

    void StartPointerSpin();
    void StopPointer();
    void OnWheelStep();

    void btnContinue_Click();
    void CollectForVideo();
    void OnRepeatContinue();
    Routine Collect(int coins, int source);
    void Hurry();
    void GoOn();

    bool canCollect = true;  // once for each win
    RoutineHandle collecting;
    Tween pointerSpin;
    int wheelIndex = 0, multiplier = 1;
    int ribbonEffectId = -1;
};

}  // namespace Proj_Quib::UI::MainMenu
