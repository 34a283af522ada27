#include "games/watersort/runs/ChanpionshipTCtrl.h"

#include "common/game/GameClock.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/Messages.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/modes/PlayerProgress.h"

namespace DrombPuzzle {

using CommonGameModule::GameClock;

namespace {

/// Of a setting with two ends.
int Between(const std::vector<int>& ends) { return ends.size() < 2 ? 0 : RandomHelper::Random(ends[0], ends[1]); }

}  // namespace

ChanpionshipTCtrl::ChanpionshipTCtrl()
    : SavedActivityLevel(ActivityLevelType::ChampionshipLevel, Switches().isOpenChampionship) {
    if (!isOpenAcitivityFunc) return;
    time.onSecond = [] { GameFramework::MsgDispatcher::SendMessage(Msg::RefreshChampionTShow); };
    time.onEnd = [this] {
        Data().lastEndTimeStamp = GameClock::GetUtcTimeSpan();
        Data().culComLevelAfterCD = 0;
        GameFramework::MsgDispatcher::SendMessage(Msg::RefreshChampionTShow);
        EndActivity(false);
        Home::I().ShowAnnounced();
    };
    ReadRaceInfo();
    if (manager)
        manager.Get()->beforeSave = {this, [this] {
                                         RaceDataToStr();
                                         ChampionshipData& data = Data();
                                         if (data.isInActivity && data.lastTimeStampShow == 0)
                                             data.lastTimeStampShow = GameClock::GetUtcTimeSpan();
                                     }};
    CheckUnlock();
}

const std::vector<int>& ChanpionshipTCtrl::Rewards() const { return Settings().ChampionshipReward; }
const std::vector<int>& ChanpionshipTCtrl::Speeds() const { return Settings().ChampionshipAI_T; }
int ChanpionshipTCtrl::activityTime() const { return Settings().ChampionshipShowT * 3600; }

// --- when there is one ---

void ChanpionshipTCtrl::CheckUnlock() {
    ChampionshipData& data = Data();
    if (!isOpenAcitivityFunc || data.isAlreadyUnlock) return;
    data.isAlreadyUnlock = PlayerProgress::I().CurLevelIndex() > Settings().ChampionshipStart;
    if (data.isAlreadyUnlock && data.lastEndTimeStamp == 0) data.curShowTimeCount = activityTime();
}

bool ChanpionshipTCtrl::CanOpenNextActivity() {
    const ChampionshipData& data = Data();
    const int64_t gone = (GameClock::GetUtcTimeSpan() - data.lastEndTimeStamp) / 1000;
    const bool hasRested = gone < 0 || gone >= Settings().ChampionshipTcd * 3600;  // or the clock was ahead then
    return data.isAlreadyUnlock && hasRested && data.culComLevelAfterCD >= Settings().ChampionshipLcd;
}

void ChanpionshipTCtrl::OnSecond() {
    ChampionshipData& data = Data();
    if (data.isInActivity) return Competition::OnSecond();
    if (data.curShowTimeCount > 0 || !CanOpenNextActivity()) return;
    data.curShowTimeCount = activityTime();
    Home::I().RefreshEntries();
    Home::I().ShowAnnounced();
}

void ChanpionshipTCtrl::CheckStartActivityLevel() {
    if (!isOpenAcitivityFunc) return;
    const ChampionshipData& data = Data();
    if (!data.isInActivity) {
        if (data.curShowTimeCount > 0) OnActivityReady();
    } else if (data.curShowTimeCount > 0) {
        StartActivity();
    } else {
        EndActivity(false);
    }
}

void ChanpionshipTCtrl::OnActivityReady() {
    using enum PopUIType;
    Home& home = Home::I();
    for (PopUIType first :
         {GetGiftUI, GetTreaseBoxUI, GetTreaseKeyUI, LoseKeyUI, NTreasureOpenBoxUI, NTreasureFindBoxUI})
        if (home.popups.Waits(static_cast<int>(first))) return;
    Announce(ChampionshipStartUI, {"RaceStartUI", "GiftGetUI"});
}

void ChanpionshipTCtrl::StartActivity() {
    const bool begins = !Data().isInActivity;
    Competition::StartActivity();
    begins ? time.Start(Data().curShowTimeCount) : time.Resume();
}

void ChanpionshipTCtrl::Finish() {
    Competition::Finish();
    time.Stop();
    Data().lastEndTimeStamp = GameClock::GetUtcTimeSpan();
    Data().playerGetNum = 0;
    if (HasWon(Player().raceRank)) ReportActivityReward(Player().raceRank);
}

// --- points ---

void ChanpionshipTCtrl::CheckEndActivityLevel() {
    ChampionshipData& data = Data();
    if (IsInActivity() && data.curShowTimeCount > 0) {
        UpdateActivityProgress();
        data.culComLevelAfterCD = 0;
    } else if (IsAlreadyUnlock() && !data.isInActivity && data.curShowTimeCount < 1) {
        ++data.culComLevelAfterCD;
    }
}

void ChanpionshipTCtrl::UpdateActivityProgress() {
    const int points = std::max(0, LevelControl::I().curNeedComCups);
    Data().playerGetNum += points;
    RefreshAIScore(points);
    SetPlayerProgress(Data().playerGetNum);
}

/// Whoever is near the player is likelier to answer.
void ChanpionshipTCtrl::RefreshAIScore(int playerPoints) {
    const std::vector<int>&chances = Settings().ChampionshipAI_P, &gap = Settings().ChampionshipAI_PV;
    size_t place = 0;
    for (RaceJointData& one : raceJointDatas) {
        if (one.isPlayer) continue;
        if (place >= chances.size() || gap.size() < 2) return;
        if (RandomHelper::RandomPercent(chances[place++]))
            one.racePro += Between({std::max(0, playerPoints - gap[0]), std::max(0, playerPoints + gap[1])});
    }
}

void ChanpionshipTCtrl::Advance(RaceJointData& opponent, int) {
    opponent.racePro += Between(Settings().ChampionshipAI_TV);
}

float ChanpionshipTCtrl::PartOf(const RaceJointData& one) const {
    const int best = raceJointDatas.empty() ? 0 : raceJointDatas.front().racePro;
    return static_cast<float>(one.racePro) / static_cast<float>(std::max(1, best));
}

}  // namespace DrombPuzzle
