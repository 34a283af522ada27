#pragma once
#include "framework/core/settings/AppSetting.h"
#include "sdk/bridge/Timer.h"
#include "sdk/managers/Dispatch.h"
#include "sdk/managers/EventRecords.h"
#include "sdk/managers/GameLevelReport.h"
#include "sdk/managers/ZephSDKManager.h"

namespace ZephSDK {

/// Which events go out: the old counters, the new records, or both.
enum class UseReportType : int { OldReport, NewReport, ALL };

/// Base of the attribution events, which a game derives without fields of its own.
struct AFReportBaseData {
    virtual ~AFReportBaseData() = default;
    bool att = true;
    std::string GetEventKey() const { return ShortClassNameOf(*this); }
    FIELDS(att)
};

/// All analytics. A new-style event is a record: fetch it, fill it, hand it back at once.
///
///     auto record = reports.GetNewReportJsonData<game_start>(true, false);
///     record->mode_level = 5;
///     reports.NewReportGameStart(record, 5);
///
/// The order of the level reports is checked: see GameLevelReport.
class ReportManager : public SdkManager<ReportManager>, public ReportOperations {
public:
    using Record = NewReport::JsonProperties::NewReportJsonPropertiesBase;

    static constexpr int InvalidValue = -9999;  // for a number that has no real value
    static inline UseReportType useReportType = UseReportType::ALL;
    static inline int mode_Level = 0;  // of the last level start; video events carry it
    static bool isUseOldReport() { return useReportType != UseReportType::NewReport; }
    static bool isUseNewReport() { return useReportType != UseReportType::OldReport; }

    // --- records ---
    /// The record of that class, stamped with the game's name. There is one for each class, which everybody shares:
    /// send it before you fetch the same class again. `isNew` gives one of your own.
    template <class T>
    std::shared_ptr<T> GetNewReportJsonData(bool clearProperties, bool isNew) {
        return std::static_pointer_cast<T>(Fetch(T::Event, clearProperties, isNew));
    }
    using ReportOperations::OnNewEvent;
    using ReportOperations::OnNewEventOnlyOnce;
    void OnNewEvent(EventRef<Record> record);
    void OnNewEventOnlyOnce(EventRef<Record> record);
    void NewReportCustomize(EventRef<Record> record) { OnNewEvent(record); }
    void ReportToGravity(EventRef<Record> record);
    void ReportToGravity(const std::string& eventId, const std::string& jsonProperties);
    void ReportAttEvent(AFReportBaseData& record);

    // NewReport_item_get(record) and so on: send what the caller filled. Some put the current game mode in first.
#define NoForwarder(name)
#define Sends(name) \
    void NewReport_##name(EventRef<NewReport::JsonProperties::name> record) { OnNewEvent(record); }
#define Stamps(name)                                                                  \
    void NewReport_##name(EventRef<NewReport::JsonProperties::name> record) {         \
        if (record) record->mode_name = GameFramework::AppSetting::mineGameModelName; \
        OnNewEvent(record);                                                           \
    }
#define RECORD(name, forwarder, ...) forwarder(name)
#include "sdk/managers/EventRecords.def"
#undef NoForwarder
#undef Sends
#undef Stamps

    // --- games and modes ---
    void StartMineGame();
    void StartGameModel(GameFramework::MineGameModel model) { StartGameModel(EnumName(model)); }
    /// Ends the old mode's play time and starts the new one's; "None" only ends.
    void StartGameModel(const std::string& mineGameModel);
    void ReportGamePlayTime(int /*times*/) {}

    // --- levels ---
    void NewReportGameStart(EventRef<NewReport::JsonProperties::game_start> record, std::optional<int> levelId);
    void NewReportGameFail(EventRef<NewReport::JsonProperties::game_fail> record, std::optional<int> levelId);
    void NewReportGameComplete(EventRef<NewReport::JsonProperties::game_complete> record, std::optional<int> levelId);
    void NewReportGameQuit();
    void NewReportGameProgress(EventRef<NewReport::JsonProperties::game_progress> record);
    void NewReportGameFoul(EventRef<NewReport::JsonProperties::game_foul> record);
    void NewReportGameRevive(EventRef<NewReport::JsonProperties::game_revive> record);
    void NewReportGameDraw(EventRef<NewReport::JsonProperties::game_draw> record);
    void NewReportGamePause(EventRef<NewReport::JsonProperties::game_pause> record);
    void NewReportGameContinue(EventRef<NewReport::JsonProperties::game_continue> record);
    void NewReportGameSkip(EventRef<NewReport::JsonProperties::game_skip> record);
    void NewReportGameLevelTime(EventRef<NewReport::JsonProperties::level_gaming> record);
    void NewReport_game_foreground(EventRef<NewReport::JsonProperties::game_foreground>) {
    }  // the level report sends them
    void NewReport_game_background(EventRef<NewReport::JsonProperties::game_background>) {}
    /// Seconds of play in the running level.
    int lvTimes() const { return m_levelReport.TotalTime(); }

    // --- videos, windows, looks ---
    void NewReportVideoUnable(const std::string& video_name);
    void NewReportVideoNoAds(const std::string& video_name);
    void NewReportVideoShow(const std::string& video_name, const std::string& param1, const std::string& param2);
    void NewReportVideoClick(const std::string& video_name, const std::string& param1, const std::string& param2);
    void NewReportVideoSuccess(const std::string& video_name, const std::string& param1, const std::string& param2);
    void NewReportVideoFail(const std::string& video_name, const std::string& param1, const std::string& param2);
    void NewReportVideoPlay(const std::string& video_name, const std::string& param1, const std::string& param2);
    void NewReportOpenUI(const std::string& uiName, const std::string& uiMode, const std::string& lastUIName,
                         const std::string& lastUIMode);
    void NewReportCloseUI(const std::string& uiName, int duration, const std::string& uiMode);
    void NewReportSkinUnlock(EventRef<NewReport::JsonProperties::skin_unlock> record);
    void NewReportSkinUse(EventRef<NewReport::JsonProperties::skin_use> record);

    // --- single events ---
    void ReportGMToolOpen() { ReportActivity("gmtool_open"); }
    void ReportGMLogOpen() { ReportActivity("gmtool_showlog"); }
    void ReportGetDType() { ReportActivity("GetDomain_illegal"); }
    void ReportLoginUserIDChange(const std::string& preUserId, const std::string& userId);
    void Reportclient_error(int errorId, const std::string& errorMsg);
    void ReportSaveUserData(const std::string& info);
    void ReportOnlineConfigParams(const std::string& key, const std::string& result, const std::string& serial_num);
    void ReportGameNetInfo(int netType, const std::string& url, const std::string& result, int errorCode,
                           const std::string& errorMsg, int time);
    /// Marks an event as sent; false when it was already.
    static bool CheckWebGLEventOnce(const std::string& eventId);

    // --- the old counters ---
    void ReportEvent(const std::string& key, const std::string& label, int count = 0);
    void OnEvenToOnlyOnce(const std::string& event_id, const std::string& label);
    void OnEvenToOnlyOnce(const std::string& event_id, const std::string& label, int n);
    void ReportGameTimes(const std::string& key, int ms, const std::string& label);
    /// A `VideFlag` by name or number; anything else throws.
    void ReportVideo(const std::string& videFlag);
    void TrackVideo(int type) { TrackVideoStatic(type); }
    void StartLevel(int levelId);
    void OverLevel(int levelId, bool isSuccess);
    void ReportGameStartTimes();

    // --- for games that time their modes themselves ---
    void AddGmaeModeTimer(const std::string& mineGameModel);
    void StopGameModeTimer(const std::string& mineGameModel);
    /// Of a level: a loop timer that the game has started; -1 without one.
    int levelLoopTimer = -1;
    int GetGameLevelTime();
    void StopGameLoopTimer(bool isReportLastTimes);
    void PauseGameLoopTimer();
    void PlayGameLoopTimer();

    /// Listens to the game's exit, focus and pause.
    void InitReportManager();
    void OnCreated() override;
    void OnUpdate() override;

private:
    static void Send(EventRef<Record> record, const char* operation, void (*send)(TextArg, TextArg));
    std::shared_ptr<Record> Fetch(const NewReport::JsonProperties::EventClass& event, bool clearProperties, bool isNew);
    void ReportActivity(const char* name);
    template <class T>
    void ReportVideoEvent(const std::string& video_name, const std::string& param1 = {},
                          const std::string& param2 = {});

    void NewReportGamePlayTime(int times);
    void NewReportGameModelPlayTime(int times);
    void ReportGameModelPlayTime(int times);

    void OnReadyExitGame();
    void OnGameExit();
    void OnGameFocus(const Args& args);
    void OnGamePause(const Args& args);

    std::map<std::string_view, std::shared_ptr<Record>> dicJsonData;
    GameLevelReport m_levelReport{*this};
    std::optional<Timer> gameTimer, modeTimer;
    std::map<std::string, int> dicGameModelLoopTimer;
};

}  // namespace ZephSDK
