#include "games/watersort/diamonds/DiamondPlaxpuzzleUnlockUI.h"

#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/diamonds/DiamondPlaxpuzzleControl.h"
#include "games/watersort/diamonds/DiamondPuzzleUIControl.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/toolkit/WindowsByName.h"

namespace DrombPuzzle::UI::MainMenu {

void DiamondPlaxpuzzleUnlockUI::Awake() {
    EventPopUI::Awake();
    if (!Album().curUnlockChapter && !Album().Chapters().empty()) Album().curUnlockChapter = Album().Chapters().back();
}

void DiamondPlaxpuzzleUnlockUI::Refresh() {
    const auto chapter = Album().curUnlockChapter;
    if (!chapter) return CloseSelf();
    AudioCtrl::PlayAudio(SoundId::Notice);
    texTitle->SetText(LangConfigHelper::OnlineLevel_startTitle());
    activityIcon->SetAlpha(0);  // until it has come
    chapter->LoadIconTex(Bind<&DiamondPlaxpuzzleUnlockUI::ShowIcon>(this));
    texActivityName01->SetText(LangText(chapter->acticityNameKey));
    texActivityName02->SetText(GetCurChapterName(chapter->drombpuzzleNameKey));
    texDesc->SetText(Format(LangConfigHelper::DiamondAUnlockDesc(), ImageText::GetImageText("diamond", 76)));
    imgGuiHand->SetActive(!Album().HaveShowGuide());
    if (Album().HaveShowGuide()) return;
    Album().SetHaveShowGuide();
    ScaleTo(imgGuiHand.Get(), 0.8f, 0.5f).SetEase(Ease::Linear).SetLoops(-1, Loop::Yoyo).SetRest().Under(this);
}

void DiamondPlaxpuzzleUnlockUI::ShowIcon(Texture* texture) {
    if (!texture || !activityIcon) return;
    activityIcon->SetTexture(texture);
    activityIcon->SetAlpha(1);
}

void DiamondPlaxpuzzleUnlockUI::RegisterClickEvents() {
    Leave(btnExit);
    Leave(btnStart, [] {
        DiamondPuzzleUIControl::I().isUnlockOpen = true;
        Home::I().popups.Hold(OpenWindow("DiamondPuzzleUI"));
    });
}

}  // namespace DrombPuzzle::UI::MainMenu
