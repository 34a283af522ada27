#pragma once
#include "games/watersort/runs/Competition.h"
#include "games/watersort/services/EventPopUI.h"
#include "games/watersort/toolkit/PooledItems.h"
#include "shell/widgets/MidLayoutMono.h"

namespace DrombPuzzle::UI::MainMenu {

/// One who takes part. Many others, each with face, frame and name, run through an opponent's window until he stops
/// there.
class PlayerRaceBigItem : public PooledItem {
public:
    void SetData(const RaceJointData& info, int others);
    void Recycle() override;

    Outlet<Image> Img_country{this, "Img_country"};
    Outlet<Image> img_countryTemp01{this, "img_countryTemp01"};  // the next face
    Outlet<Image> imgFrame{this, "imgFrame"};                    // around whoever runs past
    Outlet<SceneObject> imgPLayerBg{this, "imgPLayerBg"};
    Outlet<Text> texName{this, "texName"};

private:
    Tween reel;
};

/// Invites to the race or the championship, with the opponents that it will have.
class RaceStartUI : public EventPopUI {
public:
    void Awake() override;
    void Refresh() override;
    void CloseBefore() override;

    Outlet<Text> texTitle{this, "texTitle"};
    Outlet<Text> texTip{this, "texTip"};
    Outlet<Text> texLevel{this, "texLevel"};
    Outlet<MidLayoutMono> objFacts{this, "objFacts"};  // where it ends, and the first prize
    Outlet<Text> texCoinNum{this, "texCoinNum"};
    Outlet<SceneObject> objPlayer{this, "objPlayer"};
    Outlet<Image> imgRank{this, "imgRank"};
    Outlet<Button> btnStart{this, "btnStart"};

protected:
    void RegisterClickEvents() override;

private:
    void ShowPlayer(PlayerRaceBigItem& item, const RaceJointData& info);

    PooledItems<PlayerRaceBigItem> raceItems;
    size_t opponents = 0;
};

}  // namespace DrombPuzzle::UI::MainMenu
