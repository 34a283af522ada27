#pragma once
#include "engine/anim/ClipPlayer.h"
#include "framework/components/VideoReward.h"
#include "framework/ui/UI.h"
#include "games/drawline/race/RaceRules.h"

namespace Proj_Quib::UI::MainMenu {

/// Lies over a level while it is played: its number, the line that is left, the way through ten levels, the race, and
/// the buttons.
class GameUI : public BaseUI {
public:
    void Awake() override;
    void OpenLater() override;
    void Refresh() override;
    void Dispose() override;
    /// Shows the race while one runs, or hides it.
    void SetActive_racePrecess(bool show);
    void RefreshRaceProcess(const Race::Ranking& ranking);

    Outlet<Button> btnSetting{this, "btnSetting"};
    Outlet<Button> Restart{this, "Restart"};
    Outlet<SceneObject> RestartHand{this, "RestartHand"};
    Outlet<Text> levelID{this, "levelID"};  // its group, two above, is for normal levels
    Outlet<GameFramework::UIVideoBtn> videoBtn{this, "videoBtn"};
    Outlet<SceneObject> GuideTxt{this, "GuideTxt"};
    Outlet<Button> btn_skin{this, "btn_skin"};
    Outlet<ClipPlayer> img_skin{this, "img_skin"};
    Outlet<SceneObject> img_redPoint{this, "img_redPoint"};
    Outlet<Text> speciallevelID{this, "speciallevelID"};  // its group, two above, is for special levels
    Outlet<Text> txtCountDown{this, "txtCountDown"};
    Outlet<GameFramework::UIVideoBtn> btnTipVideo{this, "btnTipVideo"};
    Outlet<Text> txtSpecialCaption{this, "txtSpecialCaption"};
    Outlet<Image> imgMask{this, "imgMask"};
    Outlet<Button> btnSelectLv{this, "btnSelectLv"};
    Outlet<Image> imgMapLeft{this, "imgMapLeft"};
    Outlet<Image> imgMapRight{this, "imgMapRight"};
    Outlet<SceneObject> imgMapProPar{this, "imgMapProPar"};  // ten steps
    Outlet<SceneObject> BgmapSlid{this, "BgmapSlid"};
    Outlet<SceneObject> DrawXing{this, "DrawXing"};
    Outlet<Image> imgProgress{this, "imgProgress"};
    Outlet<Image> imgXing1{this, "imgXing1"};
    Outlet<Image> imgXing2{this, "imgXing2"};
    Outlet<Image> imgXing3{this, "imgXing3"};
    Outlet<Image> imgTransition{this, "imgTransition"};
    Outlet<Image> raceProcess{this, "raceProcess"};  // five markers: the player's, then the others'

private:
    void Listen();
    void RefreshMapProgress();
    void OnDrawLineLength(float length);
    void ShowStars();
    void OnHideBgmapSlid(bool show);
    void OnGameUISpecialLevel(bool special);
    void HideHelp();
    void PointAtRestart();
    SceneObject* SkinGroup() const;
    void ShowRedPoint();
    void OnPlayTipAnim();
    void OnStopTipAnim();

    void OnRestart();
    Routine RestartSoon();
    void SkipOrRestart(bool skip);
    static void PaySkip(const std::pair<Ref<GameUI>, int>& asked);
    void OnSkinButton();

    RoutineHandle restarting;
    bool canRestart = true, raceShown = false;
    int raceTimerId = -1, starsLeft = 3;
    OrderedMap<std::string, Ref<SceneObject>> raceMarkers;
};

}  // namespace Proj_Quib::UI::MainMenu
