#pragma once
#include "games/watersort/ranking/RankPage.h"

namespace DrombPuzzle::UI::MainMenu {

/// The ranking alone, as a page beside the home screen: where neither tasks nor a collection share it.
///
/// Opened with: the page; the carousel that it lies in.
class RankList_insertUI : public BaseUI {
public:
    RankList_insertUI() : BaseUI(EUINode::UIWindow) {}
    void Awake() override;
    void Refresh() override;
    void CloseBefore() override;

    ItemOutlet<RankPage> Ranking{this, "Ranking"};
};

}  // namespace DrombPuzzle::UI::MainMenu
