#include "framework/core/GameFrameEntry.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/time/TimeHelper.h"
#include "framework/core/time/TimeModule.h"
#include "framework/tools/CLog.h"
#include "games/packing/data/Messages.h"
#include "games/packing/flow/LevelControl.h"
#include "games/packing/helpers/AudioHelp.h"
#include "games/packing/helpers/UIControl.h"

using namespace GameFramework;

// The clock of a challenge: one drawer or one group within some seconds.
namespace Proj_Sarn {

namespace {
TimeModule& Clocks() { return *GameFrameEntry::GetModule<TimeModule>(); }
constexpr int jump = 3;  // seconds at once: the device's clock was set
/// A reward comes by itself, and the settings are no part of the race.
bool BoardIsCovered() { return !UIControl::I().IsMainUITop(); }
void ShowSeconds(int left) { MsgDispatcher::SendMessage(Msg::RefreshLimitChallengeTimeShow, {left}); }
}  // namespace

int LevelControl::CurTimeDown() const { return levelDataManager ? levelDataManager->data.curTimeDown : 0; }

void LevelControl::AddTimeForLimitChallenge(int seconds) {
    StopClock();
    if (!IsChallenged()) return;  // it was over before its clock began
    ShowSeconds(seconds);
    GetLevelData().curTimeDown = seconds;
    MsgDispatcher::SendMessage(Msg::ShowLimitTime, {true});
    TimeLooper = Clocks().SetCountDown(seconds, {this, [this](int) { OnChallengeOver(); }},
                                       Bind<&LevelControl::OnChallengeSecond>(this));
}

void LevelControl::OnChallengeSecond(int, int left) {
    // Whatever the clock shows now, the player has the seconds that were left.
    if (BoardIsCovered() || left > CurTimeDown() || left < CurTimeDown() - jump)
        return AddTimeForLimitChallenge(CurTimeDown());
    ShowSeconds(left);
    GetLevelData().curTimeDown = left;
    if (left <= 5) AudioHelp::PlayDaojishiAudio();
}

void LevelControl::StopClock() {
    clockPaused = false;
    if (TimeLooper == -1) return;
    if (auto* clocks = GameFrameEntry::HaveModule<TimeModule>()) clocks->RemoveTime(TimeLooper);
    TimeLooper = -1;
}

void LevelControl::RemoveTimeForLimitChallenge() { MsgDispatcher::SendMessage(Msg::ShowLimitTime, {false}); }

void LevelControl::PauseLimitChallenge(bool paused) {
    if (paused) {
        if (TimeLooper == -1) return;  // what doesn't run can't go on later
        GetLevelData().lastTimestamp = TimeHelper::ToTimestamp(DateTime::Now());
        RemoveTimeForLimitChallenge();
        clockPaused = true;
    } else if (clockPaused) {
        AddTimeForLimitChallenge(CurTimeDown());
    }
}

void LevelControl::OnChallengeOver() {
    TimeLooper = -1;
    if (isReviving || !IsChallenged()) return;
    if (CurTimeDown() > jump || (CurTimeDown() > 0 && BoardIsCovered())) return AddTimeForLimitChallenge(CurTimeDown());
    isReviving = true;
    CLog::LogByColor(1, 0, 0, 1, "挑战失败");
    RemoveTimeForLimitChallenge();
    AudioHelp::PlayShibaiAudio();
    ScreenShake(ShakeType::Middle, 0);
    UIControl::Open("ReviveUI");
}

}  // namespace Proj_Sarn
