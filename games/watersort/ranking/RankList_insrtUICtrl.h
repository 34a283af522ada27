#pragma once
#include "framework/core/pools/PooledRows.h"
#include "framework/core/SingleClass.h"
#include "games/watersort/ranking/RankItemData.h"

class VerticalLayout_M;

namespace DrombPuzzle {

namespace UI::MainMenu {
class RankItem;
}

/// The list of ranks around the player, for whichever screen shows it, and his name there.
class RankList_insrtUICtrl : public GameFramework::SingleClass<RankList_insrtUICtrl> {
public:
    RankList_insrtUICtrl();

    const int upNum, downNum;  // rows above and below the player
    const int changeNameCoin;  // what another name costs, after the first one

    void InitRankList(VerticalLayout_M* layout);
    void CloseUIBefore();
    /// Gives the player another name. False where he can't pay for it.
    bool RandomPlayerName();
    /// The neighbours get new names; those that are shown, too.
    void UpdateStaticRankAIName();

protected:
    void OnDestroyed() override { CloseUIBefore(); }

private:
    void OnRankItemLoaded(SceneObject* view, size_t place);
    std::vector<std::string> TakenNames() const;

    Ref<VerticalLayout_M> rankLayout;
    std::vector<RankItemData> rows;  // from the top
    std::vector<Ref<UI::MainMenu::RankItem>> rankItems;
    GameFramework::ObjectPool::PooledRows loading;
    bool isInLoadItem = false;
};

}  // namespace DrombPuzzle
