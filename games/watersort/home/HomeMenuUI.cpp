#include "games/watersort/home/HomeMenuUI.h"

#include "common/game/GameClock.h"
#include "engine/canvas/Canvas.h"
#include "framework/ui/PartNames.h"
#include "framework/ui/TransitionAnima.h"
#include "games/watersort/calendar/TrophyLevelCtrl.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/Messages.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/home/HomeLevelItemCtrl.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "games/watersort/screens/results/GameSettleUICtrl.h"
#include "games/watersort/screens/toolkit/UI_Name.h"
#include "games/watersort/screens/toolkit/WindowsByName.h"
#include "games/watersort/services/H5GaneEntryControl.h"
#include "games/watersort/skins/NewSkinUIControl.h"
#include "games/watersort/sticks/StickLevelControl.h"
#include "games/watersort/tasks/TaskControl.h"

namespace DrombPuzzle::UI::MainMenu {

// --- opening ---

void HomeMenuUI::InitializeComponent() {
    BaseUI::InitializeComponent();
    UtilityHelper::ChangeFont(gameObject.Get());
    Ctrl().isPassLevelBack = GetArg<bool>(0);
    Ctrl().directOpenPage = GetArg<PageType>(1);
    InitPageTabs();
    FindEntries();
    objNewWaveEff->SetActive(ProcessControl::I().curProcessData.isUseNewWarterWave);
    btnSetting.Object()->SetActive(HasWindow("SettingUI"));
    Ctrl().OnInit();
    Ctrl().coinIconPos = imgIcon->Position();
    Ctrl().levelItemContent = levelItemContent.Get();
    Ctrl().homeLevelItemScroll = objLevelItems.Get();
    Ctrl().boxKeyRect = imgBoxKey.Get();
}

void HomeMenuUI::InitializeSkin() {
    BaseUI::InitializeSkin();
    RefreshBgSkin();
}

void HomeMenuUI::RefreshBgSkin() {
    NewSkinUIControl::I().bgSkinControl.SetCurBgSprite(Bind<&HomeMenuUI::ShowBgSkin>(this));
}

void HomeMenuUI::ShowBgSkin(Texture* texture) {
    if (imgBg && texture) imgBg->SetTexture(texture);
}

void HomeMenuUI::Refresh() {
    PageScrollContent->InitContent();
    const bool hasWonCoins = GameSettleUICtrl::Instance().initCoinNum != 0;
    RefreshCoinShow(Args::Of(!hasWonCoins));
    RefreshEntries();
    FlyChampionshipPoints();
}

void HomeMenuUI::OpenLater() {
    BaseUI::OpenLater();
    if (ProcessControl::I().curProcessData.isRemoveHome) GameFrameEntry::EnterHomeUI();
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
    AddClick(btnSetting, &HomeMenuUI::OpenSetting);
    AddClick(btnAddCoin, &HomeMenuUI::AddCoins);
    AddClick(btnStart, &HomeMenuUI::StartLevel);
    AddClick(btnGoto, &HomeMenuUI::GotoCurrentLevel);
    for (const Page& page : Pages()) AddClick(page.tab, &HomeMenuUI::ClickTab, page.type);
    for (const Entry& entry : entries) AddClick(entry.place, [this, &entry] { TapEntry(entry); });
    NewSkinUIControl::I().bgSkinControl.AddRefreshSkinAction(Bind<&HomeMenuUI::RefreshBgSkin>(this));
    MsgDispatcher::AddEventListener(Msg::RefreshCoinShow, Bind<&HomeMenuUI::RefreshCoinShow>(this));
    RefreshRedDots();
    entryTimer.AddTimeCount({}, Bind<&HomeMenuUI::RefreshEntryTexts>(this));
}

void HomeMenuUI::RefreshRedDots() {
    const CurProcessData& process = ProcessControl::I().curProcessData;
    AchiTaskRedReportDotObj->SetActive(TaskControl::I().HasNews());
    const DateTime today = CommonGameModule::GameClock::GetCurDataTime();
    TrophyRedReportDotObj->SetActive(process.isOpenTrophyChall &&
                                     !TrophyLevelCtrl::I().IsComData(today.Year(), today.Month(), today.Day()));
    NewSkinUIControl::I().CheckSkinUnlockRedPoint({this, [this](bool show) { objSkinRedEff->SetActive(show); }});
    const auto follow = [](const char* message, SceneObject* dot) {  // as long as the dot is there
        MsgDispatcher::AddEventListener(message,
                                        {dot, [dot](const Args& args) { dot->SetActive(args[0].As<bool>()); }});
    };
    follow(Msg::RrfreshTaskRedPointShow, AchiTaskRedReportDotObj.Get());
    follow(Msg::RrfreshSkinRedPointShow, objSkinRedEff.Get());
}

void HomeMenuUI::OpenSetting() {
    NewSkinUIControl::I().HideTaskFlag();
    AudioCtrl::PlayAudio(SoundId::Click);
    Ctrl().OpenFromHome("SettingUI", Args::Of(UI_Name::HomeMenuUI));
}

void HomeMenuUI::StartLevel() {
    if (std::exchange(isLeaving, true)) return;
    AudioCtrl::PlayAudio(SoundId::Click);
    Ctrl().StartGame();
    CloseSelf();
}

void HomeMenuUI::CloseBefore() {
    BaseUI::CloseBefore();
    LeaveBehind(imgBg.Object());
    for (Tween* running : {&waterUpTween, &onceFlagTween, &selectFlagTween}) running->Stop();
    entryTimer.RemoveTimeCount();
    coinFly.KillAnimaSqe();
    pointsFly.KillAnimaSqe();
    waterUpEffect.CloseEffect();
    PutOnceFlagBack();
    H5GaneEntryControl::I().isGuiding = false;
    NewSkinUIControl::I().bgSkinControl.RemoveRefreshSkinAction(Bind<&HomeMenuUI::RefreshBgSkin>(this));
    MsgDispatcher::RemoveEventListener(Msg::RefreshCoinShow, Bind<&HomeMenuUI::RefreshCoinShow>(this));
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
    if (!isInstance) return;  // it looks for itself once it has opened
    if (IsWindowOpen("StickModelLevelUI")) return;
    CLog::Log(Format("CheckShowPopUI开始引导:{0}", StickLevelControl::I().isInGuiding));
    if (curPageType == PageType::HomePage && StartGuide()) return;
    const bool covered = imgfullMask->ActiveSelf() || IsWindowOpen("TreasureTipUI") || IsWindowOpen("GiftGetUI");
    CLog::LogByColor(LogTAG::GameTAG1, "00FF00",
                     Format("CheckShowPopUI：{0}:{1}", imgfullMask->ActiveSelf(), Ctrl().popups.Count()));
    if (covered || (!force && curPageType != PageType::HomePage)) return;
    if (!Ctrl().popups.IsEmpty()) return Ctrl().ShowPopUI();
    PointOutEntries();
}

void HomeMenuUI::SetImgFillMask(bool show) {
    if (imgfullMask) imgfullMask->SetActive(show);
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
    const GameSettleUICtrl& result = GameSettleUICtrl::Instance();
    const bool goesUp = result.WentOn();
    RefreshImgSliderMask(goesUp);
    if (!goesUp) return OnWaterUpOver();
    if (PlayerProgress::I().isNeedOnceFlagAnim() && !result.isSkipLevel) return PlayOnceFlagAnim();
    PlayWaterUpAnim();
    Ctrl().onceFlgAnimIsCom = true;
}

/// The mark of a first try pops up and flies onto its level, while the water begins to rise.
void HomeMenuUI::PlayOnceFlagAnim() {
    HomeMenuUICtrl& ctrl = Ctrl();
    SceneObject* flag = objOnceEffect.Get();
    const HomeLevelItemCtrl* level = ctrl.GetHomeLevelItemCtrlByIndex(PlayerProgress::I().CurMaxLevelIndex());
    if (!level || !level->OncePassFlagRect() || onceFlagTween.Playing()) {
        PlayWaterUpAnim();
        ctrl.onceFlgAnimIsCom = true;
        return;
    }
    flag->SetActive(true);
    flag->SetPosition(objOnceEffBorn->Position());
    flag->SetParent(level->OncePassFlagRect());
    flag->SetLocalScale(1);
    Sequence popUp;
    popUp.Append(ScaleTo(flag, ctrl.onceComFlagSV, ctrl.onceComFlagScaleUT))
        .Append(ScaleTo(flag, 1, ctrl.onceComFlagScaleDT));
    onceFlagTween = popUp.Under(this).OnComplete([this] {
        PlayWaterUpAnim();
        onceFlagTween = MoveAnchoredTo(objOnceEffect.Get(), {}, Ctrl().onceComFlagMoveT);
        onceFlagTween.Under(this).OnComplete([this] {
            Ctrl().AfterOnceFlgMoveCom();
            PutOnceFlagBack();
            Ctrl().onceFlgAnimIsCom = true;
        });
    });
}

/// Its level goes back to the pool, and would take it along.
void HomeMenuUI::PutOnceFlagBack() {
    if (!objOnceEffect) return;
    objOnceEffect->SetParent(objHome.Get());
    objOnceEffect->SetActive(false);
}

void HomeMenuUI::PlayWaterUpAnim() {
    if (waterUpTween.Playing()) return;
    if (!ProcessControl::I().curProcessData.isUseNewWarterWave) waterUpEffect.PlayEffect(objWaveEff.Get());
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
    while (onceFlagTween.Playing()) onceFlagTween.Complete();  // its flight follows when it has popped up
    StopWaterUpAnim();
    objLevelItems->ForceStopAutoGoto();
}

void HomeMenuUI::StopWaterUpAnim() { waterUpTween.Complete(); }

void HomeMenuUI::RefreshGotoBtnShow() {
    const PlayerProgress& level = PlayerProgress::I();
    const HomeLevelItemCtrl* current =
        Ctrl().GetHomeLevelItemCtrlByIndex(std::max(level.CurLevelIndex(), level.CurMaxLevelIndex()));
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

void HomeMenuUI::RefreshCoinShow(const Args& args) {
    int& before = GameSettleUICtrl::Instance().initCoinNum;
    const bool flies = !args.Empty() && !args[0].As<bool>();
    texCoinNum->SetText(std::to_string(flies ? std::max(0, before) : Purse::I().CurCoinNum()));
    if (!flies) return;
    CountCoinsFrom(std::max(0, std::exchange(before, 0)));
    objFlyCoins->SetPosition(Ctrl().coinStartPosInGS);
    objFlyCoins->Get<Canvas>()->overrideSorting = args[1].As<bool>();  // in front of the window that brings them
    coinFly.Set(objFlyCoins.Get(), imgIcon.Get(), {}, [this] {
        coinCount.Stop();
        texCoinNum->SetText(std::to_string(Purse::I().CurCoinNum()));
        PunchScale(imgIcon.Get(), Vec3(0.25f, 0.25f, 0), 0.35f, 3).SetUnscaled();
    });
    AudioCtrl::PlayAudio(SoundId::Coins);
    coinFly.StartFlyCoin();
}

void HomeMenuUI::CountCoinsFrom(int before) {
    const int won = Purse::I().CurCoinNum() - before;
    texCoinNum->SetText(std::to_string(before));
    coinCount.Stop();
    coinCount = Tween::Run(
                    [=, this](float part) {
                        texCoinNum->SetText(std::to_string(before + static_cast<int>(part * static_cast<float>(won))));
                    },
                    0.7f)
                    .SetEase(Ease::InQuart)
                    .SetUnscaled()
                    .Under(this);  // most coins arrive late
}

}  // namespace DrombPuzzle::UI::MainMenu
