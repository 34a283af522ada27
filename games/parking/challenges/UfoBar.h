#pragma once
#include "games/parking/street/NPCControl.h"
#include "games/parking/toolkit/LevelBar.h"

namespace Proj_Tavik::UI::BusMenu {

/// Over somebody on the board: a tap has him lifted off.
class showNpcItem : public ParkingItem {
public:
    void SetData(NPCControl& person, std::function<void(NPCControl&)> chosen);
    void Place();

private:
    Ref<NPCControl> npc;
    Outlet<Button> Img_showNPC{this, "Img_showNPC"};
};

/// A bar with UFOs: each lifts one person off the board, who is chosen while the game waits.
class UfoBar : public MainMenu::LevelBar {
public:
    void OpenLater() override;

protected:
    using LevelBar::LevelBar;
    /// Whether there are any in this level.
    virtual bool HasUfos() const = 0;
    /// To who has never used one: the level waits until he does. Not where nobody could be lifted: he would be stuck.
    Routine ExplainUfos();
    void Quit() override;
    /// For a UFO.
    bool HoldsLevel() const override { return IsLifting() || (MaskBg && MaskBg->ActiveSelf()); }

private:
    void RefreshUfo();
    void Choose();
    void StopChoosing();
    void Send(NPCControl& person);
    Routine Wait();
    bool IsChoosing() const { return !markers.empty(); }
    /// Until he is up no other one is sent or bought, and nobody leaves.
    bool IsLifting() const { return lifted && lifted->Owner()->ActiveSelf(); }
    bool CanHelp() const;

    std::vector<Ref<showNpcItem>> markers;
    Ref<NPCControl> lifted;
    Outlet<SceneObject> Go_UFO{this, "Go_UFO"}, Go_showNPC{this, "Go_showNPC"}, marker{this, "showNpcItem"};
    Outlet<Button> Btn_UFO{this, "Btn_UFO"}, Btn_addUFO{this, "Btn_addUFO"}, Btn_cancelUse{this, "Btn_cancelUse"};
    Outlet<SceneObject> MaskBg{this, "MaskBg"}, Img_ufoNum{this, "Img_ufoNum"};
    Outlet<SceneObject> Img_guideDialog{this, "Img_guideDialog"}, Img_ufoDialog{this, "Img_ufoDialog"};
    Outlet<Text> Txt_ufoNum{this, "Txt_ufoNum"};
};

}  // namespace Proj_Tavik::UI::BusMenu
