#pragma once
#include "engine/canvas/Groups.h"
#include "games/parking/data/SaveRecords.h"
#include "games/parking/data/SkinRows.h"
#include "games/parking/toolkit/FeedAd.h"
#include "games/parking/toolkit/ParkingScreen.h"

namespace Proj_Tavik::UI::MainMenu {

/// A won level: its gold, and how far the next scenery is. What the two result screens have in common.
class GameCompleteUI : public ParkingScreen {
public:
    void InitializeComponent() override;
    void OpenLater() override;
    void CloseBefore() override;

protected:
    /// Whether a scenery is being earned by levels, and whether this one was the last that it took.
    enum class SkinProgress { None, Grows, Earned };
    SkinProgress ShowSkinProgress();
    void HideSkinProgress();
    void FlyGoldSoon();
    void ShowContinueLater();
    /// The way on may be taken now.
    virtual void ShowContinue() = 0;
    void GoOn();
    static bool IsCovered();  // by the screen of a new scenery

    int addMoney = 0;    // what the level pays
    int beforeGold = 0;  // as the counter shows it
    FeedAd feedAd;

    Outlet<Text> title_txt{this, "title_txt"};
    Outlet<SceneObject> add_gold{this, "add_gold"};
    Outlet<SceneObject> envGo{this, "envGo"};
    Outlet<SceneObject> InformationFlowRoot{this, "InformationFlowRoot"};

private:
    void AddGoldTween(Vec3 from);
    void FillSkinBar(float from, float to, std::function<void()> full = {});
    void OnCloseNewSkin();

    Outlet<Text> gold_Text{this, "gold_Text"};
    Outlet<Text> add_gold_Text{this, "add_gold_Text"};
    Outlet<Image> flyGold{this, "flyGold"};
    Outlet<Image> gold_fly_end_Img{this, "gold_fly_end_Img"};
    Outlet<AlphaGroup> gold{this, "gold"};
    Outlet<Image> envImage{this, "envImage"};
    Outlet<Slider> env_Slider{this, "env_Slider"};
    Outlet<Text> env_slider_text{this, "env_slider_text"};
    Outlet<SceneObject> add_roadScore{this, "add_roadScore"};
    Outlet<Text> add_roadScore_Text{this, "add_roadScore_Text"};
    Outlet<SceneObject> add_christmasItem{this, "add_christmasItem"};
};

}  // namespace Proj_Tavik::UI::MainMenu
