#include "games/watersort/screens/home/HomeMenuUI.h"

#include "common/game/GameClock.h"
#include "framework/ui/PartNames.h"
#include "framework/ui/TransitionAnima.h"
#include "games/watersort/calendar/TrophyLevelCtrl.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "games/watersort/screens/home/HomeLevelItemCtrl.h"
#include "games/watersort/toolkit/WindowsByName.h"
#include "games/watersort/web/H5GaneEntryControl.h"

namespace DrombPuzzle::UI::MainMenu {

// --- opening ---

void HomeMenuUI::InitializeComponent() {
    HomeWithPages::InitializeComponent();
    Ctrl().isPassLevelBack = GetArg<bool>(0);
    Ctrl().directOpenPage = GetArg<PageType>(1);
    InitPageTabs();
    FindEntries();
    objNewWaveEff->SetActive(Switches().isUseNewWarterWave);
    btnSetting.Object()->SetActive(HasWindow("SettingUI"));
    Ctrl().OnInit();
    Ctrl().levelItemContent = levelItemContent.Get();
    Ctrl().homeLevelItemScroll = objLevelItems.Get();
    Ctrl().boxKeyRect = imgBoxKey.Get();
}

void HomeMenuUI::Refresh() {
    HomeWithPages::Refresh();
    RefreshEntries();
    FlyChampionshipPoints();
}

void HomeMenuUI::OpenLater() {
    HomeWithPages::OpenLater();
    StartCarousel();
    StartLoadLevelPath();
}

void HomeMenuUI::StartLoadLevelPath() {
    Ctrl().uiShowTime.AddTimeCount(Bind<&HomeMenuUI::OnShowTime>(this));
    levelItemContent->SetHeight(objLevelItems.Object()->Size().y);
    Ctrl().LoadHomeLevelItems(
        scope.Guard([this] { OnLevelItemsLoaded(); }),
        scope.Guard([this](const ChildItem& first, const ChildItem& last) { OnLevelPathSlide(first, last); }));
}

void HomeMenuUI::OnLevelItemsLoaded() {
    BindButtonsAndEvents();
    OnShowTime();
    if (Ctrl().isPassLevelBack) return PlayPassLevelAnim();
    RefreshImgSliderMask(false);
    NameStart();
}

/// Once, when the path stands or after two seconds.
void HomeMenuUI::OnShowTime() {
    if (Ctrl().uiShowTime.timeId == -1) return;
    Ctrl().uiShowTime.RemoveTimeCount();
    TransitionAnima::I().Show();  // the game has been coming up behind the curtain
    if (auto* late = gameObject->Get<WaitFrameShow>()) late->ShowOperaObjs(true);
    if (curPageType == PageType::HomePage) CheckShowPopUI(false);
}

void HomeMenuUI::BindButtonsAndEvents() {
    AddClick(btnSetting, [this] { OpenSetting(Ctrl()); });
    AddClick(coins.btnAddCoin, &HomeMenuUI::AddCoins);
    AddClick(btnStart, &HomeMenuUI::StartLevel);
    AddClick(btnGoto, &HomeMenuUI::GotoCurrentLevel);
    for (const Page& page : Pages()) AddClick(page.tab, &HomeMenuUI::ClickTab, page.type);
    for (const Entry& entry : entries) AddClick(entry.place, [this, &entry] { TapEntry(entry); });
    FollowChanges();
    entryTimer.AddTimeCount({}, Bind<&HomeMenuUI::RefreshEntryTexts>(this));
    const DateTime today = CommonGameModule::GameClock::GetCurDataTime();
    TrophyRedReportDotObj->SetActive(Switches().isOpenTrophyChall &&
                                     !TrophyLevelCtrl::I().IsComData(today.Year(), today.Month(), today.Day()));
}

void HomeMenuUI::StartLevel() {
    if (std::exchange(isLeaving, true)) return;
    AudioCtrl::PlayAudio(SoundId::Click);
    Ctrl().StartGame();
    CloseSelf();
}

void HomeMenuUI::CloseBefore() {
    HomeWithPages::CloseBefore();
    waterUpTween.Stop();
    entryTimer.RemoveTimeCount();
    pointsFly.KillAnimaSqe();
    waterUpEffect.CloseEffect();
    H5GaneEntryControl::I().isGuiding = false;
    Ctrl().CloseUIBefore();
}

// --- entries ---

void HomeMenuUI::FindEntries() {
    const GameFramework::PartNames parts(*gameObject);
    for (HomeEntry& entry : AllHomeEntries()) {
        const SceneObject* place = parts.Find(entry.button);
        if (Button* button = place ? place->Get<Button>() : nullptr)
            entries.push_back({std::move(entry), button});
        else
            CLog::Error("HomeMenuUI has no " + std::string(entry.button));
    }
}

void HomeMenuUI::RefreshEntries() {
    const bool isFirst = !Ctrl().shownEntries;
    std::set<std::string>& shown = isFirst ? Ctrl().shownEntries.emplace() : *Ctrl().shownEntries;
    for (Entry& entry : entries)
        Guarded(entry.button, [&] {  // one that fails doesn't hide the others
            SceneObject& button = *entry.place->Owner();
            button.SetActive((!entry.window || HasWindow(entry.window)) && entry.isShown());
            if (!button.ActiveSelf()) {
                shown.erase(entry.button);
                return;
            }
            if (shown.insert(entry.button).second && !isFirst) entry.isNew = true;
            if (entry.hasRedDot) button.Find("Dot")->SetActive(entry.hasRedDot());
            if (entry.refresh) entry.refresh(button);
        });
    RefreshEntryTexts();
    for (const auto* column : {&objLeft, &objRightLayout}) (*column)->ResetLayOut();
}

void HomeMenuUI::RefreshEntryTexts() {
    for (const Entry& entry : entries)
        Guarded(entry.button, [&] {
            if (!entry.text || !entry.place->Owner()->ActiveSelf()) return;
            SceneObject* below = entry.place->Owner()->Find("Time");
            const std::string text = entry.text();
            below->SetActive(!text.empty());
            below->GetBelow<Text>(true)->SetText(text);
        });
}

void HomeMenuUI::TapEntry(const HomeEntry& entry) {
    if (!entry.isSilent) AudioCtrl::PlayAudio(SoundId::Click);
    if (entry.tap)
        entry.tap();
    else if (entry.window)
        Ctrl().OpenFromHome(entry.window);
    H5GaneEntryControl::I().isGuiding = false;  // its own entry has reported by now what led there
}

/// From the result of the level to their entry.
void HomeMenuUI::FlyChampionshipPoints() {
    const std::optional<Vec3> from = std::exchange(Ctrl().championshipPosInGs, std::nullopt);
    if (!from || !btnChampionship->ActiveSelf() || Ctrl().directOpenPage != PageType::HomePage) return;
    objChampionFlag->SetPosition(*from);
    pointsFly.Set(objChampionFlag.Get(), btnChampionship.Get(), {}, {});
    pointsFly.StartFlyCoin();
}

/// Those that have come since the screen was last free swell a few times.
void HomeMenuUI::PointOutEntries() {
    constexpr float Large = 1.25f, Seconds = 0.25f;
    for (Entry& entry : entries) {
        SceneObject* button = entry.place->Owner();
        if (!button->Active() || !(std::exchange(entry.isNew, false) || (entry.calls && entry.calls()))) continue;
        Tween::StopAll(button, true);  // it would come back to the size that it has just now
        ScaleTo(button, Large, Seconds).SetLoops(6, Loop::Yoyo).Under(button);
    }
}

bool HomeMenuUI::StartGuide() {
    if (PointAtTrophyTab()) return true;
    return std::any_of(entries.begin(), entries.end(), [](const Entry& entry) {
        SceneObject& button = *entry.place->Owner();
        return entry.guide && button.ActiveSelf() && entry.guide(button);
    });
}

// --- popups ---

void HomeMenuUI::CheckShowPopUI(bool force) {
    if (IsWindowOpen("StickModelLevelUI")) return;
    if (curPageType == PageType::HomePage && StartGuide()) return;
    const bool covered = imgfullMask->ActiveSelf() || IsWindowOpen("TreasureTipUI") || IsWindowOpen("GiftGetUI");
    CLog::LogByColor(LogTAG::GameTAG1, "00FF00",
                     Format("CheckShowPopUI：{0}:{1}", imgfullMask->ActiveSelf(), Ctrl().popups.Count()));
    if (covered || (!force && curPageType != PageType::HomePage)) return;
    if (!Ctrl().popups.IsEmpty()) return Ctrl().ShowPopUI();
    PointOutEntries();
}

void HomeMenuUI::PointAtStart() {
    SceneObject* button = btnStart.Object();
    Tween::StopAll(button, true);
    PunchScale(button, {0.15f, 0.15f, 0}, 0.45f, 4);
}

void HomeMenuUI::NameStart() {
    const int level = Ctrl().curSelectLevelIndex;
    const bool isNewest = level >= PlayerProgress::I().CurMaxLevelIndex();
    if (Text* text = btnStart.Object()->GetBelow<Text>(true))  // also while another page is shown
        text->SetText(isNewest ? LangText("HomeUI_StartGame") : LangText("MainFunUI_Level", level));
}

void HomeMenuUI::RefreshImgSliderMask(bool on) {
    if (imgSliderMask) imgSliderMask->SetEnabled(on);
}

// --- the path ---

/// The tube beside the path reaches below the lowest level in view, and its water up to the newest one.
void HomeMenuUI::OnLevelPathSlide(const ChildItem& first, const ChildItem&) {
    constexpr float Above = 200, Below = 60;
    HomeMenuUICtrl& ctrl = Ctrl();
    ctrl.UpdateCurShowLevel();
    const int lowest = first.ShowIndex();
    const float y = first.RectTrans() ? first.RectTrans()->AnchoredPosition().y : 0;
    objCup->SetHeight(std::abs(y) + ctrl.homeItemH + Above + Below);
    const float steps = static_cast<float>(ctrl.curShowIndex - lowest);
    if (!waterUpTween.Playing())
        SetCupWaterHeight(steps < 0 ? 0 : ctrl.homeItemH / 2 + ctrl.perHomeItemSpace * steps + Below);
    if (!objCup->ActiveSelf()) objCup->SetActive(true);
    RefreshGotoBtnShow();
}

void HomeMenuUI::SetCupWaterHeight(float height) {
    imgCupV->SetHeight(height);
    objWaveEff_p->SetAnchoredPosition({0, height > 1200 ? -1000 : 600 - height});
}

void HomeMenuUI::PlayPassLevelAnim() {
    Ctrl().levelUpAnimCom = false;
    const bool goesUp = PlayerProgress::I().WentOn();
    RefreshImgSliderMask(goesUp);
    if (!goesUp) return OnWaterUpOver();
    const HomeLevelItemCtrl* passed = Ctrl().GetHomeLevelItemCtrlByIndex(PlayerProgress::I().CurMaxLevelIndex());
    const bool hasFlag = passed && PlayerProgress::I().isNeedOnceFlagAnim() && !LevelControl::I().isSkipLevel;
    const auto rise = [this] { PlayWaterUpAnim(); };  // while the mark flies
    const auto landed = [this] {
        Ctrl().AfterOnceFlgMoveCom();
        Ctrl().onceFlgAnimIsCom = true;
    };
    if (hasFlag && onceFlag.Fly(passed->OncePassFlagRect(), rise, landed)) return;
    rise();
    Ctrl().onceFlgAnimIsCom = true;
}

void HomeMenuUI::PlayWaterUpAnim() {
    if (waterUpTween.Playing()) return;
    if (!Switches().isUseNewWarterWave) waterUpEffect.PlayEffect(objWaveEff.Get());
    waterUpTween = Tween::To([this] { return imgCupV->Size().y; }, [this](float height) { SetCupWaterHeight(height); },
                             imgCupV->Size().y + Ctrl().perHomeItemSpace, Ctrl().waveUpT)
                       .Under(this)
                       .OnComplete([this] { OnWaterUpOver(); });
}

void HomeMenuUI::OnWaterUpOver() {
    waterUpEffect.CloseEffect();
    Ctrl().AfterWaveUpAnim();
}

void HomeMenuUI::ForceStopWaterUpAnim() {
    RefreshImgSliderMask(false);
    onceFlag.Finish();
    StopWaterUpAnim();
    objLevelItems->ForceStopAutoGoto();
}

void HomeMenuUI::StopWaterUpAnim() { waterUpTween.Complete(); }

void HomeMenuUI::RefreshGotoBtnShow() {
    const PlayerProgress& level = PlayerProgress::I();
    const HomeLevelItemCtrl* current = Ctrl().GetHomeLevelItemCtrlByIndex(level.ReachedLevel());
    const float y = current && current->RectTrans() ? current->RectTrans()->AnchoredPosition().y : 1;
    const bool inView = y < 0 && y > -levelItemContent->Size().y;
    btnGoto.Object()->SetActive(!inView && !Ctrl().isShowLevelPro);
}

void HomeMenuUI::GotoCurrentLevel() {
    constexpr float AtOnce = 10000;
    AudioCtrl::PlayAudio(SoundId::Click);
    const int newest = PlayerProgress::I().CurMaxLevelIndex();
    const bool runs = Ctrl().ShowLevelPro(newest, AtOnce, scope.Guard([this, newest] {
        Ctrl().isShowLevelPro = false;
        Ctrl().curSelectLevelIndex = newest;
        NameStart();
    }));
    btnGoto.Object()->SetActive(!runs);
}

}  // namespace DrombPuzzle::UI::MainMenu
