#include "games/watersort/chapters/SPBlockItem_S.h"

#include "games/watersort/chapters/LevelPuzzleUICtrl.h"
#include "games/watersort/chapters/PlaxpuzzleLevelControl.h"

namespace DrombPuzzle::UI::MainMenu {

void SPBlockItem_S::SetData(int column, int row, int size, const TextureType& shape, ChapterData* chapter) {
    levelIndex = row + column * size;
    Show(column, row, size, shape, chapter);
    RefreshSelect(PlaxpuzzleLevelControl::I().curSPBlockItemIndex);
}

bool SPBlockItem_S::IsCanClick() const {
    if (!Album()) return false;
    const auto& pieces = Album()->plaxpuzzleLevelDataRecords;
    return levelIndex >= 0 && levelIndex < static_cast<int>(pieces.size()) &&
           !pieces[static_cast<size_t>(levelIndex)].isCom;
}

/// Diamonds buy it, or its level wins it.
std::pair<const char*, Color> SPBlockItem_S::Mark() const {
    return Album() && Album()->unlockDiamondNum > 0 ? std::pair("diamond", Color()) : SPBlockItem::Mark();
}

/// By its level; who buys a piece sees it come at once.
bool SPBlockItem_S::IsJustWon() {
    LevelPuzzleUICtrl& page = LevelPuzzleUICtrl::Instance();
    if (page.curComLevelBlockIndex != levelIndex || page.CurChapter() != Album()) return false;
    page.curComLevelBlockIndex = -1;
    return true;
}

void SPBlockItem_S::OnShowAnimEnd() {
    int open = 0;
    if (!drombPuzzleItem || !Album() || !Album()->CheckAllLevelIsCom(open)) return;
    gameObject->Parent()->SetActive(false);
    drombPuzzleItem->SetimgPlaxpuzzleShow(true);
}

}  // namespace DrombPuzzle::UI::MainMenu
