#include "games/watersort/endless/EndLessTLevelControl.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/AddClasses.h"
#include "framework/tools/CLog.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/Messages.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "games/watersort/props/MainFunUICtrl.h"
#include "games/watersort/toolkit/WindowsByName.h"

namespace DrombPuzzle {

using CommonGameModule::GameClock;
using GameFramework::MsgDispatcher;

namespace {

constexpr int secondsOfHour = 3600;

}  // namespace

void EndLessTLevelControl::RegisterClasses(ClassRegistry& registry) {
    GameFramework::AddRecords<EndLessTLevelManager>(registry, "DrombPuzzle");
}

void EndLessTLevelControl::OnInit() {
    record.Find();
    openTime.onEnd = [this] { OnWindowClosed(); };
    runTime.onSecond = [this] { OnLevelSecond(); };
    runTime.onEnd = [this] {
        if (CupCtrl::Instance().isReRanking) return runTime.Start(1);  // in the last second, too, it stands meanwhile
        MsgDispatcher::SendMessage(Msg::RefreshEndlessTimeCountShow, Args::Of(0, false));
        StartPopGameSettleCor();
    };
    SetUp(LevelConfigType::LevelEndlessConfig_Limt);
    run.chances.fifRatio = run.chances.startFifLevel = 0;  // taller tubes would take too long
    openTime.Resume();
    // closed, and cut off before it was paid
    if (record->curTimeCount == 0 && record->culComCupNum > 0) Home::I().AddInPopUI(PopUIType::EndlessEndUI);
}

void EndLessTLevelControl::SetIsAlreadyUnlock(bool on) {
    record->isAlreadyUnlock = on;
    PlayerProgress::I().SaveSoon();
}

// --- when it is open ---

void EndLessTLevelControl::Unlock() { OpenWindowOfTime(); }

void EndLessTLevelControl::OpenWindowOfTime() {
    record->culComCupNum = 0;
    openTime.Start(Settings().endLessLevelShowT * secondsOfHour);
    Home::I().RefreshEntries();
}

void EndLessTLevelControl::OnWindowClosed() {
    record->lastEndTimeStamp = GameClock::GetUtcTimeSpan();
    Home& home = Home::I();
    home.RefreshEntries();
    home.AddInPopUI(PopUIType::EndlessEndUI);
    home.ShowAnnounced();
}

void EndLessTLevelControl::Updata(float, float realElapseSeconds) {
    StepRestartTip(realElapseSeconds);
    const auto waits = [](PopUIType type) { return Home::I().popups.Waits(static_cast<int>(type)); };
    if (!IsAlreadyUnlock() || record->curTimeCount > 0 || isInModelState || waits(PopUIType::EndlessEndUI) ||
        IsWindowOpen("EndLessEndUI"))
        return;
    const int64_t closedFor = (GameClock::GetUtcTimeSpan() - record->lastEndTimeStamp) / 1000;
    // Either way: the clock may have been ahead when it closed.
    if (std::abs(closedFor) > int64_t{Settings().endLevelShowCon} * secondsOfHour) OpenWindowOfTime();
}

// --- a run ---

void EndLessTLevelControl::EnterModel() {
    ResetLevelData();
    run.data.maxComCupNum = record->maxComCupNum;
    DealFirstLevel();
    runTime.Stop();
    runSeconds = Settings().endlessLevelT;
    EndlessMode::EnterModel();
}

void EndLessTLevelControl::ExitModel(bool backHome, bool isPassLevelBack) {
    runTime.Stop();
    EndlessMode::ExitModel(backHome, isPassLevelBack);
}

void EndLessTLevelControl::AddLevelTimeCount() { runTime.Resume(); }

void EndLessTLevelControl::AddComCupNum(int tubes) {
    EndlessMode::AddComCupNum(tubes);
    record->maxComCupNum = std::max(record->maxComCupNum, curComCupNum());  // also for whoever leaves early
    CLog::Log(Format("刷新当前完成试管：AddComCupNum:{0}:{1}", CulComCupNum(), curComCupNum()));
}

void EndLessTLevelControl::OnLevelSecond() {
    const bool stands = CupCtrl::Instance().isReRanking;  // while the board is dealt anew
    if (stands) ++runSeconds;
    MsgDispatcher::SendMessage(Msg::RefreshEndlessTimeCountShow, Args::Of(runSeconds, !stands));
}

void EndLessTLevelControl::ResetRank() {
    CupCtrl::Instance().itemControl.StopAllReceiveWaterAudio(false);
    CupCtrl::Instance().levelDataRecoder.cupStepRecoder.clear();
    CupCtrl::Instance().ResetAllCups();
}

bool EndLessTLevelControl::DealsWithNoWay(bool) {
    MainFunUICtrl::Instance().PlayReRankEff([this] { ResetRank(); });
    return true;
}

// --- what it pays ---

void EndLessTLevelControl::ShowModelEnd() { OpenWindow("GameSettle_EndLessUI"); }

int EndLessTLevelControl::GetInitRewardCoin(bool window) {
    const int coins =
        window ? record->culComCupNum * Settings().endlessEndCoinP : curComCupNum() * Settings().endlessLevelCoinP;
    record->culComCupNum = window ? 0 : record->culComCupNum + curComCupNum();
    PlayerProgress::I().AddCoin(coins);
    return coins;
}

int EndLessTLevelControl::GetRewardCoinRatio(bool window) const {
    return window ? Settings().endlessEndCoinRatio : Settings().endlessLevelCoinRatio;
}

}  // namespace DrombPuzzle
