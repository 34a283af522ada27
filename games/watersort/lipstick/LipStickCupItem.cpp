#include "games/watersort/lipstick/LipStickCupItem.h"

#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/board/CupItemCtrl.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ConfigHelper.h"
#include "games/watersort/modes/LevelControl.h"

namespace DrombPuzzle::UI::MainMenu {

void LipStickCupItem::SetCupSize() {
    CupItem::SetCupSize();
    Dye();  // one that is complete from the start is shown before it knows its layers
}

void LipStickCupItem::SetReceiveParShow(bool show, Color colour) {
    CupItem::SetReceiveParShow(show, colour);
    if (show)
        glitter.PlayEffect(objWaves.Get());
    else
        glitter.CloseEffect();
}

void LipStickCupItem::Blend(float part) {
    if (AlphaGroup* tube = objCup ? objCup->GetOrAdd<AlphaGroup>() : nullptr) tube->SetAlpha(1 - part);
    if (!objCupCom) return;
    objCupCom.Object()->SetActive(part > 0);
    objCupCom->SetAlpha(part);
}

void LipStickCupItem::Dye() {
    const int shade =
        itemCtrl ? CupCtrl::Instance().levelDataRecoder.GetPareOperateColorID(itemCtrl->cupItemData.index, true) : 0;
    if (shade && imgCupComTop) imgCupComTop->SetColor(ConfigHelper::NameToColor(shade));
}

void LipStickCupItem::ShowCap(bool show) {
    if (show) return;  // the lipstick comes before its lid
    CupItem::ShowCap(false);
    lipTween.Stop();
    light.CloseEffect();
    Blend(0);
}

void LipStickCupItem::ShowComState() {
    Dye();
    Blend(1);
    imgCupComTop.Object()->SetAnchoredPosition({});
    CupItem::ShowComState();
}

void LipStickCupItem::PlayComAnim() {
    itemCtrl->haveComAnimOver = true;
    Dye();
    TurnIntoLipstick([this] { CloseLid(); });
    AudioCtrl::PlayVibrative();
}

void LipStickCupItem::CloseAlone(int colour, bool) {
    imgCupComTop->SetColor(ConfigHelper::NameToColor(colour));
    TurnIntoLipstick([this] { lipTween = cap.Fall([] {}).Under(this); });
}

void LipStickCupItem::TurnIntoLipstick(std::function<void()> then) {
    light.PlayEffect(ComLigEff.Get());
    SceneObject* tip = imgCupComTop.Object();
    tip->SetAnchoredPosition({0, -tip->Size().y});  // within the case
    lipTween.Stop();
    Sequence steps;
    steps.Append(Tween::Run([this](float part) { Blend(part); }, 0.8f).SetEase(Ease::Linear))
        .Append(MoveAnchoredAxisTo(tip, Axis::Y, 0, 0.5f).SetEase(Ease::OutBack));
    steps.OnComplete(std::move(then)).Under(this);
    lipTween = steps;
}

void LipStickCupItem::CloseLid() {
    AudioCtrl::PlayCap(LevelControl::I().levelCom ? 0 : CupCtrl::Instance().remainNoComCupNum());
    lipTween = cap.Fall([this] {
                      cap.PlayComEffect(false);
                      WaitForBoard();
                  })
                   .Under(this);
}

}  // namespace DrombPuzzle::UI::MainMenu
