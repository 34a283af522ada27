#include "framework/net/gamedata/LoginSyncReport.h"

#include "sdk/managers/SendReport.h"

namespace GameFramework {

using Reports = ZephSDK::ReportManager;

namespace {

constexpr auto nothingElse = [](auto&) {};

template <class Record, class Fill = decltype(nothingElse)>
void Send(void (Reports::*send)(ZephSDK::EventRef<Record>), const std::string& uid, const Fill& fill = nothingElse) {
    ZephSDK::SendReport(send, [&](Record& record) {
        record.login_uid = uid;
        fill(record);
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
    Send(&Reports::NewReport_login_startsyndata, loginUid, [&](auto& record) {
        record.login_isfocusupdate = forceDownload ? 1 : 0;
        record.login_isnewplayer = newPlayer ? 1 : 0;
    });
}

void LoginSyncReport::ReportLoginSynDataChangeUser(const std::string& previousUserId) {
    Send(&Reports::NewReport_login_SynDatachangeuser, loginUid,
         [&](auto& record) { record.login_lastuid = previousUserId; });
}

void LoginSyncReport::ReportLoginFocusUpdate() { Send(&Reports::NewReport_login_focusupdate, loginUid); }
void LoginSyncReport::ReportLoginFocusUpload() { Send(&Reports::NewReport_login_focusupload, loginUid); }

void LoginSyncReport::ReportLoginSynDataNeedUpdateData(const std::vector<std::string>& keys) {
    Send(&Reports::NewReport_login_synData_needUpdateData, loginUid,
         [&](auto& record) { record.login_keys = Listed(keys); });
}

void LoginSyncReport::ReportLoginSynDataNeedUploadData(const std::vector<std::string>& keys) {
    Send(&Reports::NewReport_login_syndata_needuploaddata, loginUid,
         [&](auto& record) { record.login_keys = Listed(keys); });
}

void LoginSyncReport::ReportLoginSynDataActionSucess() {
    Send(&Reports::NewReport_login_syndata_actionsuccess, loginUid);
}

}  // namespace GameFramework
