#include "games/watersort/calendar/TrophyPopups.h"

#include "games/watersort/calendar/TrophyChall_insertUICtrl.h"
#include "games/watersort/calendar/TrophyChallUI.h"
#include "games/watersort/calendar/TrophyLevelCtrl.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/guides/ForceGuideCtrl.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/home/HomeScreen.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "games/watersort/services/AdControl.h"
#include "games/watersort/toolkit/WindowsByName.h"

namespace DrombPuzzle::UI::MainMenu {

// --- the rules ---

void TrophyChaIntroUI::Awake() { TrophyChall_insertUICtrl::ShowCup(imgTrophy.Get(), DataInfo::Today().month); }

void TrophyChaIntroUI::RegisterClickEvents() {
    AddClick(btnExit, &TrophyChaIntroUI::Leave);
    AddClick(btnBack, &TrophyChaIntroUI::Leave);
    if (!TrophyLevelCtrl::I().isInGuiding) return AdControl::I().ShowBanner();
    btnExit.Object()->SetActive(false);
    constexpr float readable = 0.3f;
    const Vec2 size = btnBack.Object()->Size();
    ForceGuideCtrl::ShowGuiRectView(btnBack.Object(), scope.Guard([this] { Leave(); }), size.x, size.y, readable);
    ForceGuideCtrl::SetHandRectPos(size.x * 0.4f, -size.y * 0.4f);
}

void TrophyChaIntroUI::Leave() {
    AudioCtrl::PlayAudio(SoundId::Click);
    if (std::exchange(TrophyLevelCtrl::I().isInGuiding, false)) GoOnGuide();
    CloseSelf();
}

/// On to the calendar, which points at its start button.
void TrophyChaIntroUI::GoOnGuide() {
    ForceGuideCtrl::CloseForceGuideUI();
    TrophyLevelCtrl::I().SetHaveComGuide();
    PlayerProgress::I().SaveSoon();  // who leaves now isn't led here again
    TrophyChall_insertUICtrl& ctrl = Trophies();
    if (auto* open = ctrl.trophyChall_InsertUI()) return open->StartGuide();
    ctrl.isOpenBtnGuide = true;
    if (!Switches().isOpenTrophyChall) return Home::I().popups.Hold(OpenWindow("TrophyChallUI"));
    if (HomeScreen* home = Home::I().Screen()) home->TurnTo(PageType::TrophyPage);
}

void TrophyChaIntroUI::CloseBefore() {
    UtilityPopUIBase::CloseBefore();
    AdControl::I().HideBanner();
}

// --- a won cup ---

void TrophyIntroUI::Awake() {
    EventPopUI::Awake();
    TrophyChall_insertUICtrl::ShowCup(imgTrophy.Get(), GetArg<int>(1));
    texGetTime->SetText(
        Format(LangConfigHelper::TrophyCad_T(), GetArg<int>(0), LangConfigHelper::GetMonthLang(GetArg<int>(1), false)));
    AudioCtrl::PlayAudio(SoundId::Reward);
}

void TrophyIntroUI::RegisterClickEvents() {
    Leave(btnExit);
    Leave(btnBack);
}

// --- the calendar can be played ---

void TrophyChallUnlockPopUI::Unlock() { TrophyLevelCtrl::I().SetHavePopUnlockPopUI(); }
void TrophyChallUnlockPopUI::OnRead() {
    TrophyLevelCtrl& calendar = TrophyLevelCtrl::I();
    calendar.isInGuiding = !calendar.HaveComGuide();
}

}  // namespace DrombPuzzle::UI::MainMenu
