#pragma once
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/tween/Tween.h"
#include "framework/core/time/NormalTimeHelper.h"
#include "framework/ui/BaseItem.h"
#include "games/watersort/runs/Competition.h"

namespace DrombPuzzle::UI::MainMenu {

/// The face of one who takes part in the race, with his place.
class PlayerRaceItem : public GameFramework::BaseItem {
public:
    void SetData(const RaceJointData& info);
    void MoveTo(float height, float delay);
    std::string infoName = "-";  // of the one whose face it is

    Outlet<SceneObject> imgName{this, "imgName"};  // marks the player
    Outlet<Image> Img_country{this, "Img_country"}, imgFrame{this, "imgFrame"};
    Outlet<Image> Img_rank{this, "Img_rank"};
    Outlet<Text> texRank{this, "texRank"};

private:
    Tween move;
};

/// The race beside the path of levels: who has won more of them is higher up. The object below is copied for each face.
class RaceTrack : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override { timer.RemoveTimeCount(); }

private:
    void Refresh();
    PlayerRaceItem* FaceOf(const RaceJointData& one) const;
    std::vector<Ref<PlayerRaceItem>> playerRaceItems;
    std::string standings;  // as they are shown
    GameFramework::NormalTimeHelper timer{GameFramework::TimeType::EverySec};
};

}  // namespace DrombPuzzle::UI::MainMenu
