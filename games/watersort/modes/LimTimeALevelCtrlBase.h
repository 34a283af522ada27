#pragma once
#include "common/game/GameClock.h"
#include "framework/core/machines/ComFsmManager.h"
#include "framework/core/time/AwayCountdown.h"
#include "framework/data/SavedRecord.h"
#include "games/watersort/modes/LevelMode.h"

namespace DrombPuzzle {

enum class DairlyState : int { WaitPre, Pre, Run };  // nothing is due, it is announced, it can be played

struct LimTimeALevelDataBase {
    int curLevelIndex = 1;
    bool isAlreadyUnlock = false, isFirstPre = true;
    DairlyState curDairlyState = DairlyState::WaitPre;
    int curTimeDown = 0;       // seconds left of the announcement or of the playing time
    int64_t exitTimeSpan = 0;  // when the player left while it ran
    FIELDS(curLevelIndex, isAlreadyUnlock, isFirstPre, curDairlyState, curTimeDown, exitTimeSpan)
};

/// Saves the record of such a mode, and with it the moment from which the time away counts, however the app ends.
template <class Record>
class LimTimeALevelMgerBase : public GameFramework::RecordManager<Record> {
public:
    void OnSave() override {
        Record saved = this->data;
        GameFramework::AwayCountdown away{saved.curTimeDown, saved.exitTimeSpan};
        if (away.leftAt == 0) away.Leave(CommonGameModule::GameClock::GetUtcTimeSpan());  // else paused since then
        this->SaveLocalData(ToJson(saved));
    }
};

/// A mode that runs by the clock: it waits, is announced for a while, and can then be played until its levels are done
/// or its time is over. Its countdown goes on while the app is closed.
class LimTimeALevel : public LevelMode {
public:
    // --- what the mode answers ---
    virtual LimTimeALevelDataBase& Saved() = 0;
    virtual bool IsOpenModel() const { return true; }
    virtual int FirstPreTime() { return PreTime(); }  // seconds of the first announcement, and of all others
    virtual int PreTime() = 0;
    virtual int RunTime() = 0;
    virtual bool LevelIsCom() = 0;  // the round is over
    // --- what happens ---
    virtual void ResetAcitivity() {}  // a new round is announced
    virtual void StartActivity() {}   // it can be played from now on
    virtual void ActivityComplete() {}
    virtual void PreHoting() {}              // each frame of the announcement
    virtual void InActiviting() {}           // each frame of the playing time
    virtual void RefreshDairlyTimeDown() {}  // a second has passed

    int CurLevelIndex() { return Saved().curLevelIndex; }
    bool IsAlreadyUnlock() { return IsOpenModel() && Saved().isAlreadyUnlock; }
    int CurTimeDown() { return Saved().curTimeDown; }
    DairlyState curDairlyState() { return Saved().curDairlyState; }

    /// From now on the clock runs.
    virtual void UnlockDairlyModel();
    void EnterModel() override;
    int GetLevelReportIndex() override { return 0; }

protected:
    /// Goes on where the record stands. In `OnInit`, when tables and record are there.
    void StartClock();
    void StopClock();
    virtual void CreateDailyStateFsm();
    void OnModelLevelStart() override;

private:
    void OnGamePause(const Args& args);
    GameFramework::AwayCountdown Away() { return {Saved().curTimeDown, Saved().exitTimeSpan}; }
    GameFramework::ComFsmManager<LimTimeALevel> comFsmManager;
};

template <class T>
class LimTimeALevelCtrlBase : public GameFramework::ControlBase<T>, public LimTimeALevel {
public:
    void OnDispose() override {
        StopClock();
        GameFramework::ControlBase<T>::OnDispose();
    }
};

}  // namespace DrombPuzzle
