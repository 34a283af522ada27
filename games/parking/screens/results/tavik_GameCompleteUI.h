#pragma once
#include "engine/canvas/Groups.h"
#include "games/parking/toolkit/ParkingScreen.h"

namespace Proj_Tavik::UI::MainMenu {

/// A result with the town's tasks below it: so far only its parts, as no level leads there.
class tavik_GameCompleteUI : public ParkingScreen {
private:
    Outlet<SceneObject> content{this, "content"};
    Outlet<Text> title_txt{this, "title_txt"};
    Outlet<SceneObject> add_gold{this, "add_gold"};
    Outlet<Text> add_gold_Text{this, "add_gold_Text"}, gold_Text{this, "gold_Text"};
    Outlet<Image> flyGold{this, "flyGold"}, gold_fly_end_Img{this, "gold_fly_end_Img"};
    Outlet<AlphaGroup> gold{this, "gold"};
    Outlet<SceneObject> envGo{this, "envGo"};
    Outlet<Image> envImage{this, "envImage"};
    Outlet<Slider> env_Slider{this, "env_Slider"};
    Outlet<Text> env_slider_text{this, "env_slider_text"};
    Outlet<SceneObject> InformationFlowRoot{this, "InformationFlowRoot"};
    Outlet<SceneObject> TaskItem{this, "TaskItem"}, TaskItem2{this, "TaskItem2"}, TaskItem3{this, "TaskItem3"};
    Outlet<Button> btn_continue{this, "btn_continue"};
    Outlet<Text> btn_continue_Text{this, "btn_continue_Text"};
};

}  // namespace Proj_Tavik::UI::MainMenu
