#pragma once
#include "framework/core/settings/SDKExtension.h"
#include "sdk/bridge/SdkTypes.h"

namespace ZephSDK {

namespace detail {
/// What an operation answers where nobody serves it: false, 0 or no text.
template <class R>
struct Nothing {
    template <class... A>
    R operator()(const A&...) const {
        return R();
    }
};
}  // namespace detail

/// The SDK of another platform that the app may run in as a mini-game. It overrides what its platform can do; the
/// managers then call it in place of the phone's side. Installed by `ZephSDKManager::SetOtherPlatformSdk`.
class ISDK {
public:
    virtual ~ISDK() = default;

#define OTHER_SDK(result, name, parameters, arguments, ...) \
    virtual result name parameters { return detail::Nothing<result>() arguments; }
#define APP_INFO OTHER_SDK
#define APP_INFO_ELSEWHERE OTHER_SDK
#define ADS OTHER_SDK
#define ADS_ELSEWHERE OTHER_SDK
#define REPORT OTHER_SDK
#define APP_USER OTHER_SDK
#define APP_USER_ELSEWHERE OTHER_SDK
#define TOOLS OTHER_SDK
#define TOOLS_ELSEWHERE OTHER_SDK
#include "sdk/bridge/Operations.def"
#undef OTHER_SDK

    virtual void ShowVideoStatic(int flag, int /*tag*/) { ShowVideoStatic(flag); }

    // Called without asking whether the SDK is on.
    virtual void WebGlSetStringSync(TextArg /*key*/, TextArg /*value*/) {}
    virtual std::string WebGlGetStringSync(TextArg /*key*/, TextArg defaultValue) { return defaultValue.Text(); }
    virtual void CleanAllFileCache() {}
    virtual void ReportGameInteractive(TextArg /*info*/) {}
    virtual void OnBindFunctionBtn(GameFramework::SDKOpenFunction /*function*/, Object* /*button*/,
                                   const Args& /*arguments*/) {}

    virtual void AppQuit() {}
    virtual std::string GetZephId() { return {}; }
    virtual std::string GetSensitiveConfig() { return {}; }
};

}  // namespace ZephSDK
