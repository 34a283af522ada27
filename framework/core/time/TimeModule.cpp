#include "framework/core/time/TimeModule.h"

#include "framework/core/GameFrameWorkMono.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/tools/CLog.h"

namespace GameFramework {

namespace {
// After a stall longer than this, timers on unscaled time go on where they were.
constexpr float longestUnscaledFrame = 1;
}  // namespace

// --- the tables ---

template <class T>
T* TimeModule::Table<T>::Find(int id) {
    const auto found =
        std::lower_bound(items.begin(), items.end(), id, [](const T& item, int id) { return std::abs(item.id) < id; });
    return id > 0 && found != items.end() && found->id == id ? &*found : nullptr;
}

template <class T>
bool TimeModule::Table<T>::Remove(int id) {
    T* item = Find(id);
    if (!item) return false;
    *item = T{};  // lets go of the callbacks
    item->id = -id;
    ++gone;
    return true;
}

template <class T>
void TimeModule::Table<T>::Sweep() {
    if (gone) std::erase_if(items, [](const T& item) { return item.id < 0; });
    gone = 0;
}

// --- module ---

void TimeModule::Init(const Args&) {
    startTime = epochTime;
    Forget();
    InitOver();
}

void TimeModule::StartModule() {
    // The focus may have come back while no game was there to hear of it.
    if (const GameFrameWorkMono* host = GameFrameWorkMono::TryGet()) timerRunning = host->IsFocus();
    MsgDispatcher::AddEventListener(GlobalEventType::NewGamePause, Bind<&TimeModule::OnNewGamePause>(this));
    MsgDispatcher::AddEventListener(GlobalEventType::GameFocus, Bind<&TimeModule::OnGameFocus>(this));
}

void TimeModule::Shutdown() {
    MsgDispatcher::RemoveEventListener(GlobalEventType::NewGamePause, Bind<&TimeModule::OnNewGamePause>(this));
    MsgDispatcher::RemoveEventListener(GlobalEventType::GameFocus, Bind<&TimeModule::OnGameFocus>(this));
    Forget();
    m_Initialized = false;
}

void TimeModule::Forget() {
    deadlines.Clear();
    for (auto* tickers : {&secondHandles, &millisecondHandles, &minuteHandles}) tickers->Clear();
    loopTimers.Clear();
    for (auto* timers : {&engineTimers, &engineSecondTimers, &engineMinuteTimers}) timers->Clear();
    removeLoopTimers.clear();
    activeLoopTimers = 0;
    timerIndex = 0;
    lastSecondTime = lastMinuteTime = 0;
}

void TimeModule::UpdateModule(float elapseSeconds, float realElapseSeconds) {
    realtime = Clock::I().RealTime();
    const double now = GetNowTime();

    FireDeadlines(now);

    // A clock that was set back starts the tickers' intervals anew instead of stopping them until it has caught up.
    for (double* last : {&lastSecondTime, &lastMillisecondTime, &lastMinuteTime}) *last = std::min(*last, now);
    if (now - lastSecondTime >= 1000) {
        const double elapsed = (now - std::exchange(lastSecondTime, now)) / 1000;
        FireTickers(secondHandles, now, elapsed, 1000);
    }
    if (now > lastMillisecondTime) {
        const double elapsed = now - std::exchange(lastMillisecondTime, now);
        FireTickers(millisecondHandles, now, elapsed, 1);
    }
    if (now - lastMinuteTime >= 60000 && !minuteHandles.Empty()) {
        const double elapsed = (now - std::exchange(lastMinuteTime, now)) / 60000;
        FireTickers(minuteHandles, now, elapsed, 60000);
    }

    StepLoopTimers(elapseSeconds, realElapseSeconds);
    const int newest = timerIndex;  // what a callback adds waits for the next step
    for (auto* timers : {&engineSecondTimers, &engineTimers, &engineMinuteTimers}) StepEngineTimers(*timers, newest);
}

// --- wall clock ---

int TimeModule::AddTicker(Table<Ticker>& tickers, EveryHandle every, int period) {
    if (!every) return -1;
    const int id = NextId();
    tickers.items.push_back({id, std::move(every), period});
    return id;
}

int TimeModule::AddDeadline(double due, CompleteHandler complete, EveryHandle every, Table<Ticker>& tickers) {
    if (!complete) return -1;
    const int id = NextId();
    deadlines.items.push_back({id, due, std::move(complete)});
    if (every) tickers.items.push_back({id, std::move(every), 1});
    return id;
}

int TimeModule::AddCountDown(double milliseconds, CompleteHandler complete, EveryHandle every, Table<Ticker>& tickers) {
    const int id = AddDeadline(GetNowTime() + milliseconds, std::move(complete), std::move(every), tickers);
    if (id != -1) deadlines.items.back().longest = milliseconds;
    return id;
}

int TimeModule::SetCountDown(int seconds, CompleteHandler complete, EveryHandle every) {
    return AddCountDown(seconds * 1000., std::move(complete), std::move(every), secondHandles);
}
int TimeModule::SetCountDownByMillisecond(int milliseconds, CompleteHandler complete, EveryHandle every) {
    return AddCountDown(milliseconds, std::move(complete), std::move(every), millisecondHandles);
}
int TimeModule::SetDeadLine(int seconds, CompleteHandler complete, EveryHandle every) {
    return SetDeadLineMs(seconds * 1000., std::move(complete), std::move(every));
}
int TimeModule::SetDeadLineMs(double milliseconds, CompleteHandler complete, EveryHandle every) {
    return AddDeadline(milliseconds, std::move(complete), std::move(every), secondHandles);
}
int TimeModule::SetDeadLineStr(const std::string& seconds, CompleteHandler complete, EveryHandle every) {
    const auto number = ParseDouble(seconds);
    if (!number) throw std::invalid_argument("no number of seconds: \"" + seconds + "\"");
    return SetDeadLineMs(*number * 1000, std::move(complete), std::move(every));
}
int TimeModule::SetEverySecond(EveryHandle every, int period) {
    return AddTicker(secondHandles, std::move(every), period);
}
int TimeModule::SetEveryMilliSecond(EveryHandle every, int period) {
    return AddTicker(millisecondHandles, std::move(every), period);
}
int TimeModule::SetEveryMinute(EveryHandle every, int period) {
    if (minuteHandles.Empty()) lastMinuteTime = GetNowTime() / 1000;  // far in the past: the next step ticks at once
    return AddTicker(minuteHandles, std::move(every), period);
}

void TimeModule::RemoveTime(int id) {
    deadlines.Remove(id);
    for (auto* tickers : {&secondHandles, &millisecondHandles, &minuteHandles}) tickers->Remove(id);
}

void TimeModule::FireDeadlines(double now) {
    deadlines.Sweep();
    due.clear();
    for (Deadline& deadline : deadlines.items) {
        // After the clock was set back it begins anew at worst; a won level had waited an hour for its result.
        deadline.due = std::min(deadline.due, now + deadline.longest);
        if (now >= deadline.due) due.push_back(deadline.id);
    }
    for (size_t i = 0; i < due.size(); ++i) {
        const int id = due[i];
        const Deadline* deadline = deadlines.Find(id);
        if (!deadline) continue;  // removed by one that fired before
        const CompleteHandler complete = deadline->complete;
        RemoveTime(id);  // first: a handler that throws must not fire again
        complete(id);
    }
}

void TimeModule::FireTickers(Table<Ticker>& tickers, double now, double elapsed, double unit) {
    tickers.Sweep();
    due.clear();
    for (Ticker& ticker : tickers.items) {
        ticker.curTime += static_cast<float>(elapsed);
        if (ticker.curTime >= static_cast<float>(ticker.maxTime)) due.push_back(ticker.id);
    }
    for (size_t i = 0; i < due.size(); ++i) {
        const int id = due[i];
        Ticker* ticker = tickers.Find(id);
        if (!ticker) continue;
        ticker->curTime = 0;
        const Deadline* deadline = deadlines.Find(id);
        const int left = deadline ? ToInt(std::trunc(deadline->due - now) / unit) : 0;
        EveryHandle(ticker->handle)(id, left);
    }
}

// --- loop timers ---

int TimeModule::AddLoop(LoopTimer timer) {
    CLog::Log("当前循环计时器个数：" + std::to_string(activeLoopTimers));
    timer.id = NextId();
    loopTimers.items.push_back(std::move(timer));
    return timerIndex;
}

int TimeModule::AddLoopTimer(int step, bool useGamePause, Delegate<int> callback, bool, bool useTimeScale) {
    return AddLoop({0, static_cast<float>(step), false, useGamePause, useTimeScale, std::move(callback), {}});
}
int TimeModule::AddLoopTimer(float step, bool useGamePause, bool useTimeScale, bool, Delegate<float> callback) {
    return AddLoop({0, step, true, useGamePause, useTimeScale, {}, std::move(callback)});
}

TimeModule::LoopTimer* TimeModule::FindLoop(int id, const char* operation) {
    LoopTimer* timer = loopTimers.Find(id);
    if (!timer) CLog::Warning(Format("{0}，未找到对应ID[{1}]的数据类", operation, id));
    return timer;
}

void TimeModule::RemoveLoopTimer(int id, const Delegate<int>& onRemoved) {
    removeLoopTimers.push_back(id);
    LoopTimer* timer = loopTimers.Find(id);
    if (!timer) return;
    timer->callback = {};
    timer->floatCallback = {};
    onRemoved(static_cast<int>(timer->elapsed));
}
void TimeModule::PauseLoopTimer(int id, const Delegate<int>& onPaused) {
    LoopTimer* timer = FindLoop(id, "PauseLoopTimer");
    if (!timer) return;
    timer->paused = true;
    onPaused(static_cast<int>(timer->elapsed));
}
void TimeModule::PlayLoopTimer(int id) {
    if (LoopTimer* timer = FindLoop(id, "PlayLoopTimer错误")) timer->paused = false;
}
void TimeModule::ResetLoopTimer(int id, bool resetTotal) {
    LoopTimer* timer = FindLoop(id, "ResetLoopTimer");
    if (!timer) return;
    timer->elapsed = 0;
    if (resetTotal) timer->total = 0;
}
int TimeModule::GetLoopTimerValue(int id) {
    const LoopTimer* timer = FindLoop(id, "GetLoopTimerValue");
    return timer ? static_cast<int>(timer->total) : 0;
}

void TimeModule::StepLoopTimers(float elapse, float realElapse) {
    for (const int id : removeLoopTimers)
        if (!loopTimers.Remove(id)) CLog::Warning(Format("RemoveLoopTimer，未找到对应ID[{0}]的数据类", id));
    removeLoopTimers.clear();
    loopTimers.Sweep();
    activeLoopTimers = loopTimers.Count();

    due.clear();
    for (LoopTimer& timer : loopTimers.items) {
        if (!timer.paused && timerRunning && (timer.useTimeScale || realElapse <= longestUnscaledFrame)) {
            const float more = timer.useTimeScale ? elapse : realElapse;
            timer.elapsed += more;
            timer.total += more;
        }
        if (timer.elapsed >= timer.step) due.push_back(timer.id);
    }
    for (size_t i = 0; i < due.size(); ++i) {
        LoopTimer* timer = loopTimers.Find(due[i]);
        if (!timer || timer->elapsed < timer->step) continue;  // reset by one that fired before
        timer->elapsed = 0;
        const float step = timer->step;
        if (timer->floatStep)
            Delegate<float>(timer->floatCallback)(step);
        else
            Delegate<int>(timer->callback)(static_cast<int>(step));
    }
}

void TimeModule::OnNewGamePause(const Args& args) {
    if (!args[0].Bool()) return;
    // Not those that wait to join: a callback may make its timer anew.
    for (size_t i = 0; i < activeLoopTimers; ++i) {
        LoopTimer& timer = loopTimers.items[i];
        if (!timer.useGamePause) continue;
        const float part = std::exchange(timer.elapsed, 0.f);
        if (timer.floatStep)
            Delegate<float>(timer.floatCallback)(part);
        else
            Delegate<int>(timer.callback)(static_cast<int>(part));
    }
}

void TimeModule::OnGameFocus(const Args& args) { timerRunning = args[0].Bool(); }

// --- engine timers ---

int TimeModule::AddEngineTimer(float duration, bool scaled, Delegate<> complete, Delegate<float> update,
                               Delegate<> everySecond) {
    const int id = NextId();
    engineTimers.items.push_back({id, duration, scaled, false, std::move(complete), std::move(update)});
    if (everySecond) engineSecondTimers.items.push_back({id, 1, scaled, true, std::move(everySecond), {}});
    return id;
}
int TimeModule::AddEngineEverySecondTimer(bool scaled, Delegate<> callback) {
    const int id = NextId();
    engineSecondTimers.items.push_back({id, 1, scaled, true, std::move(callback), {}});
    return id;
}
int TimeModule::AddEngineEveryMinuteTimer(bool scaled, Delegate<> callback) {
    const int id = NextId();
    engineMinuteTimers.items.push_back({id, 60, scaled, true, std::move(callback), {}});
    return id;
}

void TimeModule::RemoveEngineTimer(int id) {
    for (auto* timers : {&engineTimers, &engineSecondTimers, &engineMinuteTimers}) timers->Remove(id);
}

void TimeModule::StepEngineTimers(Table<EngineTimer>& timers, int newest) {
    timers.Sweep();
    const Clock& clock = Clock::I();
    for (size_t i = 0; i < timers.items.size() && timerRunning; ++i) {
        EngineTimer* timer = &timers.items[i];
        if (timer->id < 0 || timer->id > newest || (!timer->scaled && clock.unscaledDelta > longestUnscaledFrame))
            continue;
        const int id = timer->id;
        timer->elapsed += timer->scaled ? clock.delta : clock.unscaledDelta;
        if (timer->onUpdate) {
            Delegate<float>(timer->onUpdate)(timer->elapsed);
            timer = timers.Find(id);  // the callback may have added or removed timers
        }
        if (!timer || timer->elapsed < timer->duration) continue;
        const Delegate<> callback = timer->callback;
        if (timer->loop)
            timer->elapsed -= timer->duration;
        else
            RemoveEngineTimer(id);  // with its companion, and first: a handler that throws must not fire again
        callback();
    }
}

// --- clock ---

double TimeModule::GetNowTime() { return static_cast<double>(DateTime::Now().Since(startTime)) + serverOffset; }
int64_t TimeModule::GetNowTimeLong() { return DateTime::Now().Since(startTime) / 1000; }
int TimeModule::GetNowTimeInt() { return static_cast<int>(GetNowTimeLong()); }

void TimeModule::SetServerTime(double seconds) {
    if (!std::exchange(hasServerTime, true)) lastSecondTime = 0;
    serverOffset = seconds * 1000 - static_cast<double>(DateTime::Now().Since(startTime));
}

void TimeModule::SetStartTime(int year, int month, int day) { startTime = DateTime::Of(year, month, day); }
int TimeModule::GetToDayZeroTime() { return static_cast<int>(DateTime::Today().AddHours(24).Since(startTime) / 1000); }
int TimeModule::GetNextDayTwoTime() { return static_cast<int>(DateTime::Today().AddHours(48).Since(startTime) / 1000); }

void TimeModule::ResetStatics() {
    startTime = epochTime;
    serverOffset = 0;
    hasServerTime = false;
    timerRunning = true;
}

}  // namespace GameFramework
