#include "games/drawline/screens/VictoryUI.h"

#include "engine/input/Input.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/data/audio/UIAudioManager.h"
#include "framework/data/effects/EffectModule.h"
#include "framework/data/lang/LangModule.h"
#include "framework/ui/OptionalParts.h"
#include "games/drawline/data/Effects.h"
#include "games/drawline/data/Messages.h"
#include "games/drawline/data/Sounds.h"
#include "games/drawline/flow/LevelControl.h"
#include "games/drawline/level/ReportControl.h"
#include "games/drawline/race/RaceControl.h"
#include "games/drawline/screens/GameUI.h"
#include "games/drawline/screens/InfoVictoryUI.h"
#include "games/drawline/screens/PauseUI.h"
#include "games/drawline/screens/RaceOpenUI.h"
#include "games/drawline/screens/SelectLevelUI.h"
#include "games/drawline/screens/SpecialLevelUI.h"
#include "games/drawline/skin/CoinFlight.h"
#include "games/drawline/skin/SkinControl.h"
#include "sdk/managers/AppUserManager.h"
#include "shell/widgets/LetRest.h"

using Proj_Quib::Race::RaceControl;

namespace Proj_Quib::UI::MainMenu {

namespace {

constexpr std::array wheelMultipliers{5, 3, 3, 2, 2, 4, 4, 5, 5, 3, 3, 2, 2, 4, 4, 5};
constexpr float sector = 360.f / wheelMultipliers.size();

SceneObject* GroupOf(SceneObject* part) { return part ? part->Parent() : nullptr; }
/// Its coins are for a video.
bool OffersWheel() { return !Levels().curlevelisSpecial && GlobalData::ActiveVideoBtn(); }

}  // namespace

void VictoryUI::Awake() {
    AddClick(btn_Continue, &VictoryUI::btnContinue_Click);
    AddClick(btn_specialContinue, &VictoryUI::btnContinue_Click);
    AddClick(btn_RepeatContinue, &VictoryUI::OnRepeatContinue);
    const auto more = [this] {
        StopPointer();
        return Levels().wonCoins * (multiplier - 1);  // the plain ones are there already
    };
    const auto pay = [](int coins) { Skin::SkinControl::I().AddMoney(coins); };
    VideoReward(more, pay).Bind(btn_money.Get(), this, [this] { CollectForVideo(); });
    VideoReward::OnFailure(btn_money.Get(), this, [this] {
        if (IsVisible()) btnContinue_Click();
    });
    UIExtension::AddClick(gameObject.Get(), {this, [this](PointerEvent&) { Hurry(); }});
    Level::LevelControl::I().QuitAction.Add(Bind<&VictoryUI::StopPointer>(this));  // windows go after the levels
    ApplySpecialLayout();
    RefreshUI();
}

void VictoryUI::OpenLater() {
    UIModule::I().Close<PauseUI>();
    BaseUI::OpenLater();
    Levels().restartTime = 0;
}

void VictoryUI::SetVisible(bool on) {
    BaseUI::SetVisible(on);
    if (on) SetActive(true);
}

void VictoryUI::SetActive(bool on) { on ? Begin() : Leave(); }

// --- what it shows ---

void VictoryUI::ApplySpecialLayout() {
    const bool special = Levels().curlevelisSpecial, wheel = OffersWheel();
    Show(GroupOf(btn_money.Object()), wheel);
    Show(GroupOf(imgZhuanPan.Object()), wheel);
    Show(btn_Continue, !special);
    if (btn_Continue) btn_Continue.Object()->SetAnchoredPosition({0, wheel ? -390.f : -210.f});
    Show(btn_specialContinue, special);
}

void VictoryUI::RefreshUI() {
    const bool repeated = Levels().WonAgain();
    Show(Quib_eff_ThreeStars, Levels().OpenLengthLimit());
    if (Quib_eff_ThreeStars)
        Quib_eff_ThreeStars->SetNumber("XingNumber", static_cast<float>(Levels().CurlevelXingCount));
    Show(RepeatLevelPart, repeated);
    Show(NoRepeatPart, !repeated);
    if (SceneObject* label = GroupOf(img_goldshow.Object())) {
        label->SetActive(!repeated);  // which pays nothing
        label->SetAnchoredPosition({0, OffersWheel() ? 420.f : 200.f});
    }
    SetText(txt_moneyValue, ToText(Skin::SkinControl::I().CurMoney() - Levels().wonCoins));
    SetText(txt_goldshow, "+" + ToText(Levels().wonCoins));
    Refresh();
}

void VictoryUI::Refresh() {
    SetText(txt_money, ToText(Levels().wonCoins * multiplier));
    SetText(txt_getx5, LangModule::I().Get("SkinUI.Get") + "x" + ToText(multiplier));
}

void VictoryUI::Begin() {
    Input::Wake();  // for its rays and its wheel: the window has been open since the game began
    canCollect = true;
    ApplySpecialLayout();
    Show(btn_money, true);
    LetRest(btn_money.Object());  // it comes by itself, where a hurried finger may still draw
    UIModule::I().Close<PauseUI>();
    if (Levels().WonAgain()) UIModule::I().Show<InfoVictoryUI>();
    RefreshUI();
    if (!Levels().WonAgain()) StartPointerSpin();
    for (int i = 0; Levels().OpenLengthLimit() && i < Levels().CurlevelXingCount; ++i)
        Tween::Call([i] { UIAudioManager::PlaySound(Sounds::FirstStar + i); }, 0.2f + 0.25f * static_cast<float>(i))
            .Under(this);
    Levels().restartTime = 0;
    if (caidai) ribbonEffectId = EffectModule::I().Show(Effects::Ribbons, caidai.Object());
}

// --- the wheel ---

void VictoryUI::StartPointerSpin() {
    if (!NoRepeatPart || !NoRepeatPart->ActiveSelf() || !imgZhiZheng) return;
    StopPointer();
    const auto turn = [this](float part) {
        imgZhiZheng->SetLocalEuler({0, 0, (static_cast<float>(wheelIndex) + part) * sector});
    };
    pointerSpin = Tween::Run(turn, 0.1f).SetEase(Ease::Linear).SetLoops(-1).SetRest().Under(this).OnLoop([this] {
        OnWheelStep();
    });
}

void VictoryUI::OnWheelStep() {
    wheelIndex = (wheelIndex + 1) % static_cast<int>(wheelMultipliers.size());
    multiplier = wheelMultipliers[static_cast<size_t>(wheelIndex)];
    Refresh();
}

/// On the sector that counts.
void VictoryUI::StopPointer() {
    pointerSpin.Stop();
    if (imgZhiZheng) imgZhiZheng->SetLocalEuler({0, 0, static_cast<float>(wheelIndex) * sector});
}

// --- the coins ---

void VictoryUI::btnContinue_Click() {
    if (!canCollect) return Hurry();
    StopPointer();
    collecting = scope.Start(Collect(Levels().wonCoins, fromGame));
}

/// The window is never closed, only hidden: the player may have gone on.
void VictoryUI::CollectForVideo() {
    if (IsVisible() && canCollect) collecting = scope.Start(Collect(Levels().wonCoins * multiplier, fromVideo));
}

Routine VictoryUI::Collect(int coins, int source) {
    canCollect = false;
    Show(btn_Continue, false);
    Show(btn_money, false);
    ReportControl::Instance().Report_item_get(coinItem, coins, Skin::SkinControl::I().CurMoney(), source, 0, 0);
    co_await FlyCoins(GoldIconItem.Object(), img_money.Object(), coins, txt_moneyValue.Get());
    GoOn();
}

/// Who taps while the coins fly wants to go on.
void VictoryUI::Hurry() {
    if (!collecting.Running()) return;
    collecting.Stop();
    GoOn();
}

void VictoryUI::GoOn() {
    if (std::exchange(Levels().curlevelisSpecial, false)) Levels().lastLevelisSpecial = true;
    UIModule::I().Show<GameUI>();
    Leave();
}

void VictoryUI::OnRepeatContinue() {
    if (!std::exchange(canCollect, false)) return;
    UIModule::I().Show<GameUI>();
    Leave();
    UIModule::I().Show<SelectLevelUI>();
}

// --- what comes next ---

void VictoryUI::Leave() {
    MsgDispatcher::SendMessage(Msg::DisplaySkinUI, {true});
    StopPointer();
    if (Quib_eff_ThreeStars) Quib_eff_ThreeStars->SetNumber("XingNumber", 0);
    UIModule::I().Close<InfoVictoryUI>();
    auto& levels = Level::LevelControl::I();
    auto& race = RaceControl::I();
    const int won = levels.CurLevelId() - 1;
    const bool raceRuns = race.Racedata().raceOpen;
    if (won % 5 != 0 || levels.lastLevelisSpecial || levels.CurLevelisRepeat(won)) {
        levels.lastLevelisSpecial = false;
        if (race.CanShowRaceUI())
            UIModule::I().Show<RaceOpenUI>();
        else
            levels.Relax_Start();
    } else if (raceRuns && (race.IsRaceComplete(false) || race.IsRaceFail(false))) {
        scope.Start(OfferSpecialLevelAfterRace());
    } else {
        UIModule::I().Show<SpecialLevelUI>();
    }
    EffectModule::I().Close(ribbonEffectId);
    levels.HideResult();
    if (raceRuns) race.CheckRaceVictoryFail();
    race.SetRaceDate();
    if (levels.CurLevelId() == 3) ZephSDK::AppUserManager::Instance().ShowEvaluate_M();
}

/// Once the window that tells how the race has ended is closed.
Routine VictoryUI::OfferSpecialLevelAfterRace() {
    Levels().canShowSpecialLevelUI = false;
    RaceControl::I().CheckRaceVictoryFail();
    co_await Until([] { return Levels().canShowSpecialLevelUI; });
    co_await Seconds(0.3f);
    UIModule::I().Show<SpecialLevelUI>();
}

}  // namespace Proj_Quib::UI::MainMenu
