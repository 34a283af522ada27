#pragma once
#include "engine/tween/Tween.h"
#include "framework/core/pools/PooledRows.h"
#include "framework/tools/BigInteger.h"
#include "games/watersort/ranking/RankItemData.h"

namespace DrombPuzzle {

namespace UI::MainMenu {
class RankItem;
}

/// The ranking on the result of a level: the player's row is lifted, the others slide past below it, and it settles at
/// its new place. A few rows are enough for a rise of any length: where each stands, and whom it shows, follows from
/// how far the list has slid.
class RankClimb : public Object {
public:
    ~RankClimb() override { CloseUIBefore(); }

    /// Raises the player where he has won the level. The list has a part "Rows" that cuts off what slides out.
    void InitRankList(SceneObject* list, const BigInteger& lastScore, bool isLevelUp);
    void CloseUIBefore();

private:
    void UpdatePlayerRank(bool isLevelUp);
    void OnRankItemSpawned(SceneObject* object, int index);
    void StartMove();
    void OnRankMoveEnd();
    void Place();
    float RowY(float row) const;
    void PlaySpecialShowAnim(float scale, float y, std::function<void()> done);

    Ref<SceneObject> list;
    std::vector<RankItemData> rankDataQueue;  // from below
    std::vector<Ref<UI::MainMenu::RankItem>> rankItems;
    std::vector<int> shown;  // whom each of them shows
    Ref<UI::MainMenu::RankItem> playerRankItem;
    GameFramework::ObjectPool::PooledRows loading;
    int lastRank = 0;
    BigInteger lastScore;
    float itemH = 0;
    float slid = 0;     // rows that have gone
    float settled = 0;  // 0 to 1: those whom the player has displaced go down by one
    Tween running, move, grow;
};

}  // namespace DrombPuzzle
