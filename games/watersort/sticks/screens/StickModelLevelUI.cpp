#include "games/watersort/sticks/screens/StickModelLevelUI.h"

#include "engine/tween/Tween.h"
#include "framework/ui/OptionalParts.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/Purse.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/guides/ForceGuideCtrl.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/home/HomeInUse.h"
#include "games/watersort/sticks/screens/StickModelLevelUICtrl.h"
#include "games/watersort/sticks/StickLevelControl.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {
StickModelLevelUICtrl& Levels() { return StickModelLevelUICtrl::Instance(); }
}  // namespace

void StickModelLevelUI::InitializeComponent() {
    UtilityHelper::ChangeFont(gameObject.Get());
    AddClick(btnBack, Clicks([this] { GoBack(); }));
    AddClick(btnStart, Clicks([this] { StartLevel(); }));
    AddClick(btnGoto, [this] {
        AudioCtrl::PlayAudio(SoundId::Click);
        Levels().GotoCurLevel();
        RefreshBtnGotoShow(false, false);
    });
    Levels().isAutoPop = GetArg<bool>(0);
    Home::I().initCoinNum = 0;  // what was won is shown here; the home screen needn't count it again
}

void StickModelLevelUI::Refresh() { SetText(texCoin, ToText(Purse::I().CurCoinNum())); }

void StickModelLevelUI::OpenLater() {
    BaseUI::OpenLater();
    Levels().InstanceLevelItems(objMiddle.Get());
    constexpr float Dark = 0.8f;
    SceneObject* start = btnStart.Object();
    if (StickLevelControl::I().isInGuiding && ForceGuideCtrl::ShowGuiRectView(start, ForceGuideCtrl::CloseForceGuideUI,
                                                                              start->Size().x, start->Size().y, Dark))
        ShowWhereToStart();
}

void StickModelLevelUI::ShowWhereToStart() {
    ForceGuideCtrl::SetHandRectPos(0, -btnStart.Object()->Size().y);
    SceneObject* arrow = objStickTipGuide.Get();
    arrow->SetAnchoredPosition({0, 165});
    arrow->SetLast();
    arrow->SetActive(true);
    MoveAnchoredAxisTo(arrow, Axis::Y, 135, 0.6f).SetEase(Ease::Linear).SetLoops(-1, Loop::Yoyo).Under(arrow);
}

void StickModelLevelUI::CloseBefore() {
    BaseUI::CloseBefore();
    Levels().CloseBefore(objMiddle.Get());
}

void StickModelLevelUI::RefreshBtnGotoShow(bool show, bool interactable) {
    if (!btnGoto) return;
    btnGoto.Object()->SetActive(show);
    if (show) btnGoto->interactable = interactable;
}

void StickModelLevelUI::GoBack() {
    if (std::exchange(isLeaving, true)) return;
    if (!HomeInUse::Shown()) HomeInUse::Open();
    CloseSelf();
}

void StickModelLevelUI::StartLevel() {
    if (std::exchange(isLeaving, true)) return;
    objStickTipGuide->SetActive(false);
    StickLevelControl::I().EnterModel();
    CloseSelf();
}

}  // namespace DrombPuzzle::UI::MainMenu
