#include "games/watersort/diamonds/DiamondSpSelectItem.h"

#include "games/watersort/diamonds/DiamondPuzzleUIControl.h"

namespace DrombPuzzle::UI::MainMenu {

void DiamondSpSelectItem::Awake() {
    AddClick(gameObject, [this] {
        if (chapter) DiamondPuzzleUIControl::I().GotoShowChapter(chapter->index);
    });
}

void DiamondSpSelectItem::SetData(ChapterData_S* data) {
    chapter = data;
    imgIcon.Object()->SetActive(false);  // until it has come
    if (chapter->isUnlock)
        chapter->LoadIconTex({this, [this](Texture* texture) {
                                  if (!texture || !imgIcon) return;
                                  imgIcon->SetTexture(texture);
                                  imgIcon.Object()->SetActive(true);
                              }});
    RefreshSelect();
}

void DiamondSpSelectItem::RefreshSelect() {
    constexpr float Side = 144, Chosen = 216;
    if (!chapter) return;
    isSelect = DiamondPuzzleUIControl::I().curChapter() == chapter.Get();
    imgLock->SetAlpha(chapter->isUnlock ? 0 : 1);
    imgSelect.Object()->SetActive(isSelect);
    gameObject->SetSize(isSelect ? Vec2(Chosen, Chosen) : Vec2(Side, Side));
}

void DiamondSpSelectItem::Recycle() {
    chapter = nullptr;
    PooledItem::Recycle();
}

}  // namespace DrombPuzzle::UI::MainMenu
