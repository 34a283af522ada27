#pragma once
#include "engine/anim/ClipPlayer.h"
#include "games/parking/screens/level/LevelEntries.h"

namespace Proj_Tavik::UI::MainMenu {

/// What lies over the board while a normal level is played. It stays through restarts.
class tavik_GamePlayNewUI : public LevelEntries {
public:
    void InitializeComponent() override;
    /// For each level anew.
    void Refresh() override;
    void OpenLater() override;

protected:
    void HideGuide() override { Show(Guide, false); }

private:
    Routine GiveWay();
    void BeforeFirstMove();
    /// The buttons stand as before the first move, or go aside for it.
    void SetInitState(bool beforeFirstMove);
    void InitUI();
    void RefreshSteps();
    void RefreshTime();
    void SetBtnState(bool shown);
    void BindButtons();
    static Routine ShowWay();
    void TellOfItem();
    void OnUncovered();
    void BackToMenu();
    static Routine Restart(Ref<tavik_GamePlayNewUI> screen);
    void MoveButtons(bool atOnce = false);
    void ShowGuides();
    void PointAt(const SceneObject* entry, bool atLeft, const char* title, const char* tip);
    void ShowPersonTip();
    Routine FollowPerson();
    void OnSetInitState(const Args& args);
    void OnFullScreen(bool covered);

    int levelid = 0;
    bool hasStart = false;    // the buttons have gone aside
    bool guidesWait = false;  // until other windows have closed

    Outlet<Text> level{this, "level"};
    Outlet<SceneObject> StepLimit{this, "StepLimit"};
    Outlet<Text> Txt_RemainStep{this, "Txt_RemainStep"};
    Outlet<SceneObject> TimeLimit{this, "TimeLimit"};
    Outlet<Text> Txt_RemainTime{this, "Txt_RemainTime"};
    Outlet<Button> restart{this, "restart"};
    Outlet<Button> btn_pause{this, "btn_pause"};
    Outlet<Button> btn_home{this, "btn_home"};
    Outlet<UIVideoBtn> btn_skipLevel{this, "btn_skipLevel"};
    Outlet<UIVideoBtn> btn_tips{this, "btn_tips"};
    Outlet<UIVideoBtn> btn_RemoveCar{this, "btn_RemoveCar"};
    Outlet<SceneObject> bottom{this, "bottom"};
    Outlet<SceneObject> InitState{this, "InitState"};
    Outlet<SceneObject> contentCanvasGroup{this, "contentCanvasGroup"};
    Outlet<ClipPlayer> RightBtn{this, "RightBtn"};
    Outlet<ClipPlayer> LeftBtn{this, "LeftBtn"};
    Outlet<SceneObject> Guide{this, "Guide"};
    Outlet<SceneObject> Finger{this, "Finger"};
    Outlet<Text> Txt_GuideTittle{this, "Txt_GuideTittle"};
    Outlet<Text> Txt_GuideTip{this, "Txt_GuideTip"};
    Outlet<SceneObject> NPCTip{this, "NPCTip"};
};

}  // namespace Proj_Tavik::UI::MainMenu
