#pragma once
#include "engine/anim/ClipPlayer.h"
#include "games/parking/race/RaceControl.h"
#include "games/parking/toolkit/ParkingScreen.h"

namespace Proj_Tavik::UI::MainMenu {

/// Where one of the racers is.
class ProgressItem : public BaseItem {
public:
    void SetData(const RaceProgressData& racer);
    void SetRank(int place, const RaceProgressData& racer);

private:
    Outlet<Image> Img_Flag{this, "Img_Flag"};
    Outlet<Image> Img_Rank{this, "Img_Rank"};
    Outlet<Text> Txt_Rank{this, "Txt_Rank"};
    Outlet<Text> Txt_Name{this, "Txt_Name"};
    Outlet<Slider> Slider_{this, "Slider"};
    Outlet<SceneObject> Own{this, "Own"};  // marks the player
};

/// The race at the upper edge of a level, the leader at the right. It goes aside for the first move.
class ProcessBarUI : public ParkingScreen {
public:
    void OpenLater() override;

private:
    void BuildProgressItems();
    void OnRaceProgressRefresh();
    void SetInitState(bool shown);

    OrderedMap<int, Ref<ProgressItem>> progressItems;  // by country
    bool barHidden = true;
    Outlet<ClipPlayer> ProcessBarAni{this, "ProcessBarAni"};
    Outlet<SceneObject> PlayerInfos{this, "PlayerInfos"};
    Outlet<SceneObject> itemTemplate{this, "ProgressItem"};
};

}  // namespace Proj_Tavik::UI::MainMenu
