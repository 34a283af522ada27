#include "sdk/managers/ReportManager.h"

#include "engine/base/Json.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/GameFrameWorkMono.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/GameConst.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/core/time/TimeModule.h"
#include "framework/data/UserDataPrefs.h"
#include "framework/tools/CLog.h"
#include "sdk/bridge/CacheDataUtility.h"
#include "sdk/managers/AdsManager.h"

namespace ZephSDK {

using namespace GameFramework;
using namespace NewReport::JsonProperties;
using CacheData::CacheDataUtility;

namespace {

const std::string& Game() { return AppSetting::MineGameName(); }
const std::string& Mode() { return AppSetting::mineGameModelName; }
bool InMode() { return Mode() != "None"; }
bool InLevelMode() { return Mode().ends_with("LevelModel"); }
TimeModule& Timers() { return *GameFrameEntry::GetModule<TimeModule>(); }

}  // namespace

// --- life ---

void ReportManager::OnCreated() { InitReportManager(); }

void ReportManager::InitReportManager() {
    ZephSDKManager::ListenAnew(GlobalEventType::ReadyExitGame, Bind<&ReportManager::OnReadyExitGame>(this));
    ZephSDKManager::ListenAnew(GlobalEventType::MineGameExitLogic, Bind<&ReportManager::OnGameExit>(this));
    ZephSDKManager::ListenAnew(GlobalEventType::GameFocus, Bind<&ReportManager::OnGameFocus>(this));
    ZephSDKManager::ListenAnew(GlobalEventType::NewGamePause, Bind<&ReportManager::OnGamePause>(this));
}

void ReportManager::OnUpdate() {
    for (auto* timer : {&gameTimer, &modeTimer})
        if (*timer) (*timer)->Update();
    m_levelReport.Update();
}

void ReportManager::OnGamePause(const Args& args) {
    const bool paused = args[0].Bool();
    for (auto* timer : {&gameTimer, &modeTimer})
        if (*timer) paused ? (*timer)->Pause() : (*timer)->Continue();
    if (m_levelReport.DrivingPauseLv)
        CLog::ReportLog("游戏主动暂停了关卡，暂时屏蔽通用暂停功能");
    else
        m_levelReport.GamePause(paused);
}

void ReportManager::OnGameFocus(const Args& args) { m_levelReport.GameFocus(args[0].Bool()); }

void ReportManager::OnReadyExitGame() {
    // A game that is left while it still loads never says that it has ended; time in the menu is no play time.
    if (gameTimer) gameTimer->Stop();
}

void ReportManager::OnGameExit() {
    for (auto* timer : {&gameTimer, &modeTimer})
        if (*timer) (*timer)->Stop();
    m_levelReport.Stop();
    for (const auto& [mode, id] : std::exchange(dicGameModelLoopTimer, {})) Timers().RemoveLoopTimer(id);
}

// --- records ---

std::shared_ptr<ReportManager::Record> ReportManager::Fetch(const EventClass& event, bool clearProperties, bool isNew) {
    auto& kept = dicJsonData[event.name];
    std::shared_ptr<Record> record = kept && isNew ? event.make() : kept;
    if (!record) record = kept = event.make();
    record->game_name = AppSetting::gameCode.empty() ? Game() : AppSetting::gameCode;
    if (clearProperties) record->ClearProperties();
    return record;
}

void ReportManager::Send(EventRef<Record> record, const char* operation, void (*send)(TextArg, TextArg)) {
    if (!record || !isUseNewReport()) return;
    const std::string_view key = record->GetEventKey();
    const std::string json = record->ToJson();
    if (CLog::GetIsShowLog())
        CLog::ReportLog(Format("上报：{0}:key[<b>{1}</b>]--JsonProperties[{2}]", operation, key, json));
    send(key, json);
}

void ReportManager::OnNewEvent(EventRef<Record> record) { Send(record, "OnNewEvent", &ReportOperations::OnNewEvent); }

void ReportManager::OnNewEventOnlyOnce(EventRef<Record> record) {
    Send(record, "OnNewEventOnlyOnce", &ReportOperations::OnNewEventOnlyOnce);
}

void ReportManager::ReportToGravity(EventRef<Record> record) {
    if (record) ReportToGravity(std::string(record->GetEventKey()), record->ToJson());
}

void ReportManager::ReportToGravity(const std::string& eventId, const std::string& jsonProperties) {
    CLog::ReportLog(Format("引力归因上报：key[{0}]--JsonProperties[{1}]", eventId, jsonProperties));
    OnNewEventToGravity(eventId, jsonProperties);
}

void ReportManager::ReportAttEvent(AFReportBaseData& record) {
    const std::string key = record.GetEventKey();
    if (!std::exchange(record.att, true)) CLog::Warning("AF归因上报[" + key + "],att属性设置错误");
    const std::string json = engine::ToJson(record);
    CLog::ReportLog(Format("AF归因上报：key[{0}]--JsonProperties[{1}]", key, json));
    OnNewEvent(key, json);
}

// --- games and modes ---

void ReportManager::StartMineGame() {
    CacheDataUtility::LoadCacheData();
    OnEvenToOnlyOnce("playpeople", Game());
    if (isUseNewReport()) {
        const auto first = GetNewReportJsonData<start_first>(true, false);
        const auto now = GetNewReportJsonData<start>(true, false);
        auto& remembered = CacheDataUtility::SDKGlobalCacheData();
        now->game_name_last = std::exchange(remembered.lastGameName, now->game_name);
        auto& played = remembered.GameIsplayed;
        if (std::find(played.begin(), played.end(), first->game_name) == played.end())
            played.push_back(first->game_name);
        first->game_total = static_cast<int>(played.size());
        OnNewEventOnlyOnce(first);
        OnNewEvent(now);
        CacheDataUtility::SaveGlobalCacheData();
    }
    gameTimer.emplace([this](int step, int) { NewReportGamePlayTime(step); });
    gameTimer->Start();
}

void ReportManager::NewReportGamePlayTime(int times) {
    if (!isUseNewReport()) return;
    const auto record = GetNewReportJsonData<gaming>(true, false);
    record->_duration = times;
    OnNewEvent(record);
}

void ReportManager::StartGameModel(const std::string& mineGameModel) {
    if (mineGameModel.empty()) return CLog::Error("切换模式失败，模式名称为空字符串");
    if (!modeTimer) modeTimer.emplace([this](int step, int) { NewReportGameModelPlayTime(step); });
    if (InMode()) {
        CLog::ReportLog("离开模式[" + Mode() + "]");
        modeTimer->Stop();  // reports the last slice under the old name
    }
    if (const auto named = EnumFromName<MineGameModel>(mineGameModel)) {
        AppSetting::mineGameModel = *named;
    } else if (const auto number = ParseInt(mineGameModel)) {
        AppSetting::mineGameModel = static_cast<MineGameModel>(*number);
    } else {
        AppSetting::mineGameModel = MineGameModel::Customize;
        CLog::ReportLog("不属于正常模式：[" + mineGameModel + "]");
    }
    AppSetting::mineGameModelName = mineGameModel;
    OnEvenToOnlyOnce("playpeople_" + Game(), mineGameModel);
    if (isUseNewReport()) {
        const auto record = GetNewReportJsonData<mode_start>(true, false);
        record->mode_name = mineGameModel;
        OnNewEvent(record);
    }
    AdsManager::Instance().GameName = Game() + "," + mineGameModel;
    CLog::ReportLog("开始模式[" + mineGameModel + "]");
    if (InMode()) modeTimer->Start();
}

void ReportManager::NewReportGameModelPlayTime(int times) {
    if (!isUseNewReport()) return;
    const auto record = GetNewReportJsonData<mode_gaming>(true, false);
    record->mode_name = Mode();
    record->_duration = times;
    OnNewEvent(record);
}

// --- levels ---

namespace {

/// With both kinds of event on, the record's level number counts for the old ones, too.
template <class T>
int LevelOf(EventRef<T> record, std::optional<int> levelId) {
    return ReportManager::isUseNewReport() && record ? record->mode_level.value_or(0) : levelId.value_or(0);
}

}  // namespace

void ReportManager::NewReportGameStart(EventRef<game_start> record, std::optional<int> levelId) {
    StartLevel(LevelOf(record, levelId));
    if (!isUseNewReport() || !record) return;
    mode_Level = record->mode_level.value_or(0);
    m_levelReport.Start(record);
}

void ReportManager::NewReportGameFail(EventRef<game_fail> record, std::optional<int> levelId) {
    OverLevel(LevelOf(record, levelId), false);
    if (isUseNewReport() && record) m_levelReport.Fail(record);
}

void ReportManager::NewReportGameComplete(EventRef<game_complete> record, std::optional<int> levelId) {
    OverLevel(LevelOf(record, levelId), true);
    if (isUseNewReport() && record) m_levelReport.Complete(record);
}

void ReportManager::NewReportGameQuit() { m_levelReport.Quit(); }

void ReportManager::NewReportGameProgress(EventRef<game_progress> record) {
    if (isUseNewReport() && record) m_levelReport.Progress(record);
}

void ReportManager::NewReportGameFoul(EventRef<game_foul> record) {
    if (isUseNewReport() && record) m_levelReport.Foul(record);
}

void ReportManager::NewReportGameRevive(EventRef<game_revive> record) {
    if (isUseNewReport() && record) m_levelReport.Revive(record);
}

void ReportManager::NewReportGameDraw(EventRef<game_draw> record) {
    if (isUseNewReport() && record) m_levelReport.GameDraw(record);
}

void ReportManager::NewReportGamePause(EventRef<game_pause> record) {
    if (!isUseNewReport() || !record) return;
    m_levelReport.DrivingPauseLv = true;
    m_levelReport.Pause(record);
}

void ReportManager::NewReportGameContinue(EventRef<game_continue> record) {
    if (!isUseNewReport() || !record) return;
    m_levelReport.DrivingPauseLv = false;
    m_levelReport.Continue(record);
}

void ReportManager::NewReportGameSkip(EventRef<game_skip> record) {
    if (isUseNewReport() && record) m_levelReport.Skip(record);
}

void ReportManager::NewReportGameLevelTime(EventRef<level_gaming> record) {
    if (!isUseNewReport() || !record) return;
    record->mode_name = Mode();
    OnNewEvent(record);
}

// --- videos, windows, looks ---

template <class T>
void ReportManager::ReportVideoEvent(const std::string& video_name, const std::string& param1,
                                     const std::string& param2) {
    if (!isUseNewReport()) return;
    const auto record = GetNewReportJsonData<T>(true, false);
    record->video_name = video_name;
    record->mode_level = mode_Level;
    record->mode_name = Mode();
    record->video_param1 = param1;
    record->video_param2 = param2;
    OnNewEvent(record);
}

void ReportManager::NewReportVideoUnable(const std::string& name) { ReportVideoEvent<video_unable>(name); }
void ReportManager::NewReportVideoNoAds(const std::string& name) { ReportVideoEvent<video_noAds>(name); }
void ReportManager::NewReportVideoShow(const std::string& name, const std::string& param1, const std::string& param2) {
    ReportVideoEvent<video_show>(name, param1, param2);
}
void ReportManager::NewReportVideoClick(const std::string& name, const std::string& param1, const std::string& param2) {
    ReportVideoEvent<video_click>(name, param1, param2);
}
void ReportManager::NewReportVideoSuccess(const std::string& name, const std::string& param1,
                                          const std::string& param2) {
    ReportVideoEvent<video_success>(name, param1, param2);
}
void ReportManager::NewReportVideoFail(const std::string& name, const std::string& param1, const std::string& param2) {
    ReportVideoEvent<video_fail>(name, param1, param2);
}
void ReportManager::NewReportVideoPlay(const std::string& name, const std::string& param1, const std::string& param2) {
    ReportVideoEvent<video_play>(name, param1, param2);
}

void ReportManager::NewReportOpenUI(const std::string& uiName, const std::string&, const std::string& lastUIName,
                                    const std::string&) {
    if (!isUseNewReport()) return;
    const auto record = GetNewReportJsonData<ui_open>(true, false);
    record->ui_name = uiName;
    record->ui_name_last = lastUIName;
    OnNewEvent(record);
}

void ReportManager::NewReportCloseUI(const std::string& uiName, int, const std::string&) {
    if (!isUseNewReport()) return;
    const auto record = GetNewReportJsonData<ui_close>(true, false);
    record->ui_name = uiName;
    OnNewEvent(record);
}

void ReportManager::NewReportSkinUnlock(EventRef<skin_unlock> record) { OnNewEvent(record); }
void ReportManager::NewReportSkinUse(EventRef<skin_use> record) { OnNewEvent(record); }

// --- single events ---

void ReportManager::ReportActivity(const char* name) {
    const auto record = GetNewReportJsonData<activity_start>(true, false);
    record->activity_name = name;
    OnNewEvent(record);
}

void ReportManager::ReportLoginUserIDChange(const std::string& preUserId, const std::string& userId) {
    if (!preUserId.empty() && preUserId == userId) return;
    const auto record = GetNewReportJsonData<login_userid_change>(true, false);
    record->login_uid = userId.empty() ? "空" : userId;
    record->login_lastuid = preUserId.empty() ? "空" : preUserId;
    OnNewEvent(record);
}

void ReportManager::Reportclient_error(int errorId, const std::string& errorMsg) {
    const auto record = GetNewReportJsonData<unity_error>(true, false);
    record->unity_errorid = errorId;
    record->unity_errormsg = errorMsg;
    OnNewEvent(record);
}

void ReportManager::ReportSaveUserData(const std::string& info) {
    const auto record = GetNewReportJsonData<unity_save_userdata>(true, false);
    record->unity_data_info = info;
    OnNewEvent(record);
}

void ReportManager::ReportOnlineConfigParams(const std::string& key, const std::string& result,
                                             const std::string& serial_num) {
    const auto record = GetNewReportJsonData<unity_online_config_params>(true, false);
    record->parameter_name = key;
    record->result = result;
    record->serial_num = serial_num;
    OnNewEvent(record);
}

void ReportManager::ReportGameNetInfo(int netType, const std::string& url, const std::string& result, int errorCode,
                                      const std::string& errorMsg, int time) {
    if (url.empty()) return;
    if (url.starts_with("jar") || url.starts_with("file")) return CLog::Log("上报URL地址不合法：" + url);
    if (GameFrameWorkMono::Instance().m_CloseNetReport) return;
    const auto record = GetNewReportJsonData<login_ReportGameNetInfo>(true, false);
    record->login_nettype = netType;
    record->login_url = url;
    record->result = result;
    record->login_errorcode = errorCode;
    record->login_errormsg = errorMsg;
    record->login_time = time;
    OnNewEvent(record);
}

bool ReportManager::CheckWebGLEventOnce(const std::string& eventId) {
    if (CacheDataUtility::WasReported(eventId)) return false;
    CacheDataUtility::MarkReported(eventId);
    return true;
}

// --- the old counters ---

void ReportManager::ReportEvent(const std::string& key, const std::string& label, int count) {
    if (!isUseOldReport()) return;
    count == 0 ? OnEvent(key, label) : OnEvent(key, label, count);
}

void ReportManager::OnEvenToOnlyOnce(const std::string& event_id, const std::string& label) {
    if (isUseOldReport()) OnEventOnlyOnce(event_id, label, 1);
}

void ReportManager::OnEvenToOnlyOnce(const std::string& event_id, const std::string& label, int n) {
    if (!isUseOldReport()) return;
    CLog::ReportLog(Format("上报：OnEvenToOnlyOnce:key[<b>{0}</b>]--label[{1}]--count[{2}]", event_id, label, n));
    OnEventOnlyOnce(event_id, label, n);
}

void ReportManager::ReportGameTimes(const std::string& key, int ms, const std::string& label) {
    if (!isUseOldReport()) return;
    label.empty() ? OnEventDuration(key, ms) : OnEventDuration(key, label, ms);
}

void ReportManager::ReportVideo(const std::string& videFlag) {
    if (!isUseOldReport()) return;
    static constexpr const char* events[] = {"videoreward", "videoalive", "videounlock"};
    int kind;
    if (const auto named = EnumFromName<VideFlag>(videFlag))
        kind = static_cast<int>(*named);
    else if (const auto number = ParseInt(videFlag))
        kind = *number;
    else
        throw std::invalid_argument("no kind of video: " + videFlag);
    if (kind < 0 || kind >= static_cast<int>(std::size(events))) return;
    const std::string event = events[kind];
    OnEvent(event, Game());
    if (InMode()) OnEvent(event + "_" + Game(), Mode());
}

void ReportManager::StartLevel(int levelId) {
    ReportEvent("starttimes", Game());
    if (InMode()) ReportEvent("starttimes_" + Game(), Mode());
    if (!InLevelMode()) return;
    ReportEvent("levelstarttimes_" + Game(), ToText(levelId));
    OnEvenToOnlyOnce("levelFirststarttimes_" + Game(), ToText(levelId));
}

void ReportManager::OverLevel(int levelId, bool isSuccess) {
    ReportEvent("overtimes", Game());
    if (InMode()) ReportEvent("overtimes_" + Game(), Mode());
    if (!InLevelMode() || !isSuccess) return;
    ReportEvent("levelovertimes_" + Game(), ToText(levelId));
    OnEvenToOnlyOnce("levelFirstovertimes_" + Game(), ToText(levelId));
}

void ReportManager::ReportGameStartTimes() {
    const std::string seconds = ToText(ToInt(Clock::I().RealTime()));
    if (GlobalData::IsFirstStart != 0) return ReportEvent("OpenTime", "Opentimes_" + seconds);
    ReportEvent("OpenTime", "firstOpentimes_" + seconds);
    GlobalData::IsFirstStart = 1;
    UserDataPrefs::OnSave();
}

// --- loop timers ---

void ReportManager::ReportGameModelPlayTime(int times) {
    NewReportGameModelPlayTime(times);
    ReportGameTimes("playtime_" + Game(), times * 1000, Mode());
}

void ReportManager::AddGmaeModeTimer(const std::string& mineGameModel) {
    if (dicGameModelLoopTimer.contains(mineGameModel))
        return CLog::Error("已存在当前模式[" + mineGameModel + "]的计时器");
    if (!dicGameModelLoopTimer.empty()) return CLog::Error("模式计时器必须唯一，请先停掉之前的模式计时器");
    dicGameModelLoopTimer[mineGameModel] = Timers().AddLoopTimer(
        GameConst::ReportIntervalTimes, true, Bind<&ReportManager::ReportGameModelPlayTime>(this), true, false);
}

void ReportManager::StopGameModeTimer(const std::string& mineGameModel) {
    const auto found = dicGameModelLoopTimer.find(mineGameModel);
    if (found == dicGameModelLoopTimer.end()) return;
    Timers().RemoveLoopTimer(found->second, Bind<&ReportManager::ReportGameModelPlayTime>(this));
    dicGameModelLoopTimer.erase(found);
}

int ReportManager::GetGameLevelTime() { return Timers().GetLoopTimerValue(levelLoopTimer); }

void ReportManager::StopGameLoopTimer(bool isReportLastTimes) {
    if (levelLoopTimer == -1) return;
    Timers().RemoveLoopTimer(levelLoopTimer, isReportLastTimes ? Delegate<int>([](int) {}) : Delegate<int>());
    levelLoopTimer = -1;
}

void ReportManager::PauseGameLoopTimer() {
    Timers().PauseLoopTimer(levelLoopTimer, [this](int) { Timers().ResetLoopTimer(levelLoopTimer, false); });
}

void ReportManager::PlayGameLoopTimer() { Timers().PlayLoopTimer(levelLoopTimer); }

}  // namespace ZephSDK
