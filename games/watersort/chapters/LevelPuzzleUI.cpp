#include "games/watersort/chapters/LevelPuzzleUI.h"

#include "games/watersort/chapters/LevelPuzzleUICtrl.h"
#include "games/watersort/chapters/PlaxpuzzleLevelControl.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/UtilityHelper.h"
#include "shell/widgets/NorSliderHorMono.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {
LevelPuzzleUICtrl& Ctrl() { return LevelPuzzleUICtrl::Instance(); }
}  // namespace

void LevelPuzzleUI::InitializeComponent() {
    BaseUI::InitializeComponent();
    UtilityHelper::ChangeFont(gameObject.Get());
    Ctrl().parentScroll = GetArg<Object*>(1) ? GetArg<NorSliderHorMono*>(1)->Owner() : nullptr;
    if (SceneObject* place = GetArg<SceneObject*>(0)) {
        gameObject->SetParent(place, Keep::Local);
        gameObject->Stretch();
    }
    Ctrl().InstantSelectFlag(objSelectTab.Get());
}

void LevelPuzzleUI::Refresh() {
    Ctrl().UIRrfresh(imgPlaxPuzzle.Get());
    TitleText_C.Object()->SetActive(HasShortTitles());
    TitleText_R.Object()->SetActive(!HasShortTitles());
    ShowRewards(false);
    RefreshSelectFlag();
}

void LevelPuzzleUI::RefreshSelectFlag() {
    ChapterData_S* chapter = Ctrl().CurChapter();
    objPlaxpuzzle->SetActive(chapter);
    const int level = chapter ? 0 : PlaxpuzzleLevelControl::I().NextUnlockLevel();
    texNone.Object()->SetActive(level > 0);
    texNone->SetText(LangText("LevelPuzzle_From", level));
    if (!chapter) return;
    int open = 0;
    const int number = Ctrl().curChapterIndex;
    const bool done = chapter->CheckAllLevelIsCom(open);
    btnPre.Object()->SetActive(number > 1);
    btnNext.Object()->SetActive(number < static_cast<int>(Ctrl().curNeedShowChapterDatas.size()));
    btnStart.Object()->SetActive(!done);
    objCom->SetActive(done);
    texActivityName->SetText(LangText(chapter->acticityNameKey));
    texPuzzleName->SetText(chapter->showActivityNum > 1 ? GetCurChapterName(chapter->drombpuzzleNameKey) : "");
    if (done) texGetComTime->SetText(Format(LangConfigHelper::Plaxpuzzle_ComData(), chapter->GetDayStr_Dot(false)));
    imgTopic->SetAlpha(0);  // until it has come
    chapter->LoadIconTex({this, [this, chapter = Ref(chapter)](Texture* texture) {
                              if (!texture || !imgTopic || Ctrl().CurChapter() != chapter.Get()) return;
                              imgTopic->SetTexture(texture);
                              imgTopic->SetAlpha(1);
                          }});
}

void LevelPuzzleUI::OpenLater() {
    BaseUI::OpenLater();
    RewardScrollView->parentScroll = Ctrl().parentScroll;
    const auto onClick = [this](const Outlet<Button>& button, std::function<void()> action) {
        AddClick(button, Clicks([action = std::move(action)] { action(); }));
    };
    onClick(btnNext, [] { Ctrl().ShowNextChapter(); });
    onClick(btnPre, [] { Ctrl().ShowPreChapter(); });
    onClick(btnStart, [this] { Start(); });
    onClick(btnReward, [this] { ShowRewards(true); });
    onClick(btnBack, [this] { ShowRewards(false); });
    onClick(btnSort, [this] { Sort(!isSortAscending); });
}

void LevelPuzzleUI::Start() {
    PlaxpuzzleLevelControl& mode = PlaxpuzzleLevelControl::I();
    mode.curChapterData = Ctrl().CurChapter();
    Ctrl().curComLevelBlockIndex = -1;
    CloseSelf();
    mode.EnterModel();
}

void LevelPuzzleUI::ShowRewards(bool show) {
    objPlaxpuzzleLevel->SetActive(!show);
    objRewards->SetActive(show);
    for (const auto* title : {&TitleText_C, &TitleText_R})
        (*title)->SetText(show ? LangConfigHelper::PlaxpuzzleUI_Btn() : LangText("LevelPuzzle_T"));
    if (show) Ctrl().StartLoadRewards(objContent.Get());
}

void LevelPuzzleUI::Sort(bool byTime) {
    isSortAscending = byTime;
    texSort->SetText(byTime ? LangConfigHelper::PlaxpuzzleUI_Sort01() : LangConfigHelper::PlaxpuzzleUI_Sort02());
    Ctrl().SortRewardByTime(byTime);
    imgSort->SetLocalScale(Vec3(1, byTime ? 1 : -1, 1));
}

void LevelPuzzleUI::CloseBefore() {
    BaseUI::CloseBefore();
    Ctrl().CloseUIBefore();
}

}  // namespace DrombPuzzle::UI::MainMenu
