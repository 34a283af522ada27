#include "games/watersort/diamonds/DiamondPuzzleUI.h"

#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/diamonds/DiamondPlaxpuzzleControl.h"
#include "games/watersort/diamonds/DiamondPuzzleUIControl.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/skins/NewSkinUIControl.h"

namespace DrombPuzzle::UI::MainMenu {

using GameFramework::ELangType;

namespace {
DiamondPuzzleUIControl& Ctrl() { return DiamondPuzzleUIControl::I(); }
}  // namespace

void DiamondPuzzleUI::InitializeComponent() {
    BaseUI::InitializeComponent();
    UtilityHelper::ChangeFont(gameObject.Get());
    Ctrl().Init_OpenUI();
    Ctrl().InstantSelectFlag(selectContent.Get());
}

void DiamondPuzzleUI::Refresh() {
    Ctrl().UIRrfresh(imgPlaxPuzzle.Get());
    RefreshBgSkin();
    TitleText_C.Object()->SetActive(HasShortTitles());
    TitleText_R.Object()->SetActive(!HasShortTitles());
    RefreshDiamondNum();
    RefreshSelectFlag();
}

void DiamondPuzzleUI::RefreshBgSkin() { NewSkinUIControl::I().bgSkinControl.ShowOn(imgBg.Get()); }

void DiamondPuzzleUI::RefreshDiamondNum() {
    texDiamondNum->SetText(std::to_string(DiamondPlaxpuzzleControl::I().CurDiamondNum()));
}

void DiamondPuzzleUI::RefreshSelectFlag() {
    ChapterData_S* chapter = Ctrl().curChapter();
    if (!chapter) return;
    const bool open = chapter->isUnlock, done = chapter->IsCom();
    imgTopic->SetAlpha(0);  // until it has come
    imgLock.Object()->SetActive(!open);
    texActivityName->SetText(open ? LangText(chapter->acticityNameKey) : "? ? ? ? ?");
    texPuzzleName->SetText(open ? GetCurChapterName(chapter->drombpuzzleNameKey) : "—? ? ? ? ?");
    texUnlockDiamondNum->SetText(std::to_string(chapter->unlockDiamondNum));
    if (open)
        chapter->LoadIconTex({this, [this, chapter = Ref(chapter)](Texture* texture) {
                                  if (!texture || !imgTopic || Ctrl().curChapter() != chapter.Get()) return;
                                  imgTopic->SetTexture(texture);
                                  imgTopic->SetAlpha(1);
                              }});
    btnPre.Object()->SetActive(chapter->index > 1);
    btnNext.Object()->SetActive(chapter->index < static_cast<int>(Ctrl().curNeedShowChapterDatas().size()));
    btnUnlock.Object()->SetActive(open && !done);
    objLock->SetActive(!open && !done);
    objCom->SetActive(done);
    if (done) texGetComTime->SetText(Format(LangConfigHelper::Plaxpuzzle_ComData(), chapter->GetDayStr_Dot(false)));
}

void DiamondPuzzleUI::OpenLater() {
    BaseUI::OpenLater();
    NewSkinUIControl::I().bgSkinControl.AddRefreshSkinAction(Bind<&DiamondPuzzleUI::RefreshBgSkin>(this));
    AddClick(btnBack, Clicks([this] { CloseSelf(); }));
    AddClick(btnNext, [] { Ctrl().ShowNextChapter(); });
    AddClick(btnPre, [] { Ctrl().ShowPreChapter(); });
    AddClick(btnUnlock, &DiamondPuzzleUI::OnClickUnlock);
}

void DiamondPuzzleUI::OnClickUnlock() {
    const ChapterData_S* chapter = Ctrl().curChapter();
    if (!chapter || !chapter->isUnlock || chapter->IsCom()) return;
    AudioCtrl::PlayAudio(SoundId::Click);
    if (!DiamondPlaxpuzzleControl::I().UseDiamond(chapter->unlockDiamondNum))
        return UtilityHelper::ShowTips(LangConfigHelper::DiamondSp_tipLackDiamond());
    Ctrl().UnlockOneSPBlockItem();
    RefreshSelectFlag();
    RefreshDiamondNum();
}

void DiamondPuzzleUI::CloseBefore() {
    BaseUI::CloseBefore();
    NewSkinUIControl::I().bgSkinControl.RemoveRefreshSkinAction(Bind<&DiamondPuzzleUI::RefreshBgSkin>(this));
    Home::I().RefreshEntries();
}

void DiamondPuzzleUI::Dispose() {
    Ctrl().CloseUI();
    BaseUI::Dispose();
}

}  // namespace DrombPuzzle::UI::MainMenu
