#pragma once
#include "sdk/bridge/Timer.h"
#include "sdk/managers/EventRecords.h"

namespace ZephSDK {

class ReportManager;

/// Above 99 a level is in progress.
enum class LeveLReportState : int {
    LvNoStart = 0,
    LvCanRevive = 1,
    LvQuit = 2,
    TempNone = 100,
    LvRunning = 101,
    LvPause = 102
};

/// Sees that a level's reports come in a sensible order, times the level, and adds what the game doesn't send itself:
/// play time every 30 seconds, and pauses and focus changes of the app. A report out of order is not sent; a
/// "login_nethttperror" event that says what is wrong goes out in its place.
class GameLevelReport {
public:
    explicit GameLevelReport(ReportManager& reports);

    void Start(EventRef<NewReport::JsonProperties::game_start> record);
    void Progress(EventRef<NewReport::JsonProperties::game_progress> record);
    void Foul(EventRef<NewReport::JsonProperties::game_foul> record);
    void Fail(EventRef<NewReport::JsonProperties::game_fail> record);
    void Revive(EventRef<NewReport::JsonProperties::game_revive> record);
    void Complete(EventRef<NewReport::JsonProperties::game_complete> record);
    void GameDraw(EventRef<NewReport::JsonProperties::game_draw> record);
    void Pause(EventRef<NewReport::JsonProperties::game_pause> record);
    void Continue(EventRef<NewReport::JsonProperties::game_continue> record);
    void Skip(EventRef<NewReport::JsonProperties::game_skip> record);
    void Quit();

    // --- for games that only halt the level's clock; nothing is sent ---
    void PauseLv(bool isPause);
    void Draw();

    /// The whole app pauses or resumes, loses or gains the focus.
    void GamePause(bool isPause);
    void GameFocus(bool isFocus);
    void Update();
    /// The game is left.
    void Stop();

    int TotalTime() const { return lvTimer.TotalTime(); }
    /// The game itself has paused the level; the app's pauses don't touch it then.
    bool DrivingPauseLv = false;

private:
    bool IsRunning();
    void Refuse(const std::string& complaint);
    bool InProgress() const { return static_cast<int>(m_LvReportState) > 99; }
    /// The shared record with what the game last put in, for the running level.
    template <class T>
    std::shared_ptr<T> RecordOfLevel();
    /// With the current mode and the level's play time.
    template <class T>
    void SendStamped(EventRef<T> record);
    /// Stops the clock of a running level.
    template <class T>
    void End(EventRef<T> record, LeveLReportState next);
    void ReportGameLvTimes(int time);

    ReportManager& reports;
    LeveLReportState m_LvReportState = LeveLReportState::LvNoStart;
    int lvId = 0;
    Timer lvTimer;
};

}  // namespace ZephSDK
