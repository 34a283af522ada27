#pragma once
#include "common/game/GameClock.h"
#include "framework/core/time/AwayCountdown.h"
#include "framework/core/time/NormalTimeHelper.h"
#include "framework/data/DataManagerBase.h"

namespace CommonGameModule {

/// A countdown of a saved record: an offer, an event, a cooldown. It runs each second, and what passes while the game
/// is paused or closed is taken off afterwards. The record is a `CountdownManager`'s.
///
///     Countdown time{[this] { return AwayCountdown{Data().curTimeCount, Data().lastTimeSpan}; }};
///     time.onSecond = [this] { ... };
///     time.onEnd = [this] { ... };
///     time.Resume();      // in `OnInit`; `Start(3600)` when it begins
class Countdown : public Object {
public:
    /// Where its record keeps the seconds that are left, and when the player left. Asked each time.
    using Fields = std::function<GameFramework::AwayCountdown()>;
    explicit Countdown(Fields fields);
    ~Countdown() override;

    std::function<void()> onSecond, onEnd;

    void Start(int seconds);
    /// Goes on from what the record holds. It may have run out meanwhile: then it ends now.
    void Resume();
    /// Nothing is left; `onEnd` isn't called.
    void Stop();
    int Seconds() const { return fields().seconds; }

private:
    void Tick();
    void OnGamePause(const Args& args);
    void End();

    const Fields fields;
    bool isHalted = false;  // by a pause, while it ran
    GameFramework::NormalTimeHelper timer{GameFramework::TimeType::EverySec};
};

/// Saves a record with a countdown, and with it the moment from which the time away counts, however the app ends:
///
///     class OfferManager : public CountdownManager<OfferData, &OfferData::curTimeCount, &OfferData::lastTimeSpan> {};
template <class Record, int Record::*seconds, int64_t Record::*leftAt>
class CountdownManager : public GameFramework::RecordManager<Record> {
public:
    void OnSave() override {
        GameFramework::AwayCountdown away{this->data.*seconds, this->data.*leftAt};
        if (away.leftAt == 0) away.Leave(GameClock::GetUtcTimeSpan());  // else the game is paused since then
        GameFramework::RecordManager<Record>::OnSave();
    }
};

/// For records that keep whole seconds of `TimeModule::GetNowTimeInt`: how long ago that was, at least 0.
int AwaySeconds(int leftAt);

}  // namespace CommonGameModule
