#include "common/statistics/GameStatistics.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/audio/UIAudioManager.h"
#include "framework/data/effects/EffectModule.h"
#include "framework/tools/RandomHelper.h"
#include "framework/ui/UIModule.h"
#include "games/drawline/data/DovTool.h"
#include "games/drawline/data/Effects.h"
#include "games/drawline/data/Messages.h"
#include "games/drawline/data/Sounds.h"
#include "games/drawline/data/Stat.h"
#include "games/drawline/flow/LevelControl.h"
#include "games/drawline/level/GameContext.h"
#include "games/drawline/level/InsertControl.h"
#include "games/drawline/level/ReportControl.h"
#include "games/drawline/play/cars/Car.h"
#include "games/drawline/race/RaceControl.h"
#include "games/drawline/skin/SkinControl.h"

using namespace GameFramework;
using CommonGameModule::GameStatisticsExpansion;
using CommonGameModule::StatisticId;

namespace Proj_Quib::Level {

static void SendState(GameState::GameState state) { MsgDispatcher::SendMessage(Msg::ChangeGameState, {state}); }

// --- an attempt begins ---

void LevelControl::Relax_Start() {
    LoadLevel();
    RestoreState();
    SendState(GameState::GameState::Start);
}

void LevelControl::Relax_ReStart() {
    ClearLevelCars();
    DovTool::LogDov("游戏重启");
    ++DeadTime, ++restartTime;
    Relax_Start();
}

void LevelControl::RestoreState() {
    for (const Ref<Car>& car : std::vector(CurLevelCar))
        if (car) car->ReStartData();
    static_cast<Attempt&>(*this) = {};
    MsgDispatcher::SendMessage(Msg::DisplaySkinUI, {true});
    drawing.Stop();
    IsCanDraw = false;
    drawing = scope.Start(AllowDrawing());
    ClearLevelCars();
}

Routine LevelControl::AllowDrawing() {
    co_await Seconds(0.2f);
    IsCanDraw = true;
}

// --- lost ---

void LevelControl::Relax_Fail() { SendState(GameState::GameState::Fail); }

void LevelControl::Relax_Relive() {
    ReportControl::Instance().Report_game_revive();
    SendState(GameState::GameState::Start);
}

void LevelControl::Relax_BackToHome() {
    comesAgainAt = 0;
    ClearLevelCars();
    ReportControl::Instance().Report_game_quit();
    SendState(GameState::GameState::Ready);
}

// --- won ---

void LevelControl::CheckWin() {
    if (std::all_of(WinCar.begin(), WinCar.end(), [](const Ref<Car>& car) { return !car || car->complete; })) Win();
}

void LevelControl::Win() {
    if (IsLoading() || std::exchange(IsWin, true)) return;  // the last scene's cars drive on until the next one stands
    DovTool::LogDov("胜利！");
    DeadTime = TipTime = 0;
    comesAgainAt = 0;
    if (!CurLevelCar.empty() && CurLevelCar.front())
        EffectModule::I().Show(Effects::Hurrah, {0, CurLevelCar.front()->Owner()->Position().y, 0}, nullptr);
    if (!WinCar.empty() && WinCar.front()) GameContext::Applaud(WinCar.front()->Owner()->Position());
    MsgDispatcher::SendMessage(Msg::ShieldSkipBtn);
    if (GetXingNumberById(CurLevelId()) < CurlevelXingCount) SaveLevelXingNumber();
    winRoutine = scope.Start(PassAfterWin());
    CountWin();
}

Routine LevelControl::PassAfterWin() {
    constexpr double bell = 0.25;  // that of the flag is heard first
    co_await Seconds(bell);
    DovTool::LogDov("播放胜利音效：1006");
    UIAudioManager::PlaySound(Sounds::Win);
    co_await Seconds(1 - bell);
    Relax_LevelPass();
}

/// Leads to the result. Testers do so without a win, which then counts here.
void LevelControl::Relax_LevelPass() {
    comesAgainAt = 0;
    if (!ResultIsNear()) CountWin();
    winRoutine.Stop();
    if (CurLevelId() == 3) Insert::InsertControl::I().ShowBanner();
    SendState(GameState::GameState::Victory);
}

/// At once, as many leave the game when they have won.
void LevelControl::CountWin() {
    if (MaxLevelId() == 1 && CurLevelId() == 1) firstLevelRepeat = true;
    if (CurLevelisRepeat(CurLevelId())) {
        SetCurLevelId(MaxLevelId());
    } else if (!curlevelisSpecial) {
        SetCurLevelId(CurLevelId() + 1);
        Race::RaceControl::I().NoteLevelWon();
    }
    Insert::InsertControl::I().AddTmpLevelComplete();
    GameStatisticsExpansion::AddEventCount(StatisticId::Level, 1);
    PayWin();
}

/// Together with the level, so that one save holds both; the victory screen only shows them fly.
void LevelControl::PayWin() {
    const int special = ConfigMgr::Instance().settingConfig.CoinNumSpecial;
    wonCoins = WonAgain() ? 0 : curlevelisSpecial ? special : RandomHelper::Random(10, 13);
    Skin::SkinControl::I().AddMoney(wonCoins);
}

void LevelControl::HideResult() {
    if (!hiding.Running()) hiding = scope.Start(HideOnceLoaded());
}

/// Before, the level that was won would be seen again for a moment.
Routine LevelControl::HideOnceLoaded() {
    if (IsLoading()) co_await Until([this] { return !IsLoading(); });
    Display(false);
}

void LevelControl::Display(bool show) {
    if (show) hiding.Stop();
    UIModule::I().Open("Proj_Quib.UI.MainMenu", "VictoryUI")->SetVisible(show);
    if (!show) return;
    const RaceData& race = Race::RaceControl::I().Racedata();
    if (!race.raceOpen || CurLevelisRepeat()) return;
    const int interval = ConfigMgr::Instance().settingConfig.raceLevelInterval;
    ReportControl::Instance().Report_Activity_Success(MaxLevel(), interval + MaxLevel() - race.raceTargetLevel);
}

// --- to another level ---

void LevelControl::LeaveSpecialLevel() {
    curlevelisSpecial = false;
    lastLevelisSpecial = true;
    MsgDispatcher::SendMessage(Msg::GameUISpecialLevel, {false});
}

void LevelControl::Relax_Skip() {
    if (curlevelisSpecial) {
        LeaveSpecialLevel();
    } else {
        if (GetXingNumberById(CurLevelId()) < 1) {
            CurlevelXingCount = 1;
            SaveLevelXingNumber();
        }
        SetCurLevelId(CurLevelId() + 1);
    }
    Relax_Start();
}

void LevelControl::SelectLevel_Skip(int level) {
    if (level < 1) return;
    if (curlevelisSpecial) LeaveSpecialLevel();
    SetCurLevelId(level);
    Relax_Start();
}

void LevelControl::Skip_Level() {
    const int next = CurLevelId() + 1;
    ReportControl::Instance().Report_game_skip(next);
    SelectLevel_Skip(next);
}

void LevelControl::JumpLevel(int level) {
    comesAgainAt = 0;
    SetLevelId(level);
    PayWin();
    SendState(GameState::GameState::Victory);
}

// --- special levels ---

void LevelControl::CheckSpecialLevel() {
    if (!SpecialRow()) return;
    const size_t count = std::min(specialConditions.size(), specialConditionCounts.size());
    const auto met = [this](size_t i) {
        return GameStatisticsExpansion::GameValue(specialConditions[i]) >= specialConditionCounts[i];
    };
    bool carIsThere = false, carIsAway = false, missing = false;
    for (size_t i = 0; i < count; ++i) {
        if (specialConditions[i] == Stat::Arrived)
            (met(i) ? carIsThere : carIsAway) = true;
        else
            missing = missing || !met(i);
    }
    if (carIsThere && missing) return Restart();                        // it came too early
    if (carIsAway || missing || (Restarting() && !carIsThere)) return;  // a car that has burst wins nothing
    Win();
    ListenToConditions(false);
    ClearConditions();
}

}  // namespace Proj_Quib::Level
