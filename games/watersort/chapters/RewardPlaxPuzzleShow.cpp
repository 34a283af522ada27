#include "games/watersort/chapters/RewardPlaxPuzzleShow.h"

#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/toolkit/WindowsByName.h"

namespace DrombPuzzle::UI::MainMenu {

void RewardPlaxPuzzleShow::Awake() {
    AddClick(gameObject, [this] {
        int open = 0;
        if (!chapterData || chapterData->isEmpty || !chapterData->CheckAllLevelIsCom(open)) return;
        AudioCtrl::PlayAudio(SoundId::Click);
        OpenWindow("PlaxpuzzleShowUI", Args::Of(static_cast<Object*>(chapterData.Get())));
    });
}

void RewardPlaxPuzzleShow::SetData_M(ChapterData_S* chapter) {
    Forget();
    chapterData = chapter;
    int open = 0;
    const bool isEmpty = chapter->isEmpty, isDone = !isEmpty && chapter->CheckAllLevelIsCom(open);
    imgPlaxpuzzleIcon.Object()->SetActive(false);  // until it has come
    objLock->SetActive(!isDone);
    imgLock->SetAlpha(isEmpty ? 0 : 1);
    texDot.Object()->SetActive(isEmpty);
    texPlaxpuzzleName->SetText(isEmpty ? "" : LangText(chapter->drombpuzzleNameKey));
    texGetTime->SetText(isEmpty ? "" : isDone ? chapter->GetDayStr_Dot(true) : LangConfigHelper::PlaxpuzzleUI_GetTip());
    if (isDone) chapter->LoadTex(Bind<&RewardPlaxPuzzleShow::ShowPicture>(this));
}

void RewardPlaxPuzzleShow::ShowPicture(Texture* texture) {
    if (!texture || !imgPlaxpuzzleIcon) return;
    imgPlaxpuzzleIcon->SetTexture(texture);
    imgPlaxpuzzleIcon.Object()->SetActive(true);
}

void RewardPlaxPuzzleShow::Forget() {
    if (chapterData) chapterData->RemoveLoadTexCallBack(Bind<&RewardPlaxPuzzleShow::ShowPicture>(this));
    chapterData = nullptr;
}

void RewardPlaxPuzzleShow::Recycle() {
    Forget();
    PooledItem::Recycle();
}

}  // namespace DrombPuzzle::UI::MainMenu
