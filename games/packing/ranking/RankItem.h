#pragma once
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "framework/ui/BaseItem.h"
#include "games/packing/ranking/RankLists.h"

namespace Proj_Sarn {

/// A row of the ranking as it is seen. The player's is larger, has another ground, and tells what the level has
/// brought.
class RankItem : public GameFramework::BaseItem {
public:
    void SetData(const RankItemData& data);
    void ShowRank(int rank);
    void RefreshPlayerScore(const std::string& score) { texScore->SetText(score); }
    /// Badges on the player's row; none for 0.
    void ShowGains(int places, int points);

    RankItemData Data;

    Outlet<SceneObject> imgBg{this, "imgBg"}, imgPlayerBg{this, "imgPlayerBg"}, imgAddRankBg{this, "imgAddRankBg"},
        imgAddStarBg{this, "imgAddStarBg"};
    Outlet<Text> texRank{this, "texRank"}, textAddRank{this, "textAddRank"}, texPlayerName{this, "texPlayerName"},
        textAddStar{this, "textAddStar"}, texScore{this, "texScore"};
    Outlet<Image> imgCountry{this, "imgCountry"}, imgStar{this, "imgStar"};
};

}  // namespace Proj_Sarn
