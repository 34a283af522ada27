#include "games/watersort/chapters/OnlineLevelPuzzleUI.h"

#include "games/watersort/chapters/OnlineALevelCtrl.h"
#include "games/watersort/chapters/OnlineLevelPuzzleUICtrl.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/home/HomeScreen.h"
#include "games/watersort/services/AdControl.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {
OnlineLevelPuzzleUICtrl& Puzzles() { return OnlineLevelPuzzleUICtrl::Instance(); }
}  // namespace

void OnlineLevelPuzzleUI::Refresh() {
    texActivityName->SetText(LangText(OnlineALevelCtrl::I().Saved().curActivityNameKey));
    RefreshTime();
    const bool bringsPiece = OnlineALevelCtrl::I().isComLevelBackUI;
    Puzzles().InstantSelectFlag(objSelectTab.Get());
    Puzzles().UIRrfresh(imgPlaxPuzzle.Get());
    RefreshSelectFlag();
    if (!bringsPiece || !Puzzles().ChapterIsOver()) return;
    Confetti->SetActive(true);
    AudioCtrl::PlayAudio(SoundId::Reward);
}

void OnlineLevelPuzzleUI::RefreshTime() {
    texTime->SetText(ExtesionMethod::GetTimeCountLangStr(OnlineALevelCtrl::I().CurTimeDown()));
}

void OnlineLevelPuzzleUI::RefreshSelectFlag() {
    const ChapterData* chapter = Puzzles().CurChapter();
    if (!chapter) return;
    const int last = static_cast<int>(OnlineALevelCtrl::I().chapterDatas.size());
    btnPre.Object()->SetActive(chapter->index > 1);
    btnNext.Object()->SetActive(chapter->index < last);
    texPro->SetText(Puzzles().GetCurChapterPro());
    imgPro->SetAmount(static_cast<float>(chapter->comLevelNum) / static_cast<float>(std::max(1, chapter->LevelNum)));
    texPuzzleName->SetText(OnlineLevelPuzzleUICtrl::GetCurChapterName(chapter->drombpuzzleNameKey));
    btnStart.Object()->SetActive(!chapter->IsCom());
    texCom->SetActive(chapter->IsCom());
}

void OnlineLevelPuzzleUI::RegisterClickEvents() {
    AddClick(btnExit, &OnlineLevelPuzzleUI::Leave);
    AddClick(btnStart, &OnlineLevelPuzzleUI::Start);
    AddClick(btnTrophy, [this] {
        AudioCtrl::PlayAudio(SoundId::Click);
        if (HomeScreen* home = Home::I().Screen()) home->GotoTrophyReward(RewardPageName::PlaxpuzzleRewarsPage);
        CloseSelf();
    });
    AddClick(btnPre, Clicks([] { Puzzles().ShowPreChapter(); }));
    AddClick(btnNext, Clicks([] { Puzzles().ShowNextChapter(); }));
}

void OnlineLevelPuzzleUI::Leave() {
    AudioCtrl::PlayAudio(SoundId::Click);
    CloseSelf();
}

void OnlineLevelPuzzleUI::Start() {
    if (Puzzles().ChapterIsOver() || std::exchange(isLeaving, true)) return;
    AudioCtrl::PlayAudio(SoundId::Click);
    OnlineALevelCtrl::I().GoOnIn(*Puzzles().CurChapter());  // its pieces may still be on their way
    OnlineALevelCtrl::I().EnterModel();
    AdControl::I().ReportActivityStart(ActivityLevelType::OnlineTimeActivity, 0, 0);
    Puzzles().CloseAllActivityUI();
}

void OnlineLevelPuzzleUI::CloseBefore() {
    UtilityPopUIBase::CloseBefore();
    Puzzles().CloseUIBefore();
    AdControl::I().HideBanner();
}

}  // namespace DrombPuzzle::UI::MainMenu
