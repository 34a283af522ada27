#pragma once
#include "engine/tween/Tween.h"
#include "games/packing/ranking/RankItem.h"

namespace Proj_Sarn {

/// The ranking on the result of a level: the player's row is lifted, the others slide past below it, and it settles at
/// its new place. A member of the screen that shows it.
///
/// All rows are a pure function of how far the list has slid, so a few of them are enough for a rise of any length.
class GameSettleUICtrl : public Object {
public:
    /// The level's points count from now on.
    void GameSettleInit(int points);
    /// Raises the player, and shows how it was before. `loaded` gets the star in his row.
    void InitRankList(SceneObject* listRoot, const SceneObject* row, const std::function<void(Vec3)>& loaded);
    /// Shows the new score and the rise, then sends `Msg::SetRankStopUIShow`.
    void Move();
    /// A step of the show on the way there. Once the player is in a hurry it ends at once, and so do all that follow.
    Tween Step(Tween step);
    void Hurry();

private:
    struct Gap {
        int at;      // below this row
        float wide;  // 0 to 1
    };
    void ApplyRankRise();
    void MakeRows(const SceneObject* row);
    void Place();
    float PlaceOfPlayer() const { return startPlace + (endPlace - startPlace) * risen; }
    Routine Climb();

    Ref<SceneObject> listRoot;
    std::vector<RankItemData> rows;    // of the others, from below
    std::vector<Ref<RankItem>> items;  // row i is shown by the item i % items.size()
    std::vector<int> shownRows;
    Ref<RankItem> playerRankItem;
    Gap left{}, taken{};                 // the player's old place, and his new one
    float startPlace = 0, endPlace = 0;  // of his row, from the bottom of the list
    float slid = 0;                      // rows
    float risen = 0;                     // 0 to 1
    int listCanShowNum = 0;
    int scoreAddValue = 0, upRankNum = 0, lastRank = 0;
    BigInteger lastScore;
    Tween running;
    bool inHurry = false;
};

}  // namespace Proj_Sarn
