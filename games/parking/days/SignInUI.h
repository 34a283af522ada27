#pragma once
#include "engine/anim/ClipPlayer.h"
#include "framework/core/time/DateTime.h"
#include "games/parking/data/MetaRows.h"
#include "games/parking/toolkit/ParkingScreen.h"
#include "shell/widgets/DynamicList.h"
#include "shell/widgets/StateComponent.h"

namespace Proj_Tavik::UI::MainMenu {

enum class SignInStatus : int { None, Current, Done };
struct SignInData {
    int day = 1;
    SignInStatus status = SignInStatus::None;
    SignInConfig config;
};

/// One of the first six days.
class SignInItem : public UIComponment::DynamicBaseItem {
public:
    void InitializeComponent() override;
    void OnCreate(IDynamicListProvider& provider) override {
        dataList = static_cast<DynamicListProvider<SignInData>*>(&provider);
    }
    void OnRenderer(int index) override;

private:
    void OnDayClick();
    void SetStatus(SignInStatus status);

    SignInData data;
    Ref<DynamicListProvider<SignInData>> dataList;
    Outlet<Text> txt_day{this, "txt_day"};
    Outlet<Text> txt_gold{this, "txt_gold"};
    Outlet<StateComponent> state{this, "state"};
    Outlet<ClipPlayer> Done{this, "Done"};
};

/// Seven days of gold, then from the beginning; a missed day changes nothing. It closes itself once today's is taken.
class SignInUI : public ParkingScreen {
public:
    SignInUI() : ParkingScreen(EUINode::UIPopup) {}
    void OpenLater() override;

    /// Takes today's gold, which flies off from there.
    void OnSignIn(SceneObject* from);

private:
    void SignInDay7();
    Routine CloseLater();

    DynamicListProvider<SignInData> days;
    bool taken = false;
    GameFramework::DateTime openedAt;
    Outlet<Text> gold_Text{this, "gold_Text"};
    Outlet<DynamicList> dynamicList{this, "dynamicList"};
    Outlet<Text> txt_day7{this, "txt_day7"};
    Outlet<Text> txt_gold7{this, "txt_gold7"};
    Outlet<Button> btn_day7{this, "btn_day7"};
    Outlet<engine::Image> Image{this, "Image"};
    Outlet<SceneObject> eff{this, "eff"};
    Outlet<engine::Image> gold_fly_end_Img{this, "gold_fly_end_Img"};
};

}  // namespace Proj_Tavik::UI::MainMenu
