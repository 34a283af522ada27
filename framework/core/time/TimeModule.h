#pragma once
#include "framework/core/GameFrameModule.h"
#include "framework/core/time/DateTime.h"

namespace GameFramework {

/// The timers of every game, and the module clock. Ids start at 1; -1 means that nothing was registered.
///
/// - Countdowns, deadlines and tickers follow the wall clock, also while the app has no focus.
/// - Loop timers and engine timers add up frame times and stand still without focus. Loop timers drop the excess over
///   their step, repeating engine timers keep it.
///
/// Each timer fires at most once a frame. What is removed is not called any more.
class TimeModule : public GameFrameModule {
public:
    using CompleteHandler = Delegate<int>;   // id
    using EveryHandle = Delegate<int, int>;  // id, time left in the unit of the ticker; 0 without a due time

    int Priority() const override { return ModulePriority::TimeModule; }
    void Init(const Args&) override;
    void StartModule() override;
    void UpdateModule(float elapseSeconds, float realElapseSeconds) override;
    void Shutdown() override;

    /// From where the framework's timestamps count: a wall-clock value, whatever the device's zone.
    static constexpr DateTime epochTime{8 * 3600 * 1000};

    // --- wall clock ---
    int SetCountDown(int seconds, CompleteHandler complete, EveryHandle every = {});
    int SetCountDownByMillisecond(int milliseconds, CompleteHandler complete, EveryHandle every = {});
    /// Due times on the module clock.
    int SetDeadLine(int seconds, CompleteHandler complete, EveryHandle every = {});
    int SetDeadLineMs(double milliseconds, CompleteHandler complete, EveryHandle every = {});
    /// Throws when the text is no number.
    int SetDeadLineStr(const std::string& seconds, CompleteHandler complete, EveryHandle every = {});
    int SetEverySecond(EveryHandle every, int period = 1);
    int SetEveryMilliSecond(EveryHandle every, int period = 1);
    /// The first one fires at the next step, then once a period.
    int SetEveryMinute(EveryHandle every, int period = 1);
    void RemoveTime(int id);

    // --- loop timers: the callback gets the step ---
    /// With `useGamePause` a pause of the game hands over the part of the step that has passed.
    int AddLoopTimer(int step, bool useGamePause, Delegate<int> callback, bool start = true, bool useTimeScale = false);
    int AddLoopTimer(int step, Delegate<int> callback, bool start = true, bool useTimeScale = false) {
        return AddLoopTimer(step, false, std::move(callback), start, useTimeScale);
    }
    int AddLoopTimer(float step, bool useGamePause, bool useTimeScale, bool start, Delegate<float> callback);
    /// Both callbacks get the whole seconds of the current step.
    void RemoveLoopTimer(int id, const Delegate<int>& onRemoved = {});
    void PauseLoopTimer(int id, const Delegate<int>& onPaused = {});
    void PlayLoopTimer(int id);
    void ResetLoopTimer(int id, bool resetTotal);
    /// Whole seconds since it was made or its total was reset.
    int GetLoopTimerValue(int id);

    // --- engine timers ---
    /// `update` gets the elapsed seconds each frame.
    int AddEngineTimer(float duration, bool scaled, Delegate<> complete, Delegate<float> update = {},
                       Delegate<> everySecond = {});
    int AddEngineEverySecondTimer(bool scaled, Delegate<> callback);
    int AddEngineEveryMinuteTimer(bool scaled, Delegate<> callback);
    void RemoveEngineTimer(int id);

    // --- clock ---
    /// Milliseconds of local wall time since 1970-01-01 08:00, corrected by the server time.
    double GetNowTime();
    /// Whole seconds, without the correction.
    int64_t GetNowTimeLong();
    int GetNowTimeInt();
    /// Milliseconds, as of the last step.
    double RealtimeSinceStartup() const { return realtime * 1000; }
    /// Seconds on the module clock.
    void SetServerTime(double seconds);
    static void SetStartTime(int year, int month, int day);
    /// Whole seconds from the start time to the next midnight, and to the one after it.
    static int GetToDayZeroTime();
    static int GetNextDayTwoTime();

    /// As when the process starts. For tests.
    static void ResetStatics();

private:
    /// Timers by ascending id, which is the order of making. Removed ones keep their place until the next sweep, so
    /// callbacks may add and remove while a pass runs.
    template <class T>
    struct Table {
        std::vector<T> items;
        size_t gone = 0;
        T* Find(int id);
        bool Remove(int id);
        void Sweep();
        bool Empty() const { return items.size() == gone; }
        size_t Count() const { return items.size() - gone; }
        void Clear() { items.clear(), gone = 0; }
    };
    struct Deadline {
        int id;
        double due;
        CompleteHandler complete;
        double longest = std::numeric_limits<double>::infinity();  // that may be left: a countdown's whole time
    };
    struct Ticker {
        int id;
        EveryHandle handle;
        int maxTime;
        float curTime = 0;
    };
    struct LoopTimer {
        int id;
        float step;
        bool floatStep, useGamePause, useTimeScale;
        Delegate<int> callback;
        Delegate<float> floatCallback;
        float elapsed = 0, total = 0;
        bool paused = false;
    };
    struct EngineTimer {
        int id;
        float duration;
        bool scaled, loop;
        Delegate<> callback;
        Delegate<float> onUpdate;
        float elapsed = 0;
    };

    int NextId() { return ++timerIndex; }
    int AddDeadline(double due, CompleteHandler complete, EveryHandle every, Table<Ticker>& tickers);
    int AddCountDown(double milliseconds, CompleteHandler complete, EveryHandle every, Table<Ticker>& tickers);
    int AddTicker(Table<Ticker>& tickers, EveryHandle every, int period);
    int AddLoop(LoopTimer timer);
    LoopTimer* FindLoop(int id, const char* operation);
    void FireDeadlines(double now);
    void FireTickers(Table<Ticker>& tickers, double now, double elapsed, double unit);
    void StepLoopTimers(float elapse, float realElapse);
    void StepEngineTimers(Table<EngineTimer>& timers, int newest);
    void OnNewGamePause(const Args& args);
    void OnGameFocus(const Args& args);
    void Forget();

    Table<Deadline> deadlines;
    Table<Ticker> secondHandles, millisecondHandles, minuteHandles;
    Table<LoopTimer> loopTimers;
    Table<EngineTimer> engineTimers, engineSecondTimers, engineMinuteTimers;
    std::vector<int> due;  // of the running pass
    std::vector<int> removeLoopTimers;
    size_t activeLoopTimers = 0;  // without those that join at the next step
    double lastSecondTime = 0, lastMillisecondTime = 0, lastMinuteTime = 0;
    double realtime = 0;
    int timerIndex = 0;

    static inline DateTime startTime = epochTime;
    static inline double serverOffset = 0;
    static inline bool hasServerTime = false;
    static inline bool timerRunning = true;
};

}  // namespace GameFramework
