#include "games/watersort/screens/level/MainFunUI.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Groups.h"
#include "engine/device/Device.h"
#include "framework/core/NormalPool.h"
#include "framework/ui/OptionalParts.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/board/CupStickControl.h"
#include "games/watersort/board/views/EffectCtrl.h"
#include "games/watersort/controllers/MainFunUICtrl.h"
#include "games/watersort/controllers/NewSkinUIControl.h"
#include "games/watersort/controllers/VideoReward.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/data/services/AdControl.h"
#include "games/watersort/data/services/ComRewardData.h"
#include "games/watersort/data/services/ExtesionMethod.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/modes/ActivityLevelFactory.h"
#include "games/watersort/modes/GuideControl.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/modes/ModeControls.h"
#include "games/watersort/screens/level/ThreeRatioUIControl.h"
#include "games/watersort/screens/toolkit/BgSkinChange.h"
#include "games/watersort/screens/toolkit/UI_Name.h"
#include "shell/widgets/AtlasExtension.h"

namespace DrombPuzzle::UI::MainMenu {

using Mode = LevelModelConst::LevelModelType;

namespace {

constexpr const char *atlas = "MainFunUI", *windows = "DrombPuzzle.UI.MainMenu";
constexpr float barWidth = 482;  // of the progress bar when full

const CurProcessData& Switches() { return ProcessControl::I().curProcessData; }
Mode CurMode() { return LevelControl::I().CurLevelModelType(); }
bool HasSpeedOffer() { return Switches().isOpenThreeRatioCtrl && Switches().isOpenThreeRatioInMainFun; }

void ShowText(const Outlet<Text>& text, const std::string& shown) {
    SetText(text, shown);
    Show(text, true);
}

}  // namespace

MainFunUI::MainFunUI(bool hasLipstick) : BaseUI(EUINode::UIMain) {
    if (hasLipstick) lipstick.emplace(this);
}

// --- opening ---

void MainFunUI::InitializeComponent() {
    BaseUI::InitializeComponent();
    for (BgSkinChange* each : gameObject->GetAllBelow<BgSkinChange>(true)) bgSkinChanges.push_back(each);
    KeepClearOfNotch();
    if (objSettingGuide)
        if (auto* canvas = objSettingGuide->Get<Canvas>()) canvas->SetSorting("UIMain", canvas->order);
    auto& ctrl = MainFunUICtrl::Instance();
    ctrl.startAnimaCom = false;
    ctrl.objReRankEff = imgReRankMask.Get();
    UtilityHelper::ChangeFont(gameObject.Get());
    AdControl::I().ShowBanner();
    stickTipTimer.SetTimeV(ConfigMgr::Instance().settingConfig.afterHideStickTip);
    if (objStateTip) {
        AtlasExtension::SetSpriteNew(objStateTip.Get(), "jyv_dscp_jdtd", atlas);
        objStateTip.Object()->SetHeight(108);
    }
}

/// The bars reach to the edges of the screen and grow by what can't be used there.
void MainFunUI::KeepClearOfNotch() {
    const Rect safe = Device::SafeArea();
    const float unit = 1 / std::max(Canvas::Of(gameObject.Get())->PixelScale(), 0.01f);
    if (safe.height <= 0 || !objTop || !objBottom) return;
    objTop->SetHeight(objTop->Size().y + (Device::ScreenSize().y - safe.Top()) * unit);
    objBottom->SetHeight(objBottom->Size().y + safe.y * unit);
    if (SceneObject* advice = objStateTip.Object())
        advice->SetAnchoredPosition(advice->AnchoredPosition() + Vec2(0, safe.y * unit));
}

void MainFunUI::InitializeSkin() {
    BaseUI::InitializeSkin();
    RefreshBgSkin();
}

void MainFunUI::RefreshBgSkin() {
    NewSkinUIControl::I().bgSkinControl.SetCurBgSprite({this, [this](Texture* texture) {
        if (!imgBg) return;
        imgBg->SetTexture(texture);
        for (const Ref<BgSkinChange>& each : bgSkinChanges)
            if (each) each->ChangeSkin();
    }});
}

void MainFunUI::Refresh() {
    if (texQutoPass)
        texQutoPass->SetAnchoredPosition({0, MainFunUICtrl::Instance().CheckIsShowPro() ? -260.f : -150.f});
    AtlasExtension::SetSpriteNew(imgRestartIcon.Get(), ProcessControl::I().RestartIconName(), atlas, true);
    auto& background = NewSkinUIControl::I().bgSkinControl;
    if (background.curResId() == stickBackground || CupStickControl::Instance().isInModel) objBottom->SetHeight(350);
    UtilityHelper::AdaptiveMidRect(objTop.Get(), objMid.Get(), objBottom.Get(), true, 80);
    background.AddRefreshSkinAction(Bind<&MainFunUI::RefreshBgSkin>(this));
}

void MainFunUI::OpenLater() {
    BaseUI::OpenLater();
    MainFunUICtrl::Instance().cupAreaRect = objMid.Get();
    LoadLevelShow(true);
}

// --- a level begins ---

void MainFunUI::LoadLevelShow(bool isFirst) {
    isFirstShow = isFirst;
    MainFunUICtrl::Instance().isStartRestart = false;
    CupCtrl::Instance().cupMaxSort = 0;
    if (isFirst && objBottom) objBottom->GetOrAdd<AlphaGroup>()->SetAlpha(0);  // its buttons come in together
    CupCtrl::Instance().LoadLevelCups(objMid.Get(), scope.Guard([this] { OnLevelCupsLoaded(); }));
    if (isFirst) return LevelControl::I().PlayBgAudio();
    RefreshBgSkin();

    const auto& endless = EndlessLevelFactory::Instance();
    if (CurMode() == Mode::EndlessTimeLevel && endless.curEndlessType() == 2 &&
        endless.CulComCupNum() > endless.MaxComCupNum())
        endlessCounter.ShowCrown();
}

void MainFunUI::OnLevelCupsLoaded() {
    RefreshInitComCupShow();
    auto& ctrl = MainFunUICtrl::Instance();
    auto startAnim = scope.Guard([this] { StartOpenAnim(); });
    if (CurMode() == Mode::EndgameLevel) {
        ctrl.InitMainFunProItem();
        startAnim();
    } else {
        ctrl.LaodMainFunPropItems_MainFunUI(
            isFirstShow, objDownTempRect.Get(),
            [self = Ref(this)](SceneObject* item) { PlacePropItem(self.Get(), item); }, startAnim);
    }
    RefreshChampionCupNumShow();
    const auto& level = LevelControl::I();
    Show(objChampionCupNum,
         Switches().isOpenChampionship && ActivityLevelFactory::Instance().chanpionshipTCtrl.IsInActivity() &&
             CurMode() == Mode::NormalModel && level.CurLevelIndex() == level.CurMaxLevelIndex());
}

void MainFunUI::PlacePropItem(MainFunUI* screen, SceneObject* item) {
    if (!item) return;
    item->SetParent(LevelControl::I().UIRootRect(), Keep::Local);
    if (!screen || !screen->isInstance || screen->m_isDispose) return LevelControl::I().normalPool.UnSpawn(item);
    ExtesionMethod::NodeInitSetV(item, screen->objDownTempRect.Get());
}

void MainFunUI::StartOpenAnim() {
    if (!gameObject) return;
    Show(objTop, true);
    if (objBottom) objBottom->GetOrAdd<AlphaGroup>()->SetAlpha(1);
    openRoutine.Stop();
    openRoutine = scope.Start(WaitOpenAnimThenStart());
}

/// Header and props come in from the edges.
float MainFunUI::PlayOpenAnim() {
    constexpr float seconds = 0.35f;
    const auto slide = [](SceneObject* bar, float from) {
        if (!bar) return;
        const float rest = bar->AnchoredPosition().y;
        bar->SetAnchoredPosition({bar->AnchoredPosition().x, rest + from});
        MoveAnchoredAxisTo(bar, Axis::Y, rest, seconds).SetEase(Ease::OutBack);
    };
    if (!isFirstShow) return 0;
    slide(objTop.Get(), 260);
    slide(objBottom.Get(), -360);
    return seconds;
}

Routine MainFunUI::WaitOpenAnimThenStart() {
    Show(objSettingGuide, false);
    co_await Seconds(PlayOpenAnim());
    co_await NextFrame();

    GuideControl::I().CheckGuide(GuideConst::GuideStartType::Level, 1, LevelControl::I().CurLevelIndex(),
                                 ItemType::AddCup);
    RefreshPushTipShow();
    AdControl& ads = AdControl::I();
    ads.haveShowJyvGamingInsertControlData = false;
    ads.SetCulLevelNumStart(ads.CulLevelNumStart() + 1);
    auto& ctrl = MainFunUICtrl::Instance();
    ctrl.coinFlyPos = btnSetting.Object()->Position();
    ctrl.diamondFlyPos = btnRestart.Object()->Position();
    EndlessLevelFactory::Instance().AddLevelTimeCount();
    if (!isBound) ClickEventRegister();
    if (LevelControl::I().curIsTimeLimtLevel) LevelControl::I().StartTimeLevelCount(0);
    if (LevelControl::I().CheckQuickPassLvGuide()) StartQuickPassGuide();
}

void MainFunUI::ClickEventRegister() {
    isBound = true;
    AddClick(btnRestart, &MainFunUI::btnRestart_Click);
    AddClick(btnSetting, &MainFunUI::OnSettingClick);
    AddClick(btnThreeRatio, &MainFunUI::OnThreeRatioClick);
    AddClick(btnExit, &MainFunUI::OnExitClick);
    if (btnSkip) {
        btnSkip->AddVideoBtnEvent({this, [](bool ready) { if (ready) AudioCtrl::PlayAudio(SoundId::Click); }});
        btnSkip->AddVideoPlayCallBack(Bind<&MainFunUI::OnSkipVideoResult>(this));
    }
    if (lipstick && Switches().isOpenLipstickM) {
        AddClick(lipstick->btnEnterLipModel, &MainFunUI::OnEnterLipModelClick);
        AddClick(lipstick->btnExitLipModel, &MainFunUI::OnExitClick);
    }
    using Messages = GameFramework::MsgDispatcher;
    if (CurMode() == Mode::EndlessTimeLevel) {
        Messages::AddEventListener("RefreshComCupNumShowInEndless", Bind<&MainFunUI::RefreshEndlessComCupShow>(this));
        Messages::AddEventListener("RefreshEndlessTimeCountShow", Bind<&MainFunUI::RefreshEndlessTimeShow>(this));
        Messages::AddEventListener("BreakRecord", Bind<&MainFunUI::PlayBreakRecord>(this));
    }
    if (Switches().isOpenChampionship)
        Messages::AddEventListener("RefreshComCupNumInChamp", Bind<&MainFunUI::RefreshChampionCupNumShow>(this));
    Messages::AddEventListener("RefreshCoinShow", Bind<&MainFunUI::RefreshCoins>(this));
    MainFunUICtrl::Instance().startAnimaCom = true;
}

void MainFunUI::CloseBefore() {
    BaseUI::CloseBefore();
    openRoutine.Stop();
    barTween.Stop();
    guideTween.Stop();
    endlessCounter.Stop();
    if (lipstick) lipstick->Stop();
    using Messages = GameFramework::MsgDispatcher;
    Messages::RemoveEventListener("RefreshEndlessTimeCountShow", Bind<&MainFunUI::RefreshEndlessTimeShow>(this));
    Messages::RemoveEventListener("RefreshComCupNumShowInEndless", Bind<&MainFunUI::RefreshEndlessComCupShow>(this));
    Messages::RemoveEventListener("RefreshComCupNumInChamp", Bind<&MainFunUI::RefreshChampionCupNumShow>(this));
    Messages::RemoveEventListener("BreakRecord", Bind<&MainFunUI::PlayBreakRecord>(this));
    Messages::RemoveEventListener("RefreshCoinShow", Bind<&MainFunUI::RefreshCoins>(this));
    NewSkinUIControl::I().bgSkinControl.RemoveRefreshSkinAction(Bind<&MainFunUI::RefreshBgSkin>(this));
    MainFunUICtrl::Instance().CloseMainFunUIBefore();
    stickTipTimer.RemoveTimeCount();
}

// --- buttons ---

void MainFunUI::btnRestart_Click() {
    AudioCtrl::PlayAudio(SoundId::Click);
    // The board begins anew a moment later: until then the arrow turns.
    if (SceneObject* arrow = imgRestartIcon.Object())
        Tween::Run([arrow](float part) { arrow->SetLocalEuler({0, 0, -360 * part}); }, 0.5f).Under(this);
    auto& level = LevelControl::I();
    auto& ctrl = MainFunUICtrl::Instance();
    level.curComEffectId = EffectCtrl::Instance().GetRandomComEffectId();
    level.StopTimeLevelCount();
    const auto done = scope.Guard([this] { OnRestartDone(); });
    if (Switches().isOpenRestartPop && CurMode() != Mode::EndlessTimeLevel) {
        if (AdControl::I().aDOnlineConfigData.isOpenRestartInsertAD)
            UIModule::I().Open(windows, "GameRestartUI");
        else
            ctrl.RestartLevel(done, false);
        return;
    }
    auto& endless = EndlessLevelFactory::Instance();
    if (!endless.isInModelState()) return ctrl.RestartLevel(done, true);
    const CupCtrl& board = CupCtrl::Instance();
    if (!board.curInComingCups.empty() || !board.itemControl.CheckWaterOperateIsOver()) return;
    if (endless.curEndlessType() != 1) return endless.ResetRank();
    endless.RestartModel();
    FadeCrown();
    clock.Calm(ClockLook());
}

void MainFunUI::OnRestartDone() { LevelControl::I().StartTimeLevelCount(0); }

void MainFunUI::OnSettingClick() {
    AudioCtrl::PlayAudio(SoundId::Click);
    StopQuickPassGuide();
    UIModule::I().Open(Switches().settingUIName, "SettingUI", Args::Of(UI_Name::MainFun_2UI));
}

void MainFunUI::OnThreeRatioClick() {
    if (!CupCtrl::Instance().itemControl.CheckWaterOperateIsOver()) return;
    AudioCtrl::PlayAudio(SoundId::Click);
    UIModule::I().Open(windows, "ThreeRatioPopUI");
}

void MainFunUI::OnSkipVideoResult(bool watched) {
    if (!watched) return;
    CountVideo();
    LevelControl::I().SkipLevel();
}

void MainFunUI::OnExitClick() {
    AudioCtrl::PlayAudio(SoundId::Click);
    switch (CurMode()) {
        case Mode::NewYearLevel: return NewYearLevelControl::I().ExitModel(true, 0);
        case Mode::ValentineLevel: return ValentineLevelControl::I().ExitModel(true, 0);
        case Mode::EndgameLevel: return EndgameLevelContrl::I().ExitModel(true, 0);
        case Mode::LipstickLevel:
            if (lipstick) lipstick->Exit([] { LipstickLevelControl::I().ExitModel(true, 0); });
            return;
        default: return;
    }
}

void MainFunUI::OnEnterLipModelClick() {
    AudioCtrl::PlayAudio(SoundId::Click);
    lipstick->Enter([] {
        NormalLevelControl::I().RecordCurLevelData();
        LipstickLevelControl::I().EnterModel();
    });
}

// --- header ---

void MainFunUI::RefreshStepShow() { SetText(texLevel, LevelControl::I().GetStepTexShow()); }

void MainFunUI::RefreshCoins() { SetText(texCoin, ToText(LevelControl::I().CurCoinNum())); }

void MainFunUI::RefreshRestartTipShow(bool show) { Show(objRestartTip, show); }
void MainFunUI::RefreshRestartGuideTipShow(bool show) { Show(objRestartGuideTip, show); }

void MainFunUI::RefreshLevelIndexShow(bool forceTop) {
    auto& level = LevelControl::I();
    RefreshCoins();
    endlessCounter.Show(CurMode() == Mode::EndlessTimeLevel);
    SetText(texLevelName,
            CurMode() == Mode::NormalModel ? Format(LangConfigHelper::MainFunUI_Level(), level.CurLevelIndex()) : "");
    const auto festival = [&](auto& mode) {
        ShowHeader(true, mode.GetLevelName(), level.GetStepTexShow());
        Show(texDownStep, mode.GetModelLevelConfig() && mode.GetModelLevelConfig()->comStepNum > 0);
    };
    switch (CurMode()) {
        case Mode::OnlineTimeLevel: ShowHeader(false, level.GetStepTexShow(), level.GetDiffTypeName()); break;
        case Mode::NewYearLevel: festival(NewYearLevelControl::I()); break;
        case Mode::ValentineLevel: festival(ValentineLevelControl::I()); break;
        case Mode::EndlessTimeLevel: ShowEndlessHeader(); break;
        case Mode::EndgameLevel:
            ShowHeader(true, LangConfigHelper::EndgameModelN(),
                       Format(LangConfigHelper::MainFunUI_Level(), EndgameLevelContrl::I().CurSelectLevelIndex()));
            break;
        default:
            ShowLevelHeader();
            if (forceTop || MainFunUICtrl::Instance().isStartRestart) Show(objTop, true);
    }
    RefreshStickTip();
}

void MainFunUI::ShowHeader(bool exit, const std::string& level, const std::optional<std::string>& second) {
    ShowText(texLevel, level);
    if (second) ShowText(texDownStep, *second);
    Show(btnExit, exit);
    Show(btnSetting, !exit);
}

void MainFunUI::ShowEndlessHeader() {
    const auto& endless = EndlessLevelFactory::Instance();
    const bool timed = endless.curEndlessType() == 1;
    ShowHeader(false, LangConfigHelper::EndlessMainFun_T(), {});
    Show(texLevel, !timed);
    clock.Show(timed);
    if (timed)
        clock.SetTime(endless.curLevelTimeCount());
    else
        Show(texDownStep, false);
    endlessCounter.SetNumbers(timed ? endless.curComCupNum() : endless.CulComCupNum(), endless.MaxComCupNum());
}

void MainFunUI::ShowLevelHeader() {
    const auto& level = LevelControl::I();
    const bool timed = level.curIsTimeLimtLevel;
    clock.Show(timed);
    Show(texLevel, !timed);
    if (timed)
        clock.SetTime(level.curTimeLevelCount);
    else
        RefreshStepShow();
    Show(texDownStep, false);
    Show(objTop, false);
    ShowSkinBtnShow();
    Show(btnExit, false);
    Show(btnSetting, true);
    const bool stickMode = CurMode() == Mode::StickLevel;
    SetText(texStickModel,
            stickMode ? LangConfigHelper::StickLevel_FShowTip02() : LangConfigHelper::StickLevel_FShowTip01());
    if (lipstick && MainFunUICtrl::Instance().CheckLipstickLevel()) lipstick->Refresh();
}

void MainFunUI::RefreshStickTip() {
    if (!CupStickControl::Instance().isInModel) return;
    auto& sticks = StickLevelControl::I();
    auto& level = LevelControl::I();
    const bool guides = CurMode() == Mode::StickLevel && sticks.isInGuiding;
    const bool isNew = CurMode() == Mode::NormalModel && !level.IsHaveShowStickModel();
    if (!guides && !isNew) return;
    Show(objStickModelTip, true);
    stickTipTimer.AddTimeCount({this, [this](int) {
        stickTipTimer.RemoveTimeCount();
        Show(objStickModelTip, false);
    }});
    if (guides)
        sticks.isInGuiding = false, sticks.SetIsComGuide(true);
    else
        level.SetIsHaveShowStickModel(true);
}

void MainFunUI::RefreshPushTipShow() {
    Show(texPushTip, MainFunUICtrl::Instance().IsShowPutTipText() && !ProcessControl::I().isVideoStickModel);
}

// --- notices and covers ---

void MainFunUI::RefreshLvStateTip(bool show, const std::string& text, bool autoHide) {
    NormalTimeHelper& timer = MainFunUICtrl::Instance().tipShowTime;
    if (texStateTip && texStateTip->text == text && timer.timeId != -1) return;
    SetText(texStateTip, text);
    Show(objStateTip, show);
    if (!autoHide) {
        if (EndlessLevelFactory::Instance().isInModelState()) EndlessLevelFactory::Instance().noWayIsShow = show;
        if (EndgameLevelContrl::I().isInModelState) EndgameLevelContrl::I().noWayIsShow = show;
        return;
    }
    timer.AddTimeCount({this, [this](int) {
        MainFunUICtrl::Instance().tipShowTime.RemoveTimeCount();
        SetText(texStateTip, "");
        Show(objStateTip, false);
        MainFunUICtrl::Instance().CheckCurLevelIsHaveWay();
    }});
}

void MainFunUI::SetFullMask(bool on) { Show(imgFullMask, on); }

// --- quick pass ---

void MainFunUI::RefreshQuickMask() {
    const bool on = LevelControl::I().startQuickPass;
    if (btnRestart) btnRestart->SetInteractable(!on);
    Show(imgQuickPassMask, on);
    Show(texQutoPass, on);
    if (lipstick) lipstick->SetInteractable(!on);
}

void MainFunUI::StartQuickPassGuide() {
    guideTween.Stop();
    if (!objSettingGuide) return;
    objSettingGuide->SetLocalScale(1);
    Show(objSettingGuide, true);
    guideTween = ScaleTo(objSettingGuide.Get(), 0.8f, 0.5f).SetEase(Ease::Linear).SetLoops(-1, Loop::Yoyo);
}

void MainFunUI::StopQuickPassGuide() {
    auto& level = LevelControl::I();
    if (!level.IsAlreadyUnlockPassLv() || level.IsComQucikPassGuide()) return;
    guideTween.Stop();
    Show(objSettingGuide, false);
    level.SetIsComQucikPassGuide(true);
}

void MainFunUI::ShowSkinBtnShow() { Show(objSkip, LevelControl::I().CheckIsShowSkip()); }

// --- speed offer ---

void MainFunUI::RefreshThreeRatioShow() {
    if (!HasSpeedOffer()) return;
    Show(objThreeRatio, ThreeRatioUIControl::I().isUnlock());
    RefreshThreeRatioTimeShow(false);
}

void MainFunUI::RefreshThreeRatioTimeShow(bool alsoBlock) {
    if (!HasSpeedOffer()) return;
    const int seconds = ThreeRatioUIControl::I().CurTimeCount();
    SetText(texThreeRatTimeCount, ExtesionMethod::GetMinSecStr(seconds));
    Show(btnThreeRatio, seconds == 0);
    Show(objThreeTimeCount, seconds != 0);
    if (alsoBlock) Show(objThreeRatio, seconds != 0);
}

void MainFunUI::CheckHideThreeRatio() {
    if (!HasSpeedOffer() || !objThreeRatio || !objThreeRatio->Active()) return;
    if (MainFunUICtrl::Instance().revoItemControl->cupStepRecoder.size() > 2) Show(objThreeRatio, false);
}

void MainFunUI::HideBtnEnterLipModelShow() {
    if (lipstick) lipstick->Hide();
}

// --- counters ---

void MainFunUI::RefreshChampionCupNumShow() {
    if (!ActivityLevelFactory::Instance().chanpionshipTCtrl.IsAlreadyUnlock()) return;
    SetText(texChampionshipGNum,
            Format("{0}/{1}", LevelControl::I().CurLevelcomCupNum(), CupCtrl::Instance().levelLoader.curNeedComCups));
}

void MainFunUI::RefreshInitComCupShow() {
    const bool show = MainFunUICtrl::Instance().CheckIsShowPro();
    if (show) {
        SetText(texInsertCupNum,
                ExtesionMethod::GetMulSignCoinStr(AdControl::I().jyvGamingInsertControlData.needInlvComCupNum));
        SetText(texAllCupNum, ExtesionMethod::GetMulSignCoinStr(CupCtrl::Instance().levelLoader.curNeedComCups));
        RefreshComCupShow(0, false, false);
    }
    Show(objComPro_timeInsert, show);
}

void MainFunUI::RefreshComCupShow(float fill, bool insertLit, bool allLit) {
    barTween.Stop();
    if (SceneObject* bar = imgComProV.Get()) {
        if (fill == 0)
            bar->SetWidth(0);
        else
            barTween = Tween::To([bar] { return bar->Size().x; }, [bar](float width) { bar->SetWidth(width); },
                                 fill * barWidth, 0.2f)
                           .SetEase(Ease::Linear)
                           .Under(bar);
    }
    UIExtension::SetAlpha(imgAllCupNumLig.Get(), allLit ? 1 : 0);
    UIExtension::SetAlpha(imgInsertCupNumLig.Get(), insertLit ? 1 : 0);
}

void MainFunUI::RefreshEndlessComCupShow() { endlessCounter.Roll(EndlessLevelFactory::Instance().curComCupNum()); }

void MainFunUI::RefreshEndlessTimeShow(const Args& args) {
    clock.Tick(args[0].As<int>(), args[1].As<bool>(), ClockLook());
}

LevelClock::Look MainFunUI::ClockLook() const {
    return {.calm = Color::Hex(0x403748), .late = Color::Hex(0xd43e3e), .mark = 60, .last = 10};
}

}  // namespace DrombPuzzle::UI::MainMenu
