#include "sdk/bridge/SDKToolManager.h"

#include <fstream>

#include "engine/assets/AppKeys.h"
#include "engine/base/Json.h"
#include "engine/device/Device.h"
#include "engine/device/Web.h"
#include "framework/core/GameConst.h"
#include "framework/core/GlobalData.h"
#include "framework/core/MsgDispatcher.h"
#include "framework/core/TimeHelper.h"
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
    IsDebugVer = AppSetting::IsIgnoreSDK || IsDebugVersion();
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

// --- asset packs of the store ---

Routine SDKToolManager::LoadGameInfo() {
    const WebAnswer answer =
        co_await WebRequest::Send({.address = Device::ContentFolder() + GameConst::GameInfoFileName}).Answer();
    if (answer.Ok()) Guarded(GameConst::GameInfoFileName, [&] { ReadGameInfo(answer.body); });
    m_gameInfoReadOver = true;  // whatever came of it: the version module waits for this
    CLog::FrameworkLog("加载玩法信息文件完成");
}

void SDKToolManager::ReadGameInfo(const std::string& json) {
    std::vector<GameInfo> rows;
    if (!FromJson(json, rows)) return CLog::Warning("多玩法信息表无法解析");
    dicGameInfo.emplace();
    for (GameInfo& row : rows) {
        if (dicGameInfo->Has(row.GameName))
            CLog::Warning("多玩法信息表中有重复的GameName=[" + row.GameName + "]");
        else
            dicGameInfo->Put(row.GameName, row);
    }
    if (!GlobalData::IsReleaseVersion()) ShowToast("警告：，请确认是否开启谷歌资源分包");
    CLog::FrameworkLog("加载多玩法信息配置表成功" + json);
}

Routine SDKToolManager::AwaitLoadGameInfo() { co_await Until([] { return m_gameInfoReadOver; }); }

GPAssetPackType SDKToolManager::GetGameAssetType(const std::string& gameName) {
    const GameInfo* info = dicGameInfo ? dicGameInfo->Find(gameName) : nullptr;
    return info ? info->GPAssetPackType : GPAssetPackType::Disable;
}

int SDKToolManager::GetGameAssetState(const std::string& gameName) {
    if (!dicGameInfo) {
        CLog::Warning("GameInfo集合未null");
        return 0;
    }
    if (GetGameAssetType(gameName) == GPAssetPackType::Disable) {
        CLog::FrameworkLog("[" + gameName + "]不进行资源分包");
        return 1;
    }
    if (GetGoogleAssetPath(gameName).empty()) return downingGameAssets.contains(gameName) ? 2 : 0;
    downingGameAssets.erase(gameName);
    return 1;
}

void SDKToolManager::DownGameAsset(const std::string& gameName) {
    if (GetGameAssetType(gameName) == GPAssetPackType::Disable)
        return CLog::FrameworkLog("[" + gameName + "]不进行资源分包,不触发下载");
    if (!GetGoogleAssetPath(gameName).empty()) return CLog::FrameworkLog("本地拥有[" + gameName + "]资源包,不进行重复下载");
    CLog::FrameworkLog("本地未拥有[" + gameName + "]资源包");
    if (downingGameAssets.insert(gameName).second)
        CLog::FrameworkLog("开始下载[" + gameName + "]资源");
    else
        CLog::FrameworkLog("[" + gameName + "] 重新下载");
    DownloadGoogleAsset(gameName);
}

void SDKToolManager::downloadGoogleAssetSuccessCallBack(const std::string& data) {
    CLog::SDKLog("downloadGoogleAssetSuccessCallBack回调" + data);
    DownloadGoogleAssetResultCallBack(Util::Expect(data).Text("moduleName"), 0);
}

void SDKToolManager::downloadGoogleAssetFailCallBack(const std::string& data) {
    CLog::SDKLog("downloadGoogleAssetFailCallBack回调" + data);
    const Payload payload = Util::Expect(data);
    DownloadGoogleAssetResultCallBack(payload.Text("moduleName"), ParseInt(payload.Text("errorCode")).value_or(2));
}

void SDKToolManager::downloadGoogleAssetScheduleCallBack(const std::string& data) {
    CLog::SDKLog("downloadGoogleAssetScheduleCallBack回调" + data);
    const Payload payload = Util::Expect(data);
    const auto size = [&](const char* key) { return ParseInt64(payload.Text(key)).value_or(0); };
    DownloadGoogleAssetProgressEvent(payload.Text("moduleName"), size("downloadSize"), size("totalSize"));
}

// --- services that answer later ---

void SDKToolManager::createQRcodeAsyncStatic_Override(const std::string& content, int widthPix, int heightPix,
                                                      int padding, Delegate<std::string> callback) {
    QRcodeCallback = std::move(callback);
    CreateQRcodeAsyncStatic(content, widthPix, heightPix, padding);
}

void SDKToolManager::createQRcodeCallback(const std::string& path) { QRcodeCallback(path); }

void SDKToolManager::CheckThirdSensitiveInfo_M(const std::string& checkInfo, Delegate<CheckSensitiveReult> callBack,
                                               int etype, const std::string& scenestr) {
    // An answer says nothing of its question. One that never came must not give each later verdict to the wrong text.
    constexpr double patience = 10;
    const double now = Clock::I().unscaledTime;
    while (!sensitiveChecks.empty() && now - sensitiveChecks.front().askedAt > patience) sensitiveChecks.pop_front();
    sensitiveChecks.push_back({now, std::move(callBack)});
    CheckThirdSensitiveInfoStatic(etype, checkInfo, scenestr);
}

void SDKToolManager::AnswerSensitiveCheck(const CheckSensitiveReult& result) {
    if (sensitiveChecks.empty()) return;
    const auto callBack = std::move(sensitiveChecks.front().callBack);
    sensitiveChecks.pop_front();
    callBack(result);
}

namespace {

/// None, with a warning, when the text is no verdict.
std::optional<SensitiveInfo> ReadVerdict(const std::string& json) {
    std::string error;
    auto verdict = Util::ReadRecord<SensitiveInfo>(json, &error);
    if (!verdict) CLog::Warning("解析checkThirdSensitiveInfoCallback回调数据异常：" + error);
    return verdict;
}

}  // namespace

void SDKToolManager::checkThirdSensitiveInfoCallback(const std::string& data) {
    CLog::SDKLog("checkThirdSensitiveInfoCallback回调：" + Length(data));
    const auto verdict = ReadVerdict(Util::DataParse(data, true).value_or(Payload()).Text("result"));
    AnswerSensitiveCheck({.IsOk = verdict && verdict->code == "200" && verdict->data.levelFlag});
}

void SDKToolManager::MiniGameSensitiveInfoCallback(const std::string& data) {
    CLog::SDKLog("checkThirdSensitiveInfoCallback_XYX回调：" + Length(data));
    const auto verdict = ReadVerdict(data);
    if (!verdict) return AnswerSensitiveCheck({});
    AnswerSensitiveCheck(
        {verdict->code == "200" && verdict->data.levelFlag, verdict->data.riskDescription, verdict->data.riskresult});
}

void SDKToolManager::checkThirdSensitiveInfoCallback_XYX(const std::string& code, const std::string&, bool levelFlag) {
    CLog::SDKLog(Format("checkThirdSensitiveInfoCallback_XYX：code[{0}] levelFlag[{1}]", code, levelFlag));
    AnswerSensitiveCheck({.IsOk = levelFlag && code == "200"});
}

void SDKToolManager::ShowPhotoCameraAuthorizationStatic_Override(int type, Delegate<int, int> result) {
    ShowPhotoCameraAuthorizationCallback = std::move(result);
    ShowPhotoCameraAuthorizationStatic(type);
}

void SDKToolManager::showPhotoCameraAuthorizationCallback(const std::string& data) {
    const Payload payload = Util::Expect(data);
    ShowPhotoCameraAuthorizationCallback(payload.Int("type"), payload.Int("result"));
}

void SDKToolManager::FileSelector(const std::string& fileFormat, Delegate<std::string> callBack) {
    fileSelectorCallBack = std::move(callBack);
    FileSelectorStatic(fileFormat);
}

void SDKToolManager::serverFileSelectorCallBack(const std::string& data) {
    CLog::SDKLog("serverFileSelectorCallBack：" + Length(data));
    fileSelectorCallBack(Util::Expect(data, true).Text("path"));
}

void SDKToolManager::redeemGetAllInfoCallback(const std::string& data) {
    CLog::SDKLog("CDK活动相关信息回调：" + data);
    const Payload payload = Util::Expect(data);
    const int code = payload.Int("code");
    if (code != 1) return CDKActivityInfo(code, {});
    const auto entries = Util::DataParses(payload.Text("msg"));
    if (!entries) return CLog::ReleaseLog("解析CDK活动信息错误=====" + Length(data));
    std::vector<CDKActivity> activities;
    for (const Payload& entry : *entries) activities.push_back({entry.Int("id"), entry.Text("name")});
    CDKActivityInfo(code, activities);
}

void SDKToolManager::redeemGetCodeCallback(const std::string& data) {
    CLog::SDKLog("生成CDK回调：" + Length(data));
    const Payload payload = Util::Expect(data, true);
    GenerateCdk(payload.Int("code"), payload.Text("msg"));
}

void SDKToolManager::redeemVerifyCodeCallback(const std::string& data) {
    CLog::SDKLog("校验CDK回调：" + Length(data));
    const Payload payload = Util::Expect(data, true);
    const int code = payload.Int("code");
    if (code != 1) return VerifyCdk(code, {});
    const Payload details = Util::Expect(payload.Text("msg"), true);
    CDKInfo info;
    VisitFields(info, [&](std::string_view name, auto& field) {
        if constexpr (std::is_same_v<decltype(field), int&>)
            field = details.Int(name);
        else
            field = details.Text(name);
    });
    VerifyCdk(code, info);
}

void SDKToolManager::redeemOffCodeCallback(const std::string& data) {
    CLog::SDKLog("核销CDK回调：" + Length(data));
    const Payload payload = Util::Expect(data, true);
    OffCodeCdk(payload.Int("code"), payload.Text("msg"));
}

namespace {

/// Throws for anything else: the answer then ends without effect, and the engine logs it.
template <class Record>
Record ExpectRecord(const std::string& json) {
    if (auto record = Util::ReadRecord<Record>(json)) return std::move(*record);
    throw std::runtime_error("an answer of " + ToText(json.size()) + " bytes that is no " + ClassName<Record>());
}

}  // namespace

void SDKToolManager::uploadCloudArchiveCallback(const std::string& data) {
    Log::Info("上传游戏数据uploadCloudArchiveCallback回调：" + Length(data));
    UploadCloudArchiveCallBack(ExpectRecord<UpLoadCloudArchiveResult>(data));
}

void SDKToolManager::pullCloudArchiveCallback(const std::string& data) {
    Log::Info("下载游戏数据pullCloudArchiveCallback回调：" + Length(data));
    PullCloudArchiveCallBack(ExpectRecord<PullCloudArchiveResult>(data));
}

void SDKToolManager::certificationCallback(const std::string& data) {
    CLog::SDKLog("certificationCallback：" + Length(data));
    const auto payload = Util::DataParse(data, true);
    if (!payload) return CLog::Error("实名认证发生异常:no JSON object");
    const std::string& result = payload->Text("result");
    if (const auto number = ParseInt(result))
        MsgDispatcher::SendMessage(GlobalEventType::GF_CertificationCallback, {*number});
    else
        CLog::Error("实名认证结果解析失败，原始值：" + result);
}

// --- debug tools ---

void SDKToolManager::DebugGameProInfo() {
    const double now = Clock::I().unscaledTime;
    if (now <= debugWeekTime) return;
    debugWeekTime = now + debugInterval;
    int64_t reserved = 0, used = 0;
    std::ifstream("/proc/self/statm") >> reserved >> used;
    constexpr int64_t page = 4096;
    Log::Info(Format("gameInfo: FPS:{0:F2} 游戏内存:{1} /{2}", m_fpsCounter.CurrentFps(), used * page, reserved * page));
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
