#include "games/watersort/calendar/DairlyChallLevelUI.h"

#include "games/watersort/calendar/DairlyLevelControl.h"
#include "games/watersort/calendar/DarilyChallLevelUICtrl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/data/LangConfigHelper.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {

DairlyLevelControl& Series() { return DairlyLevelControl::I(); }
/// How far along the series a level stands, 0 to 1.
float Part(int level) {
    const int last = std::max(2, Settings().DailyLevelNum);
    return static_cast<float>(level - 1) / static_cast<float>(last - 1);
}

}  // namespace

LevelMode& DairlyChallLevelUI::Mode() const { return Series(); }

void DairlyChallLevelUI::Refresh() {
    RefreshStateShow();
    RefreshDairlyTimeDown();
    Chests().LoadLevelItem([this](SceneObject* chest, int stage) {
        if (!objItems) return GameServices::I().normalPool.UnSpawn(chest);
        ExtesionMethod::NodeInitSetV(chest, objItems.Get());
        chest->SetAnchoredPosition({Part(stage) * objItems->Size().x, 0});
    });
}

void DairlyChallLevelUI::RefreshStateShow() {
    const DairlyState state = Series().curDairlyState();
    const bool canPlay = state == DairlyState::Run && !Series().LevelIsCom();
    btnOK.Object()->SetActive(!canPlay);
    btnStart.Object()->SetActive(canPlay);
    texTip->SetText(state == DairlyState::Run   ? LangConfigHelper::DairlyModelLevel_RunD()
                    : state == DairlyState::Pre ? LangConfigHelper::DairlyModelLevel_PreD()
                                                : LangConfigHelper::DairlyModelLevel_ComD());
    RefreshProBar();
}

void DairlyChallLevelUI::RefreshProBar() {
    Chests().RefreshProShow();
    const float reached = objItems->AnchoredPosition().x + Part(Series().CurLevelIndex()) * objItems->Size().x;
    const float whole = std::max(1.f, imgProValue.Object()->Size().x);
    imgProValue->SetAmount(Series().LevelIsCom() ? 1 : std::min(1.f, std::abs(reached) / whole));
}

void DairlyChallLevelUI::RefreshDairlyTimeDown() {
    if (!texTimeCount) return;
    const DairlyState state = Series().curDairlyState();
    texTimeCount->SetText(state == DairlyState::WaitPre ? LangConfigHelper::DairlyModelLevel_ComTip()
                                                        : ExtesionMethod::GetMinSecStr_H(Series().CurTimeDown(), true));
    if ((state == DairlyState::Run) != btnStart.Object()->ActiveSelf()) RefreshStateShow();
}

void DairlyChallLevelUI::RegisterClickEvents() {
    ChallengeUI::RegisterClickEvents();
    Leave(btnOK);
    AddClick(imgMask, &DairlyChallLevelUI::CloseSelf);
}

void DairlyChallLevelUI::CloseBefore() {
    ChallengeUI::CloseBefore();
    if (Series().LevelIsCom()) Series().ResetAcitivity();
}

}  // namespace DrombPuzzle::UI::MainMenu
