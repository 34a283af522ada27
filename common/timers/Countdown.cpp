#include "common/timers/Countdown.h"

#include "framework/core/GameFrameEntry.h"
#include "framework/core/messages/MsgDispatcher.h"

using namespace GameFramework;

namespace CommonGameModule {

Countdown::Countdown(Fields fields) : fields(std::move(fields)) {
    MsgDispatcher::AddEventListener(GlobalEventType::GamePause, Bind<&Countdown::OnGamePause>(this));
}

Countdown::~Countdown() {
    MsgDispatcher::RemoveEventListener(GlobalEventType::GamePause, Bind<&Countdown::OnGamePause>(this));
}

void Countdown::Start(int seconds) {
    AwayCountdown record = fields();
    record.seconds = std::max(0, seconds);
    record.leftAt = 0;
    timer.RemoveTimeCount();
    Resume();
}

void Countdown::Resume() {
    if (timer.timeId != -1) return;
    if (fields().Return(GameClock::GetUtcTimeSpan())) return End();
    if (Seconds() > 0) timer.AddTimeCount({}, Bind<&Countdown::Tick>(this));
}

void Countdown::Stop() {
    isHalted = false;
    timer.RemoveTimeCount();
    AwayCountdown record = fields();
    record.seconds = 0;
    record.leftAt = 0;
}

void Countdown::Tick() {
    AwayCountdown record = fields();
    record.leftAt = 0;  // a save has set it
    if (--record.seconds <= 0) return End();
    if (onSecond) onSecond();
}

void Countdown::OnGamePause(const Args& args) {
    if (!args[0].As<bool>()) {
        if (std::exchange(isHalted, false)) Resume();  // else it hasn't begun: what is on offer only waits
        return;
    }
    if (timer.timeId == -1) return;
    isHalted = true;
    timer.RemoveTimeCount();
    fields().Leave(GameClock::GetUtcTimeSpan());
}

void Countdown::End() {
    Stop();
    if (onEnd) onEnd();
}

int AwaySeconds(int leftAt) { return std::max(0, GameFrameEntry::GetModule<TimeModule>()->GetNowTimeInt() - leftAt); }

}  // namespace CommonGameModule
