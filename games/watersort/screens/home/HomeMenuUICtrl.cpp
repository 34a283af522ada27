#include "games/watersort/screens/home/HomeMenuUICtrl.h"

#include "games/watersort/calendar/TrophyLevelCtrl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/path/NormalLevelControl.h"
#include "games/watersort/runs/ActivityLevelFactory.h"
#include "games/watersort/screens/home/HomeMenuUI.h"
#include "games/watersort/screens/home/OtherLayouts.h"
#include "games/watersort/services/AdControl.h"
#include "games/watersort/skins/NewSkinUIControl.h"
#include "games/watersort/toolkit/WindowsByName.h"
#include "games/watersort/web/H5GaneEntryControl.h"

namespace DrombPuzzle {

using UI::MainMenu::HomeMenuUI;

Home& Home::I() { return HomeMenuUICtrl::Instance(); }

HomeMenuUICtrl::HomeMenuUICtrl() {
    const SettingConfig& settings = Settings();
    if (ProcessControl::I().isOpenIOS_CSK) {
        constexpr float Gap = 196;
        homeItemH = 216;
        perHomeItemSpace = homeItemH + Gap;
    }
    topShowLevelNum = settings.TopShowLevelNum;
    waveUpT = InSeconds(settings.CupWaterUpT);
    onceComFlagScaleUT = InSeconds(settings.FlagShowScaleUT);
    onceComFlagScaleDT = InSeconds(settings.FlagShowScaleDT);
    onceComFlagMoveT = InSeconds(settings.FlagMoveT);
    keyShakeMaxAngele = static_cast<float>(settings.keyShakeAngleR);
    keyShakeT = InSeconds(settings.keyShakeT);
    keyShakeV = settings.keyShakeVibrato;
    keyFlyToLevelT = InSeconds(settings.HomeMenu_KeyFlyT);
    const auto part = [](int percent) { return static_cast<float>(percent) / 100; };
    onceComFlagSV = part(settings.FlagShowSV);
    sliderMoveDisRatio = part(settings.sliderMoveDisRatio);
    inertiaSliderSensitivity = part(settings.inertiaSliderSensitivity);
    scrollSlideInMoveP = part(settings.scrollSlideInMoveP);
}

HomeMenuUI* HomeMenuUICtrl::homeMenuUI() const {
    return ProcessControl::isStickHome ? nullptr : GameFramework::UIModule::I().GetUI<HomeMenuUI>();
}

HomeScreen* HomeMenuUICtrl::Screen() const { return homeMenuUI(); }

namespace {

// beside the home screen: achievements where there are any, else the ranking
constexpr const char *achievementPage = "AchievementUI", *rankingPage = "RankList_insertUI";
constexpr float AtOnce = 10000, Slowly = 500;  // of the path, in units a second

}  // namespace

// --- the screen's life ---

void HomeMenuUICtrl::OnInit() {
    LevelControl& level = LevelControl::I();
    Events().nTreasureLevelCtrl->isStopTimeCount = false;
    isShowLevelPro = isOpenSkinUI = isOpenLeftUI = isOpenTrophyInsertUI = tempClick = false;
    levelUpAnimCom = true;
    AdControl::I().HideBanner();
    level.PlayBgAudio();
    curSelectLevelIndex = curShowIndex = std::max(1, level.CurLevelIndex() - (isPassLevelBack ? 1 : 0));
    LevelEvents::TellAll(&LevelEvents::OnHome);
    if (directOpenPage != PageType::HomePage) return;
    // a reward comes before anything else on the screen; the rest waits until the path stands
    for (PopUIType type : {PopUIType::EvDayReward, PopUIType::WheelEvDayReward, PopUIType::GetGiftUI}) {
        if (!popups.ShowEarly(static_cast<int>(type))) continue;
        if (HomeMenuUI* home = homeMenuUI()) home->SetImgFillMask(true);
        return;
    }
}

void HomeMenuUICtrl::CloseUIBefore() {
    popups.Suspend();
    uiShowTime.RemoveTimeCount();
    backTimer.RemoveTimeCount();
    keyTween.Stop();
    isShowLevelPro = isOpenTrophyInsertUI = false;
    if (std::exchange(isOpenLeftUI, false))
        for (const char* page : {achievementPage, rankingPage}) GameFramework::UIModule::I().CloseForName(page);
    if (std::exchange(isOpenSkinUI, false)) GameFramework::UIModule::I().CloseForName("NewSkinUI");
    if (homeLevelItemScroll) homeLevelItemScroll->DisableScroll();
    RecycleItems();
    LevelControl::I().isSkipLevel = false;  // the way up to the next level was the last to ask for it
    LevelControl& level = LevelControl::I();
    level.SetCurMaxLevelIndex(level.ReachedLevel());
}

void HomeMenuUICtrl::StartGame() {
    LevelControl& level = LevelControl::I();
    level.SetCurMaxLevelIndex(level.ReachedLevel());
    if (!levelUpAnimCom && isPassLevelBack) curSelectLevelIndex = level.CurMaxLevelIndex();
    ActivityLevelFactory& events = Events();
    const ActivityLevelDataBase &gift = events.giftLevelCtrl->Data(), &race = events.raceLevelCtrl->Data();
    const int current = level.CurLevelIndex();
    if ((events.giftLevelCtrl->isOpenAcitivityFunc && gift.startLevelIndex == current) ||
        (events.raceLevelCtrl->isOpenAcitivityFunc &&
         (race.startLevelIndex == current + 1 || race.endLevelIndex == current)))
        events.nTreasureLevelCtrl->isStopTimeCount = true;  // while a level starts or ends another event
    level.SetCurLevelIndex(curSelectLevelIndex);
    NormalLevelControl::I().EnterModel();
}

// --- pages ---

void HomeMenuUICtrl::OpenSkinUI(SceneObject* page, Object* carousel) {
    H5GaneEntryControl::I().isGuiding = false;
    NewSkinUIControl::I().HideTaskFlag();
    if (!std::exchange(isOpenSkinUI, true)) OpenWindow("NewSkinUI", Args::Of(page, carousel, false));
}

void HomeMenuUICtrl::OpenHomeMenuLeftUI(SceneObject* page, Object* carousel) {
    if (std::exchange(isOpenLeftUI, true)) return;
    const bool trophies =
        (Switches().isOpenTrophyChall || Switches().isOpenTrophyChall_N) && TrophyLevelCtrl::I().IsAlreadyUnlock();
    if (HasWindow(achievementPage) && (Switches().isOpenArchieve || Switches().isOpenOnTimelevel || trophies))
        OpenWindow(achievementPage, Args::Of(page, carousel, false));
    else
        OpenWindow(rankingPage, Args::Of(page, carousel));
}

void HomeMenuUICtrl::OpenTrophyPage(SceneObject* page) {
    if (TrophyLevelCtrl::I().IsAlreadyUnlock() && Switches().isOpenTrophyChall &&
        !std::exchange(isOpenTrophyInsertUI, true))
        OpenWindow("TrophyChall_insertUI", Args::Of(page, -1, -1));
}

// --- the path ---

int HomeMenuUICtrl::curShowMaxLevelIndex() const { return LevelControl::I().CurMaxLevelIndex() + topShowLevelNum; }

float HomeMenuUICtrl::GetShowLevelPos(int levelIndex, float contentHeight) const {
    constexpr float Below = 60;
    const float lowest = homeItemH - contentHeight + Below;
    return levelIndex > 1 ? lowest + perHomeItemSpace : lowest;
}

void HomeMenuUICtrl::LoadHomeLevelItems(std::function<void()> over,
                                        std::function<void(const ChildItem&, const ChildItem&)> onSlide) {
    LevelControl& level = LevelControl::I();
    onceFlgAnimIsCom = !isPassLevelBack;
    const float screen = level.UIScreenHeight(), content = levelItemContent->Size().y;
    needLoadHomeItemNum = 2 * static_cast<int>(std::ceil(screen / perHomeItemSpace));
    const int current = level.CurLevelIndex();
    loadMinLevelIndex = current < 3 ? 1 : std::max(current - 4, 1);

    UScrollRect& list = *homeLevelItemScroll;
    list.SetShowContent(perHomeItemSpace, -screen - perHomeItemSpace);
    list.InitData(needLoadHomeItemNum, curShowIndex, GetShowLevelPos(curShowIndex, content), 1, curShowMaxLevelIndex(),
                  std::move(onSlide));
    list.SetBoundComPos(0, homeItemH - content + 60);
    constexpr int RowsPerFrame = 4;  // the screen is still covered
    levelRows.Fill(
        Pool(), HomeLevelItemPath(), needLoadHomeItemNum,
        [this](SceneObject* object, int place) { OnHomeLevelItemLoaded(object, place); },
        [this, over = std::move(over)] {
            StartLevelPath();
            over();
        },
        RowsPerFrame);
}

void HomeMenuUICtrl::OnHomeLevelItemLoaded(SceneObject* object, int place) {
    ExtesionMethod::NodeInitSetV(object, levelItemContent.Get());
    HomeLevelItemCtrl* item = BindHomeLevelItem(object)->SetData(loadMinLevelIndex + place);
    homeLevelItems.push_back(item);
    homeLevelItemScroll->InitChildRect(item, place);
}

void HomeMenuUICtrl::StartLevelPath() {
    homeLevelItemScroll->StartRun();
    UpdateSlideParam();
    if (isPassLevelBack && PlayerProgress::I().WentOn() && Events().nTreasureLevelCtrl->IsInActivity())
        if (HomeLevelItemCtrl* passed = GetHomeLevelItemCtrlByIndex(LevelControl::I().CurMaxLevelIndex()))
            passed->FlyKeyToTreasure();
}

void HomeMenuUICtrl::UpdateSlideParam() {
    if (!homeLevelItemScroll) return;
    homeLevelItemScroll->moveDisRatio = sliderMoveDisRatio;
    homeLevelItemScroll->inertiaSliderSensitivity = inertiaSliderSensitivity;
    homeLevelItemScroll->scrollSlideInMoveP = scrollSlideInMoveP;
}

void HomeMenuUICtrl::RecycleItems() {
    levelRows.Stop();
    for (const Ref<HomeLevelItemCtrl>& item : std::exchange(homeLevelItems, {}))
        if (item) item->Recycle();
}

HomeLevelItemCtrl* HomeMenuUICtrl::GetHomeLevelItemCtrlByIndex(int levelIndex) const {
    for (const Ref<HomeLevelItemCtrl>& item : homeLevelItems)
        if (item && item->ShowIndex() == levelIndex) return item.Get();
    return nullptr;
}

bool HomeMenuUICtrl::ShowLevelPro(int levelIndex, float speed, std::function<void()> done) {
    if (!homeLevelItemScroll || !levelItemContent) return false;
    const bool hasEnd = static_cast<bool>(done);
    if (!homeLevelItemScroll->SetStartGoto(levelIndex, GetShowLevelPos(levelIndex, levelItemContent->Size().y), speed,
                                           std::move(done)))
        return false;
    isShowLevelPro = hasEnd;
    return true;
}

void HomeMenuUICtrl::ShowEventLevel(int levelIndex, std::function<void()> done) {
    if (HomeMenuUI* home = homeMenuUI()) home->ForceStopWaterUpAnim();
    const std::function<void()> arrived = scope.Guard([this, done = std::move(done)] {
        isShowLevelPro = false;
        done();
    });
    if (!ShowLevelPro(std::min(levelIndex, curShowMaxLevelIndex()), AtOnce, arrived)) arrived();
}

void HomeMenuUICtrl::ShowKeyLevel() {
    const int level = Events().treasureLevelCtrl->Data().endLevelIndex;
    ShowEventLevel(level, [this, level] {
        const HomeLevelItemCtrl* item = GetHomeLevelItemCtrlByIndex(level);
        if (!item || !item->imgKeyRect) return;
        keyTween.Complete();
        keyTween = PunchRotation(item->imgKeyRect.Get(), {0, 0, keyShakeMaxAngele}, keyShakeT, keyShakeV);
    });
}

void HomeMenuUICtrl::ShowKeyLevelPro() {
    const int level = Events().treasureLevelCtrl->Data().endLevelIndex;
    if (boxKeyRect) boxKeyRect->SetActive(true);
    ShowEventLevel(level, [this, level] {
        const HomeLevelItemCtrl* item = GetHomeLevelItemCtrlByIndex(level);
        if (!boxKeyRect) return;
        if (!item || !item->imgKeyRect) return boxKeyRect->SetActive(false);  // the path couldn't go there
        keyTween.Stop();
        keyTween = MoveTo(boxKeyRect.Get(), item->imgKeyRect->Position(), keyFlyToLevelT)
                       .Under(this)
                       .OnComplete([this, key = item->imgKeyRect] {
                           if (key) key->SetActive(true);
                           if (boxKeyRect) boxKeyRect->SetActive(false);
                           StartBackTimeCount();
                       });
    });
}

void HomeMenuUICtrl::ShowRaceLevelPro() {
    ShowEventLevel(Events().raceLevelCtrl->Data().endLevelIndex, [this] { StartBackTimeCount(); });
}

void HomeMenuUICtrl::StartBackTimeCount() { backTimer.AddTimeCount(Bind<&HomeMenuUICtrl::GoBack>(this)); }

void HomeMenuUICtrl::GoBack() {
    backTimer.RemoveTimeCount();
    ShowLevelPro(LevelControl::I().CurLevelIndex(), AtOnce, scope.Guard([this] { isShowLevelPro = false; }));
}

void HomeMenuUICtrl::UpdateCurShowLevel() {
    const LevelControl& level = LevelControl::I();
    curShowIndex = level.CurMaxLevelIndex();
    if (PlayerProgress::I().WentOn()) curShowIndex = std::min(curShowIndex, level.CurLevelIndex());
}

// --- up to a new level ---

void HomeMenuUICtrl::PlayWaveUpAnim(std::function<void()> done) {
    if (HomeLevelItemCtrl* item = GetHomeLevelItemCtrlByIndex(LevelControl::I().CurLevelIndex()))
        item->FillLinePro(std::move(done));
}

void HomeMenuUICtrl::ForeceStopWaveUpAnim() {
    if (HomeLevelItemCtrl* item = GetHomeLevelItemCtrlByIndex(LevelControl::I().CurLevelIndex()))
        item->ForceComFillLinePro();
}

void HomeMenuUICtrl::AfterWaveUpAnim() {
    LevelControl& level = LevelControl::I();
    if (PlayerProgress::I().WentOn())
        if (HomeLevelItemCtrl* item = GetHomeLevelItemCtrlByIndex(level.CurLevelIndex())) item->PlayUnlockEffect();
    if (level.CurLevelIndex() < 3 ||
        !ShowLevelPro(level.CurLevelIndex(), Slowly, scope.Guard([this] { AfterUpOver(); })))
        AfterUpOver();
}

void HomeMenuUICtrl::AfterUpOver() {
    isShowLevelPro = false;
    curSelectLevelIndex = LevelControl::I().CurLevelIndex();
    levelUpAnimCom = true;
    HomeMenuUI* home = homeMenuUI();
    if (!home) return;
    home->RefreshImgSliderMask(false);
    home->NameStart();
}

void HomeMenuUICtrl::AfterOnceFlgMoveCom() {
    if (HomeLevelItemCtrl* item = GetHomeLevelItemCtrlByIndex(LevelControl::I().CurMaxLevelIndex()))
        item->ShowOnceFlg(true);
}

}  // namespace DrombPuzzle
