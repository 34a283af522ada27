#include "sdk/bridge/PermissionMgr.h"

#include "framework/core/settings/GlobalData.h"
#include "framework/tools/CLog.h"
#include "sdk/bridge/SDKToolManager.h"
#include "sdk/managers/AppInfoManager.h"

namespace ZephSDK::Permission {

using GameFramework::GlobalData;

bool PermissionRequest::ParsingParams(const std::string& text) {
    const auto parts = Split(text, '_');
    if (parts.size() != 2) {
        CLog::SDKLog("解析[" + text + "]参数失败，参数格式错误=");
        return false;
    }
    const auto count = ParseInt(parts[0]);
    const auto seconds = ParseDouble(parts[1]);
    if (count) needOpenUICount = *count;
    if (count && seconds) needGameTimes = static_cast<float>(*seconds);
    if (!count || !seconds) CLog::SDKLog("解析参数失败，解析[" + text + "]时发生了异常no number");
    return count && seconds;
}

// --- ad tracking ---

IDFAPermissionRequest::IDFAPermissionRequest() {
    if (ZephSDKManager::InReview()) {
        isNeedRequestPermission = true;
        return;
    }
    const std::string online = AppInfoManager::GetOnlineConfigParams("IDFA_touchtime");
    if (online.empty() || !ParsingParams(online)) return;
    isNeedRequestPermission = true;
    GlobalData::IDFATouchtime = Thresholds();
}

bool IDFAPermissionRequest::CanRequest(int openCount, float gameTime) {
    CLog::SDKLog(Format("IDFA:触发检查权限OpenHomeUITimes=[{0}] GameTimes=[{1}] isNeedRequestPermission=[{2}]",
                        openCount, gameTime, isNeedRequestPermission));
    if (!isNeedRequestPermission) return false;
    constexpr int neverAsked = -1;
    const int state = ZephSDKManager::InReview() ? neverAsked : AppInfoManager::GetATTrackStateStatic();
    CLog::SDKLog(Format("IDFA:当前IDFA的状态{0}", state));
    CLog::SDKLog(Format("IDFA:needOpenUICount={0} OpenUICount={1} needGameTimes={2} GameTimes={3} ", needOpenUICount,
                        openCount, needGameTimes, gameTime));
    return state == neverAsked && Reached(openCount, gameTime);
}

void IDFAPermissionRequest::RequestPermission() {
    CLog::SDKLog("IDFA:申请IDFA权限");
    AppInfoManager::ShowAllowedUserATTrackStatic();
}

// --- push notifications ---

PushPermissionRequest::PushPermissionRequest() {
    if (ZephSDKManager::InReview() || SDKToolManager::IsAllowedUserNotificationStatic() != 0 ||
        GlobalData::NoticeCount != 0)
        return;
    isNeedRequestPermission = true;
    const std::string online = AppInfoManager::GetOnlineConfigParams("Notice_touchtime");
    if (!online.empty()) {
        if (ParsingParams(online)) {
            GlobalData::NoticeTouchtime = Thresholds();
            return;
        }
        const std::string stored = GlobalData::NoticeTouchtime;
        if (!stored.empty()) {
            if (ParsingParams(stored)) return;
            GlobalData::NoticeTouchtime = std::string();
        }
    }
    needOpenUICount = 1;
    needGameTimes = 0;
}

bool PushPermissionRequest::CanRequest(int openCount, float gameTime) {
    return isNeedRequestPermission && Reached(openCount, gameTime);
}

void PushPermissionRequest::RequestPermission() {
    GlobalData::NoticeCount = 1;
    SDKToolManager::ShowAllowedUserNotificationStatic();
}

void PushPermissionRequest::ActivelyRequestPermission() {
    if (ZephSDKManager::InReview()) return CLog::SDKLog("审核开，不进行推送权限申请！！！！");
    if (GlobalData::NoticeCount != 0) return AppInfoManager::JumpToAppSetting();
    CLog::SDKLog("系统申请还没有弹出，调用系统申请");
    RequestPermission();
}

// --- registry ---

void PermissionMgr::DefineRequestPermission(PermissionType type) {
    if (requests.Has(type)) return CLog::SDKLog(Format("权限申请错误---重复的权限申请=[{0}]", type));
    std::unique_ptr<PermissionRequest> request;
    switch (type) {
        case PermissionType::IDFA: request = std::make_unique<IDFAPermissionRequest>(); break;
        case PermissionType::Push: request = std::make_unique<PushPermissionRequest>(); break;
    }
    if (!request) return;
    isRequestOpen = true;
    requests.Put(type, std::move(request));
}

void PermissionMgr::TriggerPermissionRequest(int openCount, float gameTime) {
    CLog::SDKLog(Format("IDFA:触发申请权限OpenHomeUITimes=[{0}] GameTimes=[{1}]", openCount, gameTime));
    if (!isRequestOpen) return;
    CLog::SDKLog("IDFA:寻找定义的权限");
    PermissionRequest* choice = nullptr;
    for (const auto& [type, request] : requests)
        if (request->CanRequest(openCount, gameTime) && (!choice || request->GetPriority() > choice->GetPriority()))
            choice = request.get();
    if (choice) choice->RequestPermission();
}

void PermissionMgr::ActivelyRequestPermission(PermissionType type) {
    if (const auto* request = requests.Find(type))
        (*request)->ActivelyRequestPermission();
    else
        CLog::SDKLog(Format("没有定义[{0}]权限", type));
}

void PermissionMgr::Clear() {
    isRequestOpen = false;
    requests.Clear();
}

bool PermissionMgr::IDFAPermission() { return AppInfoManager::GetATTrackStateStatic() == 1; }
bool PermissionMgr::UserNotificationPermission() { return SDKToolManager::IsAllowedUserNotificationStatic() == 1; }

}  // namespace ZephSDK::Permission
