#pragma once
#include "games/parking/toolkit/FeedAd.h"
#include "games/parking/toolkit/LevelBar.h"
#include "games/parking/travel/CardItem.h"

namespace Proj_Tavik::UI::MainMenu {

/// Over the board of a station.
class TravelLevelUI : public LevelBar {
public:
    TravelLevelUI();

protected:
    std::string Title() const override;
};

/// A piece of a postcard, or the whole card with it. Both are the player's already.
class PieceScreen : public ParkingScreen {
public:
    void OpenLater() override;

protected:
    /// The piece arrives, if there is one, and then the buttons.
    Routine Reveal();
    /// Back to the map, where the car drives on.
    void GoOn();
    virtual void Arrived() { Show(btn_Close, true); }

    ItemOutlet<CardItem> card{this, "CardItem"};
    Outlet<Text> Txt_rewardDis{this, "Txt_rewardDis"};
    Outlet<SceneObject> postcardEff{this, "postcardEff"};
    Outlet<Button> btn_Close{this, "btn_Close"};
};

/// A won station.
class TravelSuccessUI : public PieceScreen {
public:
    void InitializeComponent() override;
    void OpenLater() override;
    void CloseBefore() override;

private:
    void Arrived() override;
    FeedAd feedAd;
    Outlet<Text> gold_Text{this, "gold_Text"};
    Outlet<SceneObject> postcardCtr{this, "postcardCtr"};
    Outlet<SceneObject> Prize{this, "Prize"};
    Outlet<Text> Txt_Reward{this, "Txt_Reward"};
    Outlet<SceneObject> InformationFlowRoot{this, "InformationFlowRoot"};
    Outlet<UIVideoBtn> btn_GetAnother{this, "btn_GetAnother"};
};

/// One more piece, for a video.
class PostCardGetUI : public PieceScreen {
public:
    void OpenLater() override;
};

/// A city is reached, and pays.
class TravelToNewCityUI : public ParkingScreen {
public:
    TravelToNewCityUI() : ParkingScreen(EUINode::UIPopup) {}
    void OpenLater() override;

private:
    bool taken = false;
    Outlet<Image> Flag{this, "Flag"};
    Outlet<Text> Txt_City{this, "Txt_City"};
    Outlet<Text> Txt_Gold{this, "gold_Text"};
    Outlet<Text> Txt_Reward{this, "Txt_Reward"};
    Outlet<SceneObject> Gold{this, "Gold"};
    Outlet<Image> flyGoldEnd{this, "gold_fly_end_Img"};
    Outlet<Button> btn_Close{this, "btn_Close"};
};

}  // namespace Proj_Tavik::UI::MainMenu
