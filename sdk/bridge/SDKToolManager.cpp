#include "sdk/bridge/SDKToolManager.h"

#include <fstream>

#include "engine/assets/AppKeys.h"
#include "engine/base/Json.h"
#include "engine/device/Device.h"
#include "engine/device/Web.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/core/time/TimeHelper.h"
#include "framework/tools/AppHooks.h"
#include "framework/tools/CLog.h"
#include "sdk/bridge/ISDK.h"
#include "sdk/bridge/SdkDefine.h"
#include "sdk/bridge/Util.h"
#include "sdk/managers/AppInfoManager.h"
#include "sdk/managers/DomainIsolationMgr.h"
#include "sdk/managers/ReportManager.h"

namespace ZephSDK {

using namespace GameFramework;

// --- life ---

void SDKToolManager::OnCreated() {
    RECEIVE_BY_NAME(createQRcodeCallback);
    RECEIVE_BY_NAME(checkThirdSensitiveInfoCallback);
    RECEIVE_BY_NAME(showPhotoCameraAuthorizationCallback);
    RECEIVE_BY_NAME(redeemGetAllInfoCallback);
    RECEIVE_BY_NAME(redeemGetCodeCallback);
    RECEIVE_BY_NAME(redeemVerifyCodeCallback);
    RECEIVE_BY_NAME(redeemOffCodeCallback);
    RECEIVE_BY_NAME(uploadCloudArchiveCallback);
    RECEIVE_BY_NAME(pullCloudArchiveCallback);
    RECEIVE_BY_NAME(serverFileSelectorCallBack);
    RECEIVE_BY_NAME(certificationCallback);
    RECEIVE_BY_NAME(downloadGoogleAssetSuccessCallBack);
    RECEIVE_BY_NAME(downloadGoogleAssetFailCallBack);
    RECEIVE_BY_NAME(downloadGoogleAssetScheduleCallBack);
    RECEIVE_BY_NAME(checkTestModeCallback);
    ZephSDKManager::Instance().Receive("checkThirdSensitiveInfoCallback_XYX",
                                       Bind<&SDKToolManager::MiniGameSensitiveInfoCallback>(this));
    IsDebugVer = IsDebugVersion();
}

void SDKToolManager::OnFirstFrame() {
    if (!AppSetting::IsVersionPackage && IsDebugVer) ShowToast("请注意，这个包是测试包！！！！");
    InitConfig();
    scope.Start(LoadGameInfo());
    m_fpsCounter = FpsCounter(1);
}

void SDKToolManager::OnUpdate() {
    m_fpsCounter.Update(Clock::I().unscaledDelta, Clock::I().unscaledDelta);
    DebugGameProInfo();
}

void SDKToolManager::InitConfig() {
    const std::string type = AppInfoManager::GetOnlineConfigParams(SdkDefine::DParam);
    if (type.empty() || type == "1") return;
    if (!IsDebugVer) {  // players must never end up on a test server
        ShowToast("错误!，非法的域名获取模式");
        ReportManager::Instance().ReportGetDType();
        return;
    }
    IsActiveD = true;
    CLog::SDKLog("准备加载域名配置");
    GameFrameWorkMono::Instance().LoadDomainConfig();
}

// --- the app ---

void SDKToolManager::AppQuit() { Device::Quit(); }

void SDKToolManager::VibrateStatic_Override(int64_t milliseconds, int shakeLevel) {
    if (GlobalData::Vibration != 0) VibrateStatic(milliseconds, shakeLevel);
}

void SDKToolManager::StartSettingStatic_M(const std::string& pageTitle) {
    StartSettingStatic(pageTitle.empty() && appHooks.isChinaPhone() ? "更多设置" : pageTitle);
}

std::string SDKToolManager::GetSensitiveConfig() {
    std::string config;
    if (AppSetting::IsIgnoreSDK) {
        // none
    } else if (ISDK* other = ZephSDKManager::OtherSdkInUse()) {
        config = other->GetSensitiveConfig();
    } else {
        config = "{ \"zephId\": ";
        AppendJsonText(config, AppInfoManager::GetUmengAppKey());
        config += " }";
    }
    CLog::FrameworkLog("获取实名认证配置：" + config);
    return config;
}

void SDKToolManager::ReportGameInteractive(const std::string& info) {
    if (ISDK* other = ZephSDKManager::Instance().OtherPlatformSdk()) other->ReportGameInteractive(info);
    CLog::SDKLog("框架打印-游戏可交互");
}

void SDKToolManager::CleanAllFileCache() {
    CLog::FrameworkLog("CleanAllFileCache清除缓存");
    if (ISDK* other = ZephSDKManager::Instance().OtherPlatformSdk()) other->CleanAllFileCache();
}

// --- notifications ---

void SDKToolManager::CheckAllowedUserNotification() {
    const int allowed = IsAllowedUserNotificationStatic();
    CLog::SDKLog("检查APP是否拥有消息权限结果=" + ToText(allowed));
    if (allowed != 0) return;
    CLog::SDKLog("请求开启通知权限");
    ShowAllowedUserNotificationStatic();
}

void SDKToolManager::CreateUserNotificationInfoStatic_Override(const std::string& title, const std::string& content,
                                                               const std::string& dateStr, int type) {
    if (IsAllowedUserNotificationStatic() != 0) CreateUserNotificationInfoStatic(title, content, dateStr, type);
}

void SDKToolManager::CreateBadgeNumberNotificationInfoStatic_Override(const std::string& dateStr) {
    if (IsAllowedUserNotificationStatic() != 0) CreateBadgeNumberNotificationInfoStatic(dateStr);
}

void SDKToolManager::CreateNotify(const NotifyData& notifyData) { GameShowDelayNotify(ToJson(notifyData)); }

NotifyParams SDKToolManager::GetNotifyParams() {
    const Payload intent = Util::DataParse(GetGlobeIntent()).value_or(Payload());
    return {intent.Text("CM_TYPE"), intent.Text("CM_ACTION"), intent.Text("CM_DATAFIELD")};
}

// --- server time ---

int64_t SDKToolManager::GetServerTimeByServerTimeZone() {
    if (AppSetting::UNT) return TimeHelper::ToTimestampLong(DateTime::Now());
    const int64_t time = GetServerTimeByServerTimeZoneStatic();
    return time == 0 ? 0 : time - ServerTimeDifference;
}

int64_t SDKToolManager::GetServerTimeStaticZeroZone() {
    return AppSetting::UNT ? TimeHelper::ToTimestampLong(DateTime::Now()) : GetServerTimeStatic();
}

// --- addresses ---

std::string SDKToolManager::GetGameBizDomainStatic_Override(const std::string& gamename, DType dType,
                                                            const std::string& businessName) {
    if (dType == DType::RD) {
        if (AppSetting::IsXYXNativeMode()) {
            CLog::FrameworkLog("使用框架接口获取域名");
            return DomainIsolationMgr::GetGameDonmain(gamename, businessName);
        }
        CLog::FrameworkLog("使用平台接口获取域名");
        return GetGameBizDomainStatic(gamename, businessName);
    }
    if (IsActiveD) return GameFrameWorkMono::Instance().GetDomainValue(gamename, dType, businessName);
    CLog::SDKLog("要获取测试域名，请打开[NetDType]在线参数");
    return {};
}

std::string SDKToolManager::GetGameCDNDomainStatic_Override(CdnType cdnType, bool useCdnCache) {
    constexpr int home = 100;
    if (AppInfoManager::GetLocaleCountryCode() != home)
        return GetGameCDNDomainStatic(useCdnCache ? "cdn-xjp" : "cdn-xjp-whc");
    switch (cdnType) {
        case CdnType::New: return GetGameCDNDomainStatic(useCdnCache ? "cdn-hz" : "cdn-hz-whc");
        case CdnType::Old: return GetGameCDNDomainStatic("quenvarapposs");
    }
    return {};
}

std::string SDKToolManager::GetGameNewCDNDomainByTeam(TeamType teamType, bool useCdnCache) {
    const std::string base = GetGameCDNDomainStatic_Override(CdnType::New, useCdnCache);
    const auto [folder, branch] = GetCDNGroupURLByTeam(teamType, GlobalData::IsReleaseVersion());
    std::string url = Join({base, folder, branch, AppSetting::MineGameName(), AppSetting::PlatformName()}, "/");
    CLog::SDKLog("获取的CDN地址：" + url);
    return url;
}

std::pair<std::string, std::string> SDKToolManager::GetCDNGroupURLByTeam(TeamType teamType, bool isRelease) {
    return Util::GetCDNGroupURLByTeam(teamType, isRelease);
}

// --- debug tools ---

void SDKToolManager::DebugGameProInfo() {
    const double now = Clock::I().unscaledTime;
    if (now <= debugWeekTime) return;
    debugWeekTime = now + debugInterval;
    int64_t reserved = 0, used = 0;
    std::ifstream("/proc/self/statm") >> reserved >> used;
    constexpr int64_t page = 4096;
    Log::Info(
        Format("gameInfo: FPS:{0:F2} 游戏内存:{1} /{2}", m_fpsCounter.CurrentFps(), used * page, reserved * page));
}

Task<bool> SDKToolManager::IsCanShowGM() {
    if (IsDebugVer) co_return true;
    IntranetResult = IsIntranetCheckOver = false;
    if (AppSetting::IsXYXNativeMode())
        scope.Start(WebGLIsIntranet());
    else
        checkTestModeCallback(R"({"code":1})");
    co_await Until([self = Ref(this)] { return self->IsIntranetCheckOver; });
    const std::string parameter = AppInfoManager::GetOnlineConfigParams_Override("gm_tool_param");
    bool canShow = IntranetResult;
    if (!parameter.empty()) {
        const int value = ParseInt(parameter).value_or(0);
        CLog::ReleaseLog("GM在线参数值为" + ToText(value));
        canShow = value == 1;
        if (canShow) ShowToast("警告！，GM在线参数为1");
    }
    if (canShow) OpenGMModules();
    co_return canShow;
}

void SDKToolManager::OpenGMModules() {
    CLog::SetIsShowLog(true);
    if (!GlobalData::IsReleaseVersion()) return;
    ShowToast("警告：正式包开启GM模块");
    ReportManager::Instance().ReportGMLogOpen();
}

Routine SDKToolManager::WebGLIsIntranet() {
    CLog::FrameworkLog("发送网络请求");
    const std::string host = AppKeys::Has("intranetTestHost") ? AppKeys::Get("intranetTestHost") : "";
    const WebAnswer answer = co_await WebRequest::Send({.address = "https://" + host + ":9001/devTest.txt"}).Answer();
    if (answer.Ok()) CLog::FrameworkLog("connet:" + answer.body);
    checkTestModeCallback(answer.Ok() && Trim(answer.body) == "1" ? R"({"code":1})" : R"({"code":0})");
}

void SDKToolManager::checkTestModeCallback(const std::string& data) {
    if (AppSetting::IsXYXEnvironment()) {
        CLog::Log("获取内网情况：" + data);
        if (Util::DataParse(data).value_or(Payload()).Int("code") == 1) IntranetResult = true;
    } else if (IsSupportLogStatic()) {
        IntranetResult = true;
    }
    IsIntranetCheckOver = true;
}

}  // namespace ZephSDK
