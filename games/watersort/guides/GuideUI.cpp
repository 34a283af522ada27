#include "games/watersort/guides/GuideUI.h"

#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/data/ConfigRows.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/guides/GuideControl.h"
#include "games/watersort/props/MainFunUICtrl.h"

namespace DrombPuzzle::UI::MainMenu {

void GuideUI::Refresh() {
    BaseUI::Refresh();
    RefreshGuideShow();
}

void GuideUI::RefreshGuideShow() {
    const GuideControl& guide = GuideControl::I();
    if (!isInstance || !guide.curGuideConfig || !guide.guideTarget) return;
    const bool isProp = guide.curGuideConfig->GuideTargetType == static_cast<int>(GuideConst::GuideTargetType::prop);
    SceneObject& mask = *imgMask.Object();
    imgCupHand->SetActive(!isProp);
    imgPropHand->SetActive(isProp);
    if (isProp) {
        constexpr float Margin = 400;
        imgMask->SetColor({0, 0, 0, 0.75f});
        mask.SetHeight(GameServices::I().UIScreenHeight() + Margin);
        MainFunUICtrl::Instance().addCupItemControl->isStartForceGuide = true;
        return PointAt(imgPropHand.Get(), guide.guideTarget->Size().y / 3);
    }
    if (const SceneObject* area = CupCtrl::Instance().cupAreaRect.Get()) {
        mask.SetAnchors(area->AnchorMin(), area->AnchorMax());
        mask.SetPivot(area->Pivot());
        mask.SetSize(area->Size());
        mask.SetAnchoredPosition(area->AnchoredPosition());
    }
    PointAt(imgCupHand.Get(), guide.guideTarget->Size().y);
}

void GuideUI::PointAt(SceneObject* hand, float below) {
    constexpr float Small = 0.8f, Seconds = 0.5f;
    hand->SetPosition(GuideControl::I().guideTarget->Position());
    hand->SetAnchoredPosition(hand->AnchoredPosition() - Vec2(0, below));
    pulse.Stop();
    pulse = ScaleTo(hand, Small, Seconds).SetEase(Ease::Linear).SetLoops(-1, Loop::Yoyo).SetRest().Under(this);
}

void GuideUI::CloseBefore() {
    BaseUI::CloseBefore();
    pulse.Stop();
}

}  // namespace DrombPuzzle::UI::MainMenu
