#include "framework/patches/PatchHelper.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/tools/CLog.h"
#include "sdk/bridge/SDKToolManager.h"
#include "sdk/managers/AppInfoManager.h"
#include "sdk/managers/SendReport.h"

namespace CommonGameModule::Patch {

using GameFramework::MsgDispatcher;
using Reports = ZephSDK::ReportManager;
using ZephSDK::AppInfoManager, ZephSDK::SDKToolManager, ZephSDK::SendReport;

namespace {

template <class Record>
void SendStep(void (Reports::*send)(ZephSDK::EventRef<Record>), const std::string& name, const std::string& step,
              const std::string& text) {
    SendReport(send, [&](Record& record) {
        record.activity_name = name;
        record.activity_mode1 = step;
        record.activity_param1 = text;
    });
}

}  // namespace

void PatchHelper::InitPatchHelper(const std::string& cdnRoot) {
    if (cdnRoot.empty()) return CLog::Error("补丁系统云存储资源CDN地址错误");
    WebServerBaseUrl = Join({cdnRoot, AppInfoManager::GetPackageName(), AppInfoManager::GetVersionName(), ""}, "/");
    OssBaseUrl = SDKToolManager::Instance().GetGameCDNDomainStatic_Override(ZephSDK::CdnType::New, true) + "/";
    CLog::Log(LogTAG::Patch, "WebServerBaseUrl=" + WebServerBaseUrl);
    CLog::Log(LogTAG::Patch, "OssBaseUrl=" + OssBaseUrl);
}

void PatchHelper::ReportCoverPatchSuccess(bool isCore) {
    SendStep(&Reports::NewReport_activity_success, "CoverPatch", isCore ? "CoreRes" : "CommonRes", "");
}
void PatchHelper::ReporDownPatchFsmSuccess(const std::string& step, const std::string& text) {
    SendStep(&Reports::NewReport_activity_success, "DownPatch", step, text);
}
void PatchHelper::ReportDownPatchFsmFail(const std::string& step, const std::string& text) {
    SendStep(&Reports::NewReport_activity_fail, "DownPatch", step, text);
}

void PatchHelper::ReportDownSumCount(const DownPatchInfo& info) {
    MsgDispatcher::SendMessage(DownSumCountEvent, {info});
    ReporDownPatchFsmSuccess("DownPatchRes", ToText(info.TotalCount));
}

void PatchHelper::ReportDownOver(const std::string& name, const DownPatchInfo& info) {
    MsgDispatcher::SendMessage(DownOverEvent, {info});
    SendReport(&Reports::NewReport_res_downloadover, [&](auto& record) { record.gameres_name = name; });
}
void PatchHelper::ReportDownStart(const std::string& name) {
    SendReport(&Reports::NewReport_res_downloadstart, [&](auto& record) { record.gameres_name = name; });
}
void PatchHelper::ReportDownFail(const std::string& name) {
    SendReport(&Reports::NewReport_res_downloadfail, [&](auto& record) { record.gameres_name = name; });
}

}  // namespace CommonGameModule::Patch
