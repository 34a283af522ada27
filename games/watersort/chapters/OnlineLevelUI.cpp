#include "games/watersort/chapters/OnlineLevelUI.h"

#include "games/watersort/chapters/OnlineALevelCtrl.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/home/HomeMenuUICtrl.h"
#include "games/watersort/screens/toolkit/WindowsByName.h"
#include "games/watersort/services/AdControl.h"

namespace DrombPuzzle::UI::MainMenu {

void OnlineLevelUI::Awake() {
    isPreview = GetArg<bool>(0);
    if (!std::exchange(OnlineALevelCtrl::I().Saved().haveFirstPopStartUI, true)) {
        AdControl::I().ReportActivityUnlock(ActivityLevelType::OnlineTimeActivity);
        if (isPreview) AdControl::I().ReportActivityWarmUp(ActivityLevelType::OnlineTimeActivity);
    }
    HomeMenuUICtrl::Instance().RefreshEntries();
    AudioCtrl::PlayAudio(isPreview ? SoundId::Notice : SoundId::Festival);
}

void OnlineLevelUI::Refresh() {
    OnlineALevelCtrl& event = OnlineALevelCtrl::I();
    event.LoadCurActivityIcon({this, [this](Texture* texture) {
                                   if (texture && activityIcon) activityIcon->SetTexture(texture);
                               }});
    btnOK.Object()->SetActive(isPreview);
    btnStart.Object()->SetActive(!isPreview);
    RefreshTime();
    const std::string name = LangText(event.Saved().curActivityNameKey);
    texTitle->SetText(isPreview ? LangConfigHelper::OnlineLevel_preTitle()
                                : LangConfigHelper::OnlineLevel_startTitle());
    texActivityDesc->SetText(Format(
        isPreview ? LangConfigHelper::OnlineLevel_DescriPre() : LangConfigHelper::OnlineLevel_DescriStart(), name));
    imgGuiHand->SetActive(false);
    if (isPreview) return;
    if (!std::exchange(event.Saved().haveShowGuide, true)) PlayGuideHandAnim();
    event.isHavePopActivityUI = true;
}

void OnlineLevelUI::RefreshTime() {
    if (texTime) texTime->SetText(ExtesionMethod::GetTimeCountLangStr(OnlineALevelCtrl::I().CurTimeDown()));
}

void OnlineLevelUI::PlayGuideHandAnim() {
    imgGuiHand->SetActive(true);
    guideHandTween.Stop();
    guideHandTween =
        ScaleTo(imgGuiHand.Get(), 0.8f, 0.5f).SetEase(Ease::Linear).SetLoops(-1, Loop::Yoyo).SetRest().Under(this);
}

void OnlineLevelUI::RegisterClickEvents() {
    AddClick(btnExit, &OnlineLevelUI::Leave);
    AddClick(btnOK, &OnlineLevelUI::Leave);
    AddClick(btnStart, &OnlineLevelUI::GoToChapters);
    AdControl::I().ShowBanner();
}

void OnlineLevelUI::Leave() {
    AudioCtrl::PlayAudio(SoundId::Click);
    CloseSelf();
}

void OnlineLevelUI::GoToChapters() {
    AudioCtrl::PlayAudio(SoundId::Click);
    AdControl::I().ReportAcitivityEnter(ActivityLevelType::OnlineTimeActivity);
    HomeMenuUICtrl::Instance().popups.Hold(OpenWindow("OnlineLevelPuzzleUI"));
    CloseSelf();
}

void OnlineLevelUI::CloseBefore() {
    UtilityPopUIBase::CloseBefore();
    guideHandTween.Stop();
    AdControl::I().HideBanner();
}

}  // namespace DrombPuzzle::UI::MainMenu
