#include "games/watersort/screens/level/MainFunUI.h"

#include "common/game/BoardHold.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Groups.h"
#include "engine/device/Device.h"
#include "framework/core/pools/NormalPool.h"
#include "framework/ui/OptionalParts.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/EffectCtrl.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/Messages.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/endless/EndlessLevelFactory.h"
#include "games/watersort/guides/GuideControl.h"
#include "games/watersort/lipstick/LipstickLevelControl.h"
#include "games/watersort/modes/BoardLook.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/path/NormalLevelControl.h"
#include "games/watersort/props/MainFunUICtrl.h"
#include "games/watersort/runs/ActivityLevelFactory.h"
#include "games/watersort/services/AdControl.h"
#include "games/watersort/services/VideoReward.h"
#include "games/watersort/skins/BgSkinChange.h"
#include "games/watersort/skins/NewSkinUIControl.h"
#include "games/watersort/toolkit/UI_Name.h"
#include "games/watersort/toolkit/WindowsByName.h"
#include "shell/widgets/AtlasExtension.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {

constexpr const char *atlas = "MainFunUI", *windows = "DrombPuzzle.UI.MainMenu";

/// Perhaps while a button still folded up, or skipped: then the result comes first.
bool IsWon() { return LevelControl::I().levelCom || IsWindowOpen("GameSettleUI"); }

}  // namespace

MainFunUI::MainFunUI(bool hasLipstick) : LevelScreen(EUINode::UIMain) {
    if (hasLipstick) lipstick.emplace(this);
}

// --- opening ---

void MainFunUI::InitializeComponent() {
    BaseUI::InitializeComponent();
    KeepClearOfNotch();
    if (objSettingGuide)
        if (auto* canvas = objSettingGuide->Get<Canvas>()) canvas->SetSorting("UIMain", canvas->order);
    auto& ctrl = MainFunUICtrl::Instance();
    ctrl.startAnimaCom = false;
    ctrl.objReRankEff = imgReRankMask.Get();
    UtilityHelper::ChangeFont(gameObject.Get());
    AdControl::I().ShowBanner();
    stickTipTimer.SetTimeV(Settings().afterHideStickTip);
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
    RaiseProps(safe.y * unit);
}

/// Advice stands right above them.
void MainFunUI::RaiseProps(float by) {
    objBottom->SetHeight(objBottom->Size().y + by);
    if (SceneObject* advice = objStateTip.Object())
        advice->SetAnchoredPosition(advice->AnchoredPosition() + Vec2(0, by));
}

void MainFunUI::InitializeSkin() {
    BaseUI::InitializeSkin();
    RefreshBgSkin();
}

void MainFunUI::RefreshBgSkin() { NewSkinUIControl::I().bgSkinControl.ShowOn(imgBg.Get()); }

void MainFunUI::Refresh() {
    if (texQutoPass) texQutoPass->SetAnchoredPosition({0, AdControl::I().CheckIsShowPro() ? -260.f : -150.f});
    AtlasExtension::SetSpriteNew(imgRestartIcon.Get(), ProcessControl::I().RestartIconName(), atlas, true);
    auto& background = NewSkinUIControl::I().bgSkinControl;
    if (BoardLook::IsForSticks()) RaiseProps(350 - objBottom->Size().y);
    UtilityHelper::AdaptiveMidRect(objTop.Get(), objMid.Get(), objBottom.Get(), true, 80, BoardLook::IsForSticks());
    background.AddRefreshSkinAction(Bind<&MainFunUI::RefreshBgSkin>(this));
}

void MainFunUI::OpenLater() {
    BaseUI::OpenLater();
    CupCtrl::Instance().cupAreaRect = objMid.Get();
    LoadLevelShow(true);
    scope.Start(StepControl());
}

Routine MainFunUI::StepControl() {
    while (true) {
        Guarded("the level's screen", [] {
            if (MainFunUICtrl* ctrl = MainFunUICtrl::TryGet()) ctrl->Step();  // not while the game ends
        });
        co_await NextFrame();
    }
}

// --- a level begins ---

void MainFunUI::LoadLevelShow(bool isFirst) {
    isFirstShow = isFirst;
    MainFunUICtrl::Instance().DropPendingResets();
    MainFunUICtrl::Instance().ItemUseOver();
    CupCtrl::Instance().cupMaxSort = 0;
    if (isFirst && objBottom) objBottom->GetOrAdd<AlphaGroup>()->SetAlpha(0);  // its buttons come in together
    CupCtrl::Instance().LoadLevelCups(objMid.Get(), scope.Guard([this] { OnLevelCupsLoaded(); }));
    LevelControl::I().PlayBgAudio();
    if (isFirst) return;
    RefreshBgSkin();
    if (Mode().RefillsTubes()) endlessCounter.CheckCrown();
}

void MainFunUI::OnLevelCupsLoaded() {
    RefreshInitComCupShow();
    auto& ctrl = MainFunUICtrl::Instance();
    auto startAnim = scope.Guard([this] { StartOpenAnim(); });
    if (Mode().HasProps()) {
        ctrl.LaodMainFunPropItems_MainFunUI(
            isFirstShow, objDownTempRect.Get(),
            [self = Ref(this)](SceneObject* item) { PlacePropItem(self.Get(), item); }, startAnim);
    } else {
        ctrl.InitMainFunProItem();
        startAnim();
    }
    RefreshChampionCupNumShow();
    const auto& level = LevelControl::I();
    Show(objChampionCupNum, Switches().isOpenChampionship && Events().chanpionshipTCtrl->IsInActivity() &&
                                Mode().IsOnPath() && level.CurLevelIndex() == level.CurMaxLevelIndex());
}

void MainFunUI::PlacePropItem(MainFunUI* screen, SceneObject* item) {
    if (!item) return;
    item->SetParent(LevelControl::I().UIRootRect(), Keep::Local);
    if (!screen || !screen->isInstance || screen->m_isDispose) return Pool().UnSpawn(item);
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
    ctrl.coinFlyPos = texCoin.Object()->Position();
    ctrl.diamondFlyPos = btnRestart.Object()->Position();
    Endless().AddLevelTimeCount();
    if (!isBound) ClickEventRegister();
    if (LevelControl::I().curIsTimeLimtLevel) LevelControl::I().StartTimeLevelCount(0);
    if (LevelControl::I().IsSkipPaid())
        LevelControl::I().SkipLevel();
    else if (LevelControl::I().CheckQuickPassLvGuide())
        StartQuickPassGuide();
}

void MainFunUI::ClickEventRegister() {
    isBound = true;
    const auto click = [this](const auto& button, void (MainFunUI::*action)()) {
        AddClick(button, [this, action] {
            if (!CommonGameModule::BoardHold::Any()) (this->*action)();  // else a popup is there, or about to come
        });
    };
    click(btnRestart, &MainFunUI::btnRestart_Click);
    click(btnSetting, &MainFunUI::OnSettingClick);
    click(btnThreeRatio, &MainFunUI::OnThreeRatioClick);
    click(btnExit, &MainFunUI::OnExitClick);
    const auto played = [this] { return std::pair(Ref(this), LevelControl::I().CurLevelIndex()); };
    const auto pay = [](const auto& asked) {
        if (!GameFramework::Stands(asked.first.Get())) LevelControl::I().PaySkip(asked.second);
    };
    BindVideoReward(btnSkip.Get(), this, {played, pay}, [] { LevelControl::I().SkipLevel(); });
    if (lipstick && Switches().isOpenLipstickM) {
        click(lipstick->btnEnterLipModel, &MainFunUI::OnEnterLipModelClick);
        click(lipstick->btnExitLipModel, &MainFunUI::OnExitLipModelClick);
    }
    using Messages = GameFramework::MsgDispatcher;
    if (Mode().RefillsTubes()) {
        Messages::AddEventListener(Msg::RefreshComCupNumShowInEndless,
                                   Bind<&MainFunUI::RefreshEndlessComCupShow>(this));
        Messages::AddEventListener(Msg::BreakRecord, Bind<&MainFunUI::PlayBreakRecord>(this));
    }
    if (Switches().isOpenChampionship)
        Messages::AddEventListener(Msg::RefreshComCupNumInChamp, Bind<&MainFunUI::RefreshChampionCupNumShow>(this));
    Messages::AddEventListener(Msg::RefreshEndlessTimeCountShow, Bind<&MainFunUI::RefreshEndlessTimeShow>(this));
    Messages::AddEventListener(Msg::RefreshCoinShow, Bind<&MainFunUI::RefreshCoins>(this));
    MainFunUICtrl::Instance().startAnimaCom = true;
}

void MainFunUI::CloseBefore() {
    BaseUI::CloseBefore();
    LeaveBehind(imgBg.Object());
    openRoutine.Stop();
    barTween.Stop();
    guideTween.Stop();
    endlessCounter.Stop();
    if (lipstick) lipstick->Stop();
    using Messages = GameFramework::MsgDispatcher;
    Messages::RemoveEventListener(Msg::RefreshEndlessTimeCountShow, Bind<&MainFunUI::RefreshEndlessTimeShow>(this));
    Messages::RemoveEventListener(Msg::RefreshComCupNumShowInEndless, Bind<&MainFunUI::RefreshEndlessComCupShow>(this));
    Messages::RemoveEventListener(Msg::RefreshComCupNumInChamp, Bind<&MainFunUI::RefreshChampionCupNumShow>(this));
    Messages::RemoveEventListener(Msg::BreakRecord, Bind<&MainFunUI::PlayBreakRecord>(this));
    Messages::RemoveEventListener(Msg::RefreshCoinShow, Bind<&MainFunUI::RefreshCoins>(this));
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
    if (Switches().isOpenRestartPop && !Mode().RefillsTubes()) {
        if (AdControl::I().aDOnlineConfigData.isOpenRestartInsertAD)
            UIModule::I().Open(windows, "GameRestartUI");
        else
            ctrl.RestartLevel(done, false);
        return;
    }
    auto& endless = Endless();
    if (!endless.isInModelState()) return ctrl.RestartLevel(done, true);
    const CupCtrl& board = CupCtrl::Instance();
    if (ctrl.isStartRestart || !board.curInComingCups.empty() || !board.itemControl.CheckWaterOperateIsOver()) return;
    if (endless.curEndlessType() != 1) return endless.ResetRank();
    endless.RestartModel();
    FadeCrown();
    clock.Calm(ClockLook());
}

void MainFunUI::OnRestartDone() { LevelControl::I().StartTimeLevelCount(0); }

void MainFunUI::OnSettingClick() {
    if (MainFunUICtrl::Instance().isStartRestart) return;  // the new board would go on behind them
    AudioCtrl::PlayAudio(SoundId::Click);
    StopQuickPassGuide();
    UIModule::I().Open(Switches().settingUIName, "SettingUI", Args::Of(UI_Name::MainFun_2UI));
}

void MainFunUI::OnThreeRatioClick() {
    if (!CupCtrl::Instance().itemControl.CheckWaterOperateIsOver()) return;
    AudioCtrl::PlayAudio(SoundId::Click);
    UIModule::I().Open(windows, "ThreeRatioPopUI");
}

void MainFunUI::OnExitClick() {
    AudioCtrl::PlayAudio(SoundId::Click);
    Mode().ExitModel(true, false);
}

void MainFunUI::OnExitLipModelClick() {
    AudioCtrl::PlayAudio(SoundId::Click);
    lipstick->Exit([this] {
        if (IsWon()) return lipstick->Refresh();
        LipstickLevelControl::I().ExitModel(true, false);
    });
}

void MainFunUI::OnEnterLipModelClick() {
    AudioCtrl::PlayAudio(SoundId::Click);
    lipstick->Enter([this] {
        if (IsWon() || !LipstickLevelControl::I().IsAlreadyStart()) return lipstick->Refresh();
        NormalLevelControl::I().RecordCurLevelData();
        LipstickLevelControl::I().EnterModel();
    });
}

}  // namespace DrombPuzzle::UI::MainMenu
