#include "games/watersort/chapters/DrombPuzzleItem.h"

namespace DrombPuzzle::UI::MainMenu {

void DrombPuzzleItem::SetData(ChapterData* data) {
    chapter = data;
    SetimgPlaxpuzzleShow(false);
    chapter->LoadTex(Bind<&DrombPuzzleItem::ShowPicture>(this));
}

void DrombPuzzleItem::ShowPicture(Texture* texture) {
    if (imgPlaxpuzzle && texture) imgPlaxpuzzle->SetTexture(texture);
}

void DrombPuzzleItem::SetimgPlaxpuzzleShow(bool show) {
    imgPlaxpuzzle.Object()->SetActive(show);
    objStartShowEffNode->SetActive(show);
}

void DrombPuzzleItem::SetActive(bool on) {
    gameObject->SetActive(on);
    if (!on) objStartShowEffNode->SetActive(false);
}

void DrombPuzzleItem::Recycle() {
    if (chapter) chapter->RemoveLoadTexCallBack(Bind<&DrombPuzzleItem::ShowPicture>(this));
    if (!gameObject) return;
    SetimgPlaxpuzzleShow(false);
    PooledItem::Recycle();
}

}  // namespace DrombPuzzle::UI::MainMenu
