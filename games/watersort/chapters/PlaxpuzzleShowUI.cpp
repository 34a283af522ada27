#include "games/watersort/chapters/PlaxpuzzleShowUI.h"

#include "games/watersort/chapters/OnlineLevelPuzzleUICtrl.h"
#include "games/watersort/data/LangConfigHelper.h"

namespace DrombPuzzle::UI::MainMenu {

void PlaxpuzzleShowUI::Awake() {
    EventPopUI::Awake();
    chapter = dynamic_cast<ChapterData*>(GetArg<Object*>(0));
    imgDrombPuzzle->SetEnabled(false);  // until it has come
}

void PlaxpuzzleShowUI::Refresh() {
    if (!chapter) return CloseSelf();
    const auto* album = dynamic_cast<ChapterData_S*>(chapter.Get());
    const bool isNamed = !album || album->showActivityNum > 1;  // else the event has but this one
    texActivityName->SetText(LangText(chapter->acticityNameKey));
    texPlaxpuzzleName->SetText(isNamed ? OnlineLevelPuzzleUICtrl::GetCurChapterName(chapter->drombpuzzleNameKey) : "");
    texGetTiem->SetText("<color=\"#32A29D\">" + Replace(LangConfigHelper::PlaxpuzzleGetTimeS(), "{0}", "") +
                        "</color>" + chapter->GetDayStr_Dot(true));
    chapter->LoadTex(Bind<&PlaxpuzzleShowUI::ShowPicture>(this));
}

void PlaxpuzzleShowUI::ShowPicture(Texture* texture) {
    if (!texture || !imgDrombPuzzle) return;
    imgDrombPuzzle->SetTexture(texture);
    imgDrombPuzzle->SetEnabled(true);
}

void PlaxpuzzleShowUI::RegisterClickEvents() {
    Leave(btnExit);
    Leave(btnBack);
}

void PlaxpuzzleShowUI::CloseBefore() {
    EventPopUI::CloseBefore();
    if (chapter) chapter->RemoveLoadTexCallBack(Bind<&PlaxpuzzleShowUI::ShowPicture>(this));
}

}  // namespace DrombPuzzle::UI::MainMenu
