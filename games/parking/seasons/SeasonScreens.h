#pragma once
#include "games/parking/seasons/SeasonItems.h"
#include "games/parking/toolkit/LevelCover.h"

namespace Proj_Tavik::UI::ActivityMenu {

using MainMenu::ValentineChallengeItem, MainMenu::ValentineSignInItem;

/// The main screen of a season: a present on each of the first three days, and two levels that give looks. All seasons
/// look alike.
class VActivityUI : public LevelCover {
public:
    explicit VActivityUI(int activity = 2001015) : activityID(activity) {}
    void InitializeComponent() override;
    void OpenLater() override;
    std::string UIPath() const override { return "ActivityMenu/VActivityUI"; }

private:
    int Days() const;
    void ShowSignIn();
    void ShowPresent();

    const int activityID;
    std::vector<Ref<ValentineSignInItem>> signInItems;
    Outlet<Text> title{this, "title"};
    Outlet<Button> btnBack{this, "btnBack"};
    Outlet<Text> NumText{this, "NumText"};
    Outlet<SceneObject> SignInTemplate{this, "ValentineSignInItem"};
    Outlet<SceneObject> ChallengeTemplate{this, "ValentineChallengeItem"};
    Outlet<SceneObject> loginPartContainer{this, "loginPartContainer"};
    Outlet<SceneObject> flashPartContainer{this, "flashPartContainer"};
    Outlet<SceneObject> hasNotAccept{this, "hasNotAccept"};
    Outlet<SceneObject> hasAccept{this, "hasAccept"}, Taken{this, "Taken"}, TooLate{this, "TooLate"};
    Outlet<Button> btnAccept{this, "btnAccept"};
    Outlet<UIVideoBtn> btnADDoubleAccept{this, "btnADDoubleAccept"};
    Outlet<SceneObject> Image{this, "Image"};
};

/// Announces a season.
class VActivityWarmUpUI : public LevelCover {
public:
    explicit VActivityWarmUpUI(int activity = 2001015, EUINode node = EUINode::UIPopup)
        : LevelCover(node), activityID(activity) {}
    void InitializeComponent() override;
    std::string UIPath() const override { return "ActivityMenu/VActivityWarmUpUI"; }

private:
    Routine CountDown();

    const int activityID;
    std::optional<int64_t> start;
    Outlet<Text> title{this, "title"};
    Outlet<Button> btnBgImage{this, "btnBgImage"};
    Outlet<Text> timeCountText{this, "timeCountText"};
    Outlet<Button> btnGood{this, "btnGood"};
};

/// The look that a season's level gave. [skin id]
class VActivityEndUI : public ParkingScreen {
public:
    void OpenLater() override;

private:
    void Accept();
    Outlet<Button> btnAccept{this, "btnAccept"};
    Outlet<engine::Image> ImageSmall{this, "ImageSmall"};
};

/// The circus's entry beside the board.
class ActivityUI : public ParkingScreen {
public:
    void InitializeComponent() override;
    void Dispose() override;

private:
    void OnTime(const Args& args);
    void RefreshDot();
    Outlet<SceneObject> obj{this, "obj"};
    Outlet<SceneObject> CircusDot{this, "CircusDot"};
    Outlet<Button> btnCircusAct{this, "btnCircusAct"};
    Outlet<Text> NoticeText{this, "NoticeText"};
    Outlet<Text> TimeCountText{this, "TimeCountText"};
};

// The seasons; all but the circus are over.
struct CActivityUI : VActivityUI {
    CActivityUI() : VActivityUI(2001017) {}
};
struct AActivityUI : VActivityUI {
    AActivityUI() : VActivityUI(2001013) {}
};
struct EActivityUI : VActivityUI {
    EActivityUI() : VActivityUI(2001012) {}
};
struct HActivityUI : VActivityUI {
    HActivityUI() : VActivityUI(2001009) {}
};
struct SActivityUI : VActivityUI {
    SActivityUI() : VActivityUI(2001016) {}
};
struct TActivityUI : VActivityUI {
    TActivityUI() : VActivityUI(2001010) {}
};
struct CActivityWarmUpUI : VActivityWarmUpUI {
    CActivityWarmUpUI() : VActivityWarmUpUI(2001017, EUINode::UIWindow) {}
};
struct AActivityWarmUpUI : VActivityWarmUpUI {
    AActivityWarmUpUI() : VActivityWarmUpUI(2001013) {}
};
struct EActivityWarmUpUI : VActivityWarmUpUI {
    EActivityWarmUpUI() : VActivityWarmUpUI(2001012) {}
};
struct HActivityWarmUpUI : VActivityWarmUpUI {
    HActivityWarmUpUI() : VActivityWarmUpUI(2001009, EUINode::UIWindow) {}
};
struct SActivityWarmUpUI : VActivityWarmUpUI {
    SActivityWarmUpUI() : VActivityWarmUpUI(2001016) {}
};
struct TActivityWarmUpUI : VActivityWarmUpUI {
    TActivityWarmUpUI() : VActivityWarmUpUI(2001010) {}
};

}  // namespace Proj_Tavik::UI::ActivityMenu
