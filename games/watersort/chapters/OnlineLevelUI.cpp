#include "games/watersort/chapters/OnlineLevelUI.h"

#include "games/watersort/chapters/OnlineALevelCtrl.h"
#include "games/watersort/chapters/PlaxpuzzleLevelControl.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/home/HomeScreen.h"
#include "games/watersort/services/AdControl.h"
#include "games/watersort/toolkit/WindowsByName.h"

namespace DrombPuzzle::UI::MainMenu {

void OnlineLevelUI::Awake() {
    EventPopUI::Awake();
    isPreview = GetArg<bool>(0);
    isOfPictures = Home::OfSticks().Screen();
    AudioCtrl::PlayAudio(isPreview ? SoundId::Notice : SoundId::Festival);
    if (isOfPictures) return;
    if (!std::exchange(OnlineALevelCtrl::I().Saved().haveFirstPopStartUI, true)) {
        AdControl::I().ReportActivityUnlock(ActivityLevelType::OnlineTimeActivity);
        if (isPreview) AdControl::I().ReportActivityWarmUp(ActivityLevelType::OnlineTimeActivity);
    }
    Home::I().RefreshEntries();
}

void OnlineLevelUI::Refresh() {
    btnOK.Object()->SetActive(isPreview);
    btnStart.Object()->SetActive(!isPreview);
    texTitle->SetText(isPreview ? LangConfigHelper::OnlineLevel_preTitle()
                                : LangConfigHelper::OnlineLevel_startTitle());
    imgGuiHand->SetActive(false);
    isOfPictures ? RefreshPictures() : RefreshEvent();
}

void OnlineLevelUI::RefreshEvent() {
    OnlineALevelCtrl& event = OnlineALevelCtrl::I();
    event.LoadCurActivityIcon(Bind<&OnlineLevelUI::ShowIcon>(this));
    RefreshTime();
    texActivityDesc->SetText(
        Format(isPreview ? LangConfigHelper::OnlineLevel_DescriPre() : LangConfigHelper::OnlineLevel_DescriStart(),
               LangText(event.Saved().curActivityNameKey)));
    if (isPreview) return;
    if (!std::exchange(event.Saved().haveShowGuide, true)) PlayGuideHandAnim();
    event.isHavePopActivityUI = true;
}

void OnlineLevelUI::RefreshPictures() {
    PlaxpuzzleLevelControl& pictures = PlaxpuzzleLevelControl::I();
    pictures.LoadCurActivityIcon(Bind<&OnlineLevelUI::ShowIcon>(this));
    objFrame->SetActive(true);
    texTime.Object()->Parent()->SetActive(false);
    const std::string name = pictures.curUnlockConfig ? LangText(pictures.curUnlockConfig->nameLangKey) : "";
    texActivityDesc->SetText(Format(LangConfigHelper::OnlineLevel_DescriStart(), name));
    if (pictures.TakeGuide()) PlayGuideHandAnim();
}

void OnlineLevelUI::ShowIcon(Texture* icon) {
    if (icon && activityIcon) activityIcon->SetTexture(icon);
}

void OnlineLevelUI::RefreshTime() {
    texTime->SetText(ExtesionMethod::GetTimeCountLangStr(OnlineALevelCtrl::I().CurTimeDown()));
}

void OnlineLevelUI::PlayGuideHandAnim() {
    imgGuiHand->SetActive(true);
    ScaleTo(imgGuiHand.Get(), 0.8f, 0.5f).SetEase(Ease::Linear).SetLoops(-1, Loop::Yoyo).SetRest().Under(this);
}

void OnlineLevelUI::RegisterClickEvents() {
    Leave(btnExit);
    Leave(btnOK);
    Leave(btnStart, [this] { GoToChapters(); });
}

void OnlineLevelUI::GoToChapters() {
    if (HomeScreen* home = isOfPictures ? Home::OfSticks().Screen() : nullptr) {
        home->GotoDrombPuzzle();
    } else {
        AdControl::I().ReportAcitivityEnter(ActivityLevelType::OnlineTimeActivity);
        Home::I().popups.Hold(OpenWindow("OnlineLevelPuzzleUI"));
    }
}

}  // namespace DrombPuzzle::UI::MainMenu
