#include "framework/net/gamedata/LoginSyncReport.h"

#include "sdk/managers/ReportManager.h"

namespace GameFramework {

using namespace ZephSDK::NewReport::JsonProperties;
using Reports = ZephSDK::ReportManager;

namespace {

template <class Record>
void Send(void (Reports::*send)(ZephSDK::EventRef<Record>), const std::string& uid, const std::function<void(Record&)>& fill = {}) {
    Guarded("login report", [&] {
        const auto record = Reports::Instance().GetNewReportJsonData<Record>(true, false);
        record->login_uid = uid;
        if (fill) fill(*record);
        (Reports::Instance().*send)(record);
    });
}

std::string Listed(const std::vector<std::string>& keys) {
    std::string text;
    for (const std::string& key : keys) text += key + "*";
    return text;
}

}  // namespace

void LoginSyncReport::ReportLoginStartSynData(int64_t uid, bool forceDownload, bool newPlayer) {
    loginUid = ToText(uid);
    Send<login_startsyndata>(&Reports::NewReport_login_startsyndata, loginUid, [&](auto& record) {
        record.login_isfocusupdate = forceDownload ? 1 : 0;
        record.login_isnewplayer = newPlayer ? 1 : 0;
    });
}

void LoginSyncReport::ReportLoginSynDataChangeUser(const std::string& previousUserId) {
    Send<login_SynDatachangeuser>(&Reports::NewReport_login_SynDatachangeuser, loginUid, [&](auto& record) { record.login_lastuid = previousUserId; });
}

void LoginSyncReport::ReportLoginFocusUpdate() { Send<login_focusupdate>(&Reports::NewReport_login_focusupdate, loginUid); }
void LoginSyncReport::ReportLoginFocusUpload() { Send<login_focusupload>(&Reports::NewReport_login_focusupload, loginUid); }

void LoginSyncReport::ReportLoginSynDataNeedUpdateData(const std::vector<std::string>& keys) {
    Send<login_synData_needUpdateData>(&Reports::NewReport_login_synData_needUpdateData, loginUid, [&](auto& record) { record.login_keys = Listed(keys); });
}

void LoginSyncReport::ReportLoginSynDataNeedUploadData(const std::vector<std::string>& keys) {
    Send<login_syndata_needuploaddata>(&Reports::NewReport_login_syndata_needuploaddata, loginUid, [&](auto& record) { record.login_keys = Listed(keys); });
}

void LoginSyncReport::ReportLoginSynDataActionSucess() { Send<login_syndata_actionsuccess>(&Reports::NewReport_login_syndata_actionsuccess, loginUid); }

}  // namespace GameFramework
