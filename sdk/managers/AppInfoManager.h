#pragma once
#include "sdk/managers/Dispatch.h"
#include "sdk/managers/ZephSDKManager.h"

namespace ZephSDK {

/// Where the app was got from.
struct ChannelInfo {
    std::string chnlAzb, chnlAb, chnlFlag, chnlCountry;
};

/// Facts about the app, the device and the store it came from, and the online parameters.
class AppInfoManager : public SdkManager<AppInfoManager>, public AppInfoOperations {
public:
    /// Reports each read as an event: never ask in every frame.
    static std::string GetOnlineConfigParams(const std::string& param);
    static std::string GetOnlineConfigParams_Override(const std::string& paramKey) {
        return GetOnlineConfigParams(paramKey);
    }
    static bool IsOnlineParamReady_Override() { return IsOnlineParamReady(); }
    static std::string GetZephId();

    /// Asks for the region that the network shows; the device's own region is given where there is no answer.
    void GetOnlineOsCountryCode_Override(Delegate<std::string> callBack);
    /// The store's family (1 oppo, 2 vivo, 3 xiaomi, 4 huawei, 5 google, 6 toutiao, 0 another) and its number.
    std::pair<int, int> GetAppChannel_Override();
    /// The number that is left of a channel's name without `key`; 0 when none is.
    static int GetAppChannelChild(const std::string& channel, const std::string& key);
    /// Asked once, then kept.
    const ChannelInfo& GetChannelInfoStatic_Override();
    /// The device id that the SDK layer made for itself.
    static const std::string& Dev_ID();

    void OnCreated() override;

private:
    void OnlineIsoCountryCodeCallback(const std::string& data);
    void onlineParamLoadStateCallBack(const std::string& data);

    Delegate<std::string> OsCountryCodeCallBack;
    std::optional<ChannelInfo> channelInfo;
};

}  // namespace ZephSDK
