#include "games/watersort/calendar/TrophyChallUI.h"

#include "framework/core/settings/SDKExtension.h"
#include "games/watersort/calendar/TrophyChall_insertUICtrl.h"
#include "games/watersort/calendar/TrophyLevelCtrl.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/home/HomeScreen.h"
#include "games/watersort/services/VideoReward.h"
#include "games/watersort/toolkit/WindowsByName.h"
#include "shell/widgets/PopupBase.h"

namespace DrombPuzzle::UI::MainMenu {

// --- opening ---

void TrophyChall_insertUI::Awake() {
    UtilityHelper::ChangeFont(gameObject.Get());
    if (auto* page = GetArg<SceneObject*>(0)) {
        gameObject->SetParent(page, Keep::Local);
        gameObject->Stretch();
    }
    const bool hasMonth = AllArgs().Count() > 2;
    Trophies().InitShowCalendar(objDays.Get(), hasMonth ? GetArg<int>(1) : -1, hasMonth ? GetArg<int>(2) : -1,
                                scope.Guard([this] { RefreshChangeTab(); }));
}

void TrophyChall_insertUI::Refresh() { RefreshChangeTab(); }

void TrophyChall_insertUI::OpenLater() {
    BaseUI::OpenLater();
    AddClick(btnIntro, Clicks([] { OpenWindow("TrophyChaIntroUI"); }));
    AddClick(btnTrophy, Clicks([this] { GoToCups(); }));
    AddClick(btnNext, Clicks([] { Trophies().ShowNextMonth(); }));
    AddClick(btnPre, Clicks([] { Trophies().ShowPreMonth(); }));
    AddClick(btnStart, Clicks([this] { Start(); }));
    const auto chosen = [] { return Trophies().curSelectDataInfo; };
    const auto pay = [](const DataInfo& day) {
        TrophyLevelCtrl::I().PayDay(day);
        if (auto* calendar = Trophies().trophyChall_InsertUI()) calendar->RefreshStartBtn();  // it may be open again
    };
    BindVideoReward(btnStartAD.Get(), this, {chosen, pay}, [this] { Start(); });
}

void TrophyChall_insertUI::GoToCups() {
    if (HomeScreen* home = Home::I().Screen()) home->GotoTrophyReward(RewardPageName::TrophyRewardPage);
}

void TrophyChall_insertUI::Start() {
    if (!std::exchange(isLeaving, true)) Trophies().StartGame();
}

void TrophyChall_insertUI::CloseBefore() {
    BaseUI::CloseBefore();
    guideTween.Stop();
    Trophies().CloseBefore();
}

// --- what it shows ---

void TrophyChall_insertUI::RefreshChangeTab() {
    if (!texData) return;
    const DataInfo& month = Trophies().curShowDataInfo;
    texData->SetText(
        Format(LangConfigHelper::TrophyCad_T(), month.year, LangConfigHelper::GetMonthLang(month.month, false)));
    TrophyChall_insertUICtrl::ShowCup(imgTrophy.Get(), month.month);
    const int won = TrophyLevelCtrl::I().WonDaysOf(month.year, month.month),
              all = DataInfo::DaysOf(month.year, month.month);
    texPro->SetText(Format("{0} / {1}", won, all));
    imgPro->SetAmount(static_cast<float>(won) / static_cast<float>(all));
    btnNext.Object()->SetActive(!Trophies().IsMaxMonth());
    btnPre.Object()->SetActive(!Trophies().IsMinMonth());
    RefreshStartBtn();
}

/// This month is free, and so is what was begun; days of other months ask for a video, where there are any.
void TrophyChall_insertUI::RefreshStartBtn() {
    const bool hasVideos = GameFramework::SDKExtension::IsOpen(GameFramework::SDKOpenFunction::AdsVideo);
    const bool isWon = Trophies().CurSelectIsComData(),
               isFree = Trophies().IsSelectCurMonthDate() || Trophies().CurSelIsUnlockLevel() || !hasVideos;
    btnStart.Object()->SetActive(isFree && !isWon);
    objBtnStartAD->SetActive(!isFree && !isWon);
    objDone->SetActive(isWon);
    texStart->SetText(Format(LangText("Trophy_PlayDay"), Trophies().curSelectDataInfo.day));
}

void TrophyChall_insertUI::StartGuide() {
    imgGuideHand->SetActive(true);
    guideTween.Complete();
    guideTween = ScaleTo(imgGuideHand.Get(), 0.8f, 0.5f).SetEase(Ease::Linear).SetLoops(4, Loop::Yoyo).Under(this);
    guideTween.OnComplete([this] { imgGuideHand->SetActive(false); });
}

// --- as a popup ---

void TrophyChallUI::Awake() {
    if (GetArg<bool>(3)) TrophyLevelCtrl::I().UpdateCurSelectData();
    TrophyChall_insertUI::Awake();
    obj->SetActive(false);
}

void TrophyChallUI::OpenLater() {
    TrophyChall_insertUI::OpenLater();
    PopOpen(obj.Get(), scope.Guard([this] { OnShown(); }));
}

void TrophyChallUI::OnShown() {
    AddClick(btnExit, Clicks([this] { CloseSelf(); }));
    if (std::exchange(Trophies().isOpenBtnGuide, false)) StartGuide();
    if (const auto month = std::exchange(TrophyLevelCtrl::I().wonMonth, {}))
        Home::I().popups.Hold(OpenWindow("TrophyIntroUI", Args::Of(month->year, month->month)));
}

void TrophyChallUI::GoToCups() {
    TrophyChall_insertUI::GoToCups();
    CloseSelf();
}

void TrophyChallUI::Start() {
    TrophyChall_insertUI::Start();
    CloseSelf();
}

}  // namespace DrombPuzzle::UI::MainMenu
