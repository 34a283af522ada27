#pragma once
#include "engine/base/Base.h"

// For builds that run as a mini-game of the WeChat platform.

namespace ZephSDK {

enum class WXEnvVersion : int { develop, trial, release };
enum class WxReportType : int { Time, Count };

struct WXCreateBannerAdParam {
    struct Style {
        int left = 0, top = 0, width = 0, height = 0;
    };
    std::string adUnitId;
    int adIntervals = 0, FixedHeight = 0;
    Style style;
};
struct WXCreateInterstitialAdParam {
    std::string adUnitId;
};
struct WXCreateRewardedVideoAdParam {
    std::string adUnitId;
    bool multiton = false;
};
struct WXAccountInfo {
    struct MiniProgram {
        std::string appId;
        WXEnvVersion envVersion = WXEnvVersion::develop;
        std::string version;
    };
    struct Plugin {
        std::string appId, version;
    };
    MiniProgram miniProgram;
    Plugin plugin;
};

/// What such a build brings along to talk to the platform.
class WXSdkHandler {
public:
    virtual ~WXSdkHandler() = default;
    virtual void Update() = 0;
    virtual void CreateBanner(const std::vector<WXCreateBannerAdParam>& ads) = 0;
    virtual void CreateInterstitial(const std::vector<WXCreateInterstitialAdParam>& ads) = 0;
    virtual void CreateVideo(const std::vector<WXCreateRewardedVideoAdParam>& ads) = 0;
    virtual void ShowBanner() = 0;
    virtual void HideBanner() = 0;
    virtual void ShowInterstitial() = 0;
    virtual void ShowVideo(const Delegate<std::string, bool>& over) = 0;
    virtual bool AdsIsReady() = 0;
    virtual void ReportEventNow(const std::string& eventStr, const std::string& labelStr) = 0;
    virtual void ReportEventCount(const std::string& eventStr, const std::string& labelStr, WxReportType type) = 0;
    virtual void OnNewEvent(const std::string& eventId, const std::string& jsonProperties) = 0;
    virtual void ShareAppMessage(const std::string& title, const std::string& imgURL) = 0;
    virtual std::string GetOnlineConfigParams(const std::string& paramKey) = 0;
    virtual void ShowToast(const std::string& msg) = 0;
    virtual std::optional<WXAccountInfo> GetAccountInfoSync() = 0;
    virtual void Login(int /*inOrOut*/, const Delegate<int, std::string>& /*answer*/) {}
};

/// A thin front for the handler: without one it does nothing.
class WXSdkManager {
public:
    /// Not owned.
    void Init(WXSdkHandler* handler) { adsHandler = handler; }

    void Update() { Do(&WXSdkHandler::Update); }
    void CreateBanner(const std::vector<WXCreateBannerAdParam>& ads) { Do(&WXSdkHandler::CreateBanner, ads); }
    void CreateInterstitial(const std::vector<WXCreateInterstitialAdParam>& ads) {
        Do(&WXSdkHandler::CreateInterstitial, ads);
    }
    void CreateVideo(const std::vector<WXCreateRewardedVideoAdParam>& ads) { Do(&WXSdkHandler::CreateVideo, ads); }
    void ShowBanner() { Do(&WXSdkHandler::ShowBanner); }
    void HideBanner() { Do(&WXSdkHandler::HideBanner); }
    void ShowInterstitial() { Do(&WXSdkHandler::ShowInterstitial); }
    void ShowVideo(const Delegate<std::string, bool>& over) { Do(&WXSdkHandler::ShowVideo, over); }
    void ReportEventNow(const std::string& eventStr, const std::string& labelStr) {
        Do(&WXSdkHandler::ReportEventNow, eventStr, labelStr);
    }
    void ReportEventCount(const std::string& eventStr, const std::string& labelStr, WxReportType type) {
        Do(&WXSdkHandler::ReportEventCount, eventStr, labelStr, type);
    }
    void OnNewEvent(const std::string& eventId, const std::string& jsonProperties) {
        Do(&WXSdkHandler::OnNewEvent, eventId, jsonProperties);
    }
    void ShareAppMessage(const std::string& title, const std::string& imgURL) {
        Do(&WXSdkHandler::ShareAppMessage, title, imgURL);
    }
    void ShowToast(const std::string& msg) { Do(&WXSdkHandler::ShowToast, msg); }
    void Login(int inOrOut, const Delegate<int, std::string>& answer) { Do(&WXSdkHandler::Login, inOrOut, answer); }
    std::string GetOnlineConfigParams(const std::string& paramKey) {
        return Do(&WXSdkHandler::GetOnlineConfigParams, paramKey);
    }
    std::optional<WXAccountInfo> GetAccountInfoSync() { return Do(&WXSdkHandler::GetAccountInfoSync); }
    /// Warns without a handler.
    bool AdsIsReady();
    /// At most once for each game on this device.
    void OnNewEventOnlyOnce(const std::string& eventId, const std::string& jsonProperties);

private:
    template <class R, class... P, class... A>
    R Do(R (WXSdkHandler::*operation)(P...), const A&... arguments) {
        return adsHandler ? (adsHandler->*operation)(arguments...) : R();
    }
    WXSdkHandler* adsHandler = nullptr;
};

// The iOS side has no operations yet.
struct AdsIOS {};
struct AppInfoIOS {};
struct AppUserIOS {};
struct ReportIOS {};
struct SDKToolIOS {};

}  // namespace ZephSDK
