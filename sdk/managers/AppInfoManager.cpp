#include "sdk/managers/AppInfoManager.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/tools/CLog.h"
#include "sdk/bridge/AndroidWrappers.h"
#include "sdk/bridge/CacheDataUtility.h"
#include "sdk/bridge/ISDK.h"
#include "sdk/bridge/Util.h"
#include "sdk/managers/ReportManager.h"

namespace ZephSDK {

using namespace GameFramework;

void AppInfoManager::OnCreated() {
    RECEIVE_BY_NAME(OnlineIsoCountryCodeCallback);
    RECEIVE_BY_NAME(onlineParamLoadStateCallBack);
}

std::string AppInfoManager::GetOnlineConfigParams(const std::string& param) {
    std::string value = AppInfoOperations::GetOnlineConfigParams(param);
    try {
        ReportManager::Instance().ReportOnlineConfigParams(param, value.empty() ? "0" : "1", "");
    } catch (const std::exception&) {
        CLog::Error("上报在线参数异常[" + param + "]");
    }
    return value;
}

std::string AppInfoManager::GetZephId() {
    CLog::SDKLog("获取设备ID：");
    if (AppSetting::IsIgnoreSDK) return {};
    if (ISDK* other = ZephSDKManager::OtherSdkInUse()) return other->GetZephId();
    return AppInfoAndroid::GetUmengAppKey();
}

void AppInfoManager::GetOnlineOsCountryCode_Override(Delegate<std::string> callBack) {
    OsCountryCodeCallBack = std::move(callBack);
    GetOnlineOsCountryCode();
}

void AppInfoManager::OnlineIsoCountryCodeCallback(const std::string& data) {
    CLog::SDKLog("AppInfo:收到设备地区回调：" + data);
    std::string region = Util::DataParse(data).value_or(Payload()).Text("result");
    if (region.empty()) {
        CLog::SDKLog("AppInfo:通过在线参数获取的设备地区为null，调用本地的：");
        region = GetOsCountryCode();
    }
    OsCountryCodeCallBack(region);
}

void AppInfoManager::onlineParamLoadStateCallBack(const std::string& data) {
    CLog::SDKLog("onlineParamLoadStateCallBack：" + data);
    if (Util::DataParse(data).value_or(Payload()).Text("code") != "1") return;
    CLog::SDKLog("获取在线参数成功，发送消息给业务层");
    MsgDispatcher::SendMessage("OnOnlineParamBack");
}

std::pair<int, int> AppInfoManager::GetAppChannel_Override() {
    const std::string channel = GetAppChannel();
    if (channel.empty()) CLog::SDKLog("AppInfo:APPChannel为空");
    int family = 0;
    for (const char* store : {"oppo", "vivo", "xiaomi", "huawei", "google", "toutiao"}) {
        ++family;
        if (channel.find(store) != std::string::npos) return {family, GetAppChannelChild(channel, store)};
    }
    return {0, 0};
}

int AppInfoManager::GetAppChannelChild(const std::string& channel, const std::string& key) {
    return ParseInt(Replace(channel, key, "")).value_or(0);
}

const ChannelInfo& AppInfoManager::GetChannelInfoStatic_Override() {
    if (!channelInfo) {
        const Payload payload = Util::DataParse(GetChannelInfoStatic()).value_or(Payload());
        channelInfo = {payload.Text("chnlAzb"), payload.Text("chnlAb"), payload.Text("chnlFlag"),
                       payload.Text("chnlCountry")};
    }
    return *channelInfo;
}

const std::string& AppInfoManager::Dev_ID() {
    auto& id = CacheData::CacheDataUtility::SDKGlobalCacheData().dev_id;
    return id ? *id : id.emplace();
}

}  // namespace ZephSDK
