#pragma once
#include "framework/core/SingleClass.h"
#include "games/watersort/ranking/RankItemData.h"
#include "games/watersort/toolkit/PooledItems.h"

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
    std::vector<std::string> TakenNames() const;

    std::vector<RankItemData> rows;  // from the top
    UI::MainMenu::PooledItems<UI::MainMenu::RankItem> rankItems;
    bool isInLoadItem = false;
};

}  // namespace DrombPuzzle
