#pragma once
#include "games/parking/toolkit/ParkingScreen.h"
#include "games/parking/travel/CardItem.h"

namespace Proj_Tavik::UI::MainMenu {

/// A set of postcards, and the look that it brings.
class PostcardItem : public BaseItem {
public:
    void SetData(int type);

private:
    void RefreshStatus();
    int typeId = 0;
    Outlet<Text> Txt_type{this, "Txt_type"};
    Outlet<SceneObject> Go_postcard{this, "Go_postcard"};
    Outlet<SceneObject> cardTemplate{this, "CardItem"};
    Outlet<Image> Img_reward{this, "Img_reward"};
    Outlet<SceneObject> Img_Lock{this, "Img_Lock"}, Img_Getreward{this, "Img_Getreward"}, Rp{this, "Rp"};
    Outlet<Button> Btn_getReward{this, "Btn_getReward"};
};

/// The album of the journey.
class PostCardUI : public ParkingScreen {
public:
    void OpenLater() override;
    void CloseBefore() override;

private:
    Outlet<Button> btn_cancel{this, "btn_cancel"};
    Outlet<ScrollView> sets{this, "ScrollView"};
    Outlet<SceneObject> itemTemplate{this, "PostcardItem"};
};

}  // namespace Proj_Tavik::UI::MainMenu
