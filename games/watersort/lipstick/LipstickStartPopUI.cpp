#include "games/watersort/lipstick/LipstickStartPopUI.h"

#include "framework/ui/OptionalParts.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/lipstick/LipstickLevelControl.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/modes/LevelScreen.h"
#include "games/watersort/path/NormalLevelControl.h"

namespace DrombPuzzle::UI::MainMenu {

void LipstickStartPopUI::Awake() {
    UtilityHelper::ChangeFont(gameObject.Get());
    for (SceneObject* later : {objShow.Get(), imgTitle.Get(), btnHelp.Object(), texNo.Object()}) Show(later, false);
}

void LipstickStartPopUI::OpenLater() {
    BaseUI::OpenLater();
    AddClick(btnHelp, &LipstickStartPopUI::Enter);
    AddClick(texNo, &LipstickStartPopUI::Decline);
    AudioCtrl::PlayAudio(SoundId::Unlock);
    const float seconds = InSeconds(Settings().tipAnimT);
    objTip->SetLocalScale({1, 0, 1});
    imgTitle->SetLocalScale(4);
    Sequence steps;
    steps.Append(ScaleTo(objTip.Get(), 1, seconds).SetEase(Ease::InOutQuart))
        .Append(ScaleTo(imgTitle.Get(), 1, seconds).SetEase(Ease::InOutQuart).OnBegin([this] { Show(imgTitle, true); }))
        .AppendWait(InSeconds(Settings().tipAnimHideDelay));
    steps.OnComplete([this] { ShowOffer(); }).Under(this);
}

void LipstickStartPopUI::ShowOffer() {
    Show(objTip, false);
    Show(objShow, true);
    imgTipTex->SetLocalScale({1, 0, 1});
    ScaleTo(imgTipTex.Get(), 1, 0.3f).SetEase(Ease::OutBack).Under(this);
    Tween::Call(
        [this] {
            for (SceneObject* button : {btnHelp.Object(), texNo.Object()}) Show(button, true);
        },
        InSeconds(Settings().lipModelBtnDelyT))
        .Under(this);
}

void LipstickStartPopUI::Enter() {
    if (!LipstickLevelControl::I().IsAlreadyStart()) return Decline();              // its day has ended meanwhile
    if (!LevelControl::I().levelLoadCom || std::exchange(isLeaving, true)) return;  // half a board can't be kept
    AudioCtrl::PlayAudio(SoundId::Click);
    CloseSelf();
    NormalLevelControl::I().RecordCurLevelData();
    LipstickLevelControl::I().EnterModel();
}

void LipstickStartPopUI::Decline() {
    if (std::exchange(isLeaving, true)) return;
    AudioCtrl::PlayAudio(SoundId::Click);
    if (LevelScreen* screen = LevelScreen::Shown()) screen->RefreshLipstickLevelShow();
    CloseSelf();
}

}  // namespace DrombPuzzle::UI::MainMenu
