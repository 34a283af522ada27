#include "sdk/managers/GameLevelReport.h"

#include "framework/tools/CLog.h"
#include "sdk/managers/ReportManager.h"

namespace ZephSDK {

using namespace NewReport::JsonProperties;
using enum LeveLReportState;

GameLevelReport::GameLevelReport(ReportManager& reports)
    : reports(reports), lvTimer([this](int step, int) { ReportGameLvTimes(step); }) {}

bool GameLevelReport::IsRunning() {
    if (m_LvReportState == LvRunning) return true;
    Refuse("上报不合规：关卡未开始" + EnumName(m_LvReportState));
    return false;
}

void GameLevelReport::Refuse(const std::string& complaint) {
    const auto error = reports.GetNewReportJsonData<login_nethttperror>(true, false);
    error->login_uid = complaint;
    reports.NewReport_login_nethttperror(error);
}

template <class T>
void GameLevelReport::SendStamped(EventRef<T> record) {
    record->mode_name = GameFramework::AppSetting::mineGameModelName;
    record->_duration = lvTimer.TotalTime();
    reports.OnNewEvent(record);
}

template <class T>
std::shared_ptr<T> GameLevelReport::RecordOfLevel() {
    const auto record = reports.GetNewReportJsonData<T>(false, false);
    record->mode_level = lvId;
    return record;
}

void GameLevelReport::ReportGameLvTimes(int time) {
    const auto slice = RecordOfLevel<level_gaming>();
    slice->_duration = time;
    slice->mode_name = GameFramework::AppSetting::mineGameModelName;
    reports.OnNewEvent(slice);
}

void GameLevelReport::Start(EventRef<game_start> record) {
    CLog::ReportLog("上报关卡开始");
    DrivingPauseLv = false;
    if (m_LvReportState == LvRunning) lvTimer.Pause();  // the old level's last slice
    lvTimer.Start();
    m_LvReportState = LvRunning;
    if (!record->mode_level) CLog::Warning("上报关卡开始：mode_level为空");
    lvId = record->mode_level.value_or(0);
    record->mode_name = GameFramework::AppSetting::mineGameModelName;
    reports.OnNewEvent(record);
}

void GameLevelReport::Progress(EventRef<game_progress> record) {
    CLog::ReportLog("上报关卡进度");
    if (IsRunning()) SendStamped(record);
}

void GameLevelReport::Foul(EventRef<game_foul> record) {
    CLog::ReportLog("上报关卡Foul");
    if (IsRunning()) SendStamped(record);
}

template <class T>
void GameLevelReport::End(EventRef<T> record, LeveLReportState next) {
    if (!IsRunning()) return;
    lvTimer.Pause();
    m_LvReportState = next;
    SendStamped(record);
}

void GameLevelReport::Fail(EventRef<game_fail> record) {
    CLog::ReportLog("上报关卡失败");
    End(record, LvCanRevive);
}

void GameLevelReport::Complete(EventRef<game_complete> record) {
    CLog::ReportLog("上报关卡完成");
    End(record, LvNoStart);
}

void GameLevelReport::GameDraw(EventRef<game_draw> record) {
    CLog::ReportLog("上报关卡平局");
    End(record, LvNoStart);
}

void GameLevelReport::Revive(EventRef<game_revive> record) {
    CLog::ReportLog("上报关卡复活");
    if (m_LvReportState != LvCanRevive) return Refuse("上报不合规：复活必须在失败上报后面");
    DrivingPauseLv = false;
    m_LvReportState = LvRunning;
    lvTimer.Continue();
    SendStamped(record);
}

void GameLevelReport::Pause(EventRef<game_pause> record) {
    CLog::ReportLog("上报关卡暂停");
    if (IsRunning())
        End(record, LvPause);
    else
        DrivingPauseLv = false;
}

void GameLevelReport::Continue(EventRef<game_continue> record) {
    CLog::ReportLog("上报关卡继续");
    if (m_LvReportState != LvPause && m_LvReportState != LvQuit)
        return Refuse("上报不合规：继续上报 状态不对[" + EnumName(m_LvReportState) + "]");
    m_LvReportState = LvRunning;
    lvTimer.Continue();
    SendStamped(record);
}

void GameLevelReport::Skip(EventRef<game_skip> record) {
    if (m_LvReportState != LvRunning) {
        record->_duration = 0;
        return reports.OnNewEvent(record);
    }
    DrivingPauseLv = false;
    End(record, LvNoStart);
}

void GameLevelReport::Quit() {
    if (m_LvReportState != LvRunning && m_LvReportState != LvPause) return;
    CLog::ReportLog("上报关卡离开");
    if (m_LvReportState == LvRunning) GamePause(true);
    m_LvReportState = LvQuit;
}

void GameLevelReport::PauseLv(bool isPause) {
    m_LvReportState = isPause ? LvPause : LvRunning;
    isPause ? lvTimer.Pause() : lvTimer.Continue();
}

void GameLevelReport::Draw() {
    if (IsRunning()) PauseLv(true);
}

void GameLevelReport::GamePause(bool isPause) {
    if (!InProgress()) return;
    isPause ? Pause(RecordOfLevel<game_pause>()) : Continue(RecordOfLevel<game_continue>());
}

void GameLevelReport::GameFocus(bool isFocus) {
    if (!InProgress()) return;
    if (isFocus) {
        CLog::ReportLog("m_LvReportState=" + EnumName(m_LvReportState));
        CLog::ReportLog("上报关卡前台");
        SendStamped(RecordOfLevel<game_foreground>());
    } else {
        CLog::ReportLog("上报关卡后台");
        SendStamped(RecordOfLevel<game_background>());
    }
}

void GameLevelReport::Update() {
    if (m_LvReportState == LvRunning) lvTimer.Update();
}

void GameLevelReport::Stop() {
    lvTimer.Stop();
    m_LvReportState = LvNoStart;
}

}  // namespace ZephSDK
