#include "sdk/managers/Dispatch.h"

#include "framework/core/settings/AppSetting.h"
#include "sdk/bridge/AndroidWrappers.h"
#include "sdk/bridge/ISDK.h"
#include "sdk/bridge/Operation.h"
#include "sdk/managers/ZephSDKManager.h"

namespace ZephSDK {

namespace {

/// Takes the answer of the chosen road and, for the operations marked so, logs it with the arguments.
template <class R, class Ask>
struct Telling {
    Operation operation;
    const Ask& ask;

    template <class... A>
    R operator()(const A&... arguments) const {
        const bool told = operation.rules & Told && CLog::GetIsShowLog();
        if constexpr (std::is_void_v<R>) {
            ask();
            if (told) LogTold(operation, {Shown(arguments)...}, nullptr);
        } else {
            R result = ask();
            if (!told) return result;
            const Shown shown(result);
            LogTold(operation, {Shown(arguments)...}, &shown);
            return result;
        }
    }
};

bool IsOff() { return GameFramework::AppSetting::IsIgnoreSDK; }

}  // namespace

#define FORWARDER(Class, tag, java, result, name, parameters, arguments, ...)                                       \
    result Class::name parameters {                                                                                 \
        using enum JavaHelper; /* only here: some are named like managers */                                        \
        const auto ask = [&]() -> result {                                                                          \
            if (IsOff()) return result();                                                                           \
            if (ISDK* other = ZephSDKManager::OtherSdkInUse()) return other->name arguments;                        \
            return java arguments;                                                                                  \
        };                                                                                                          \
        return Telling<result, decltype(ask)>{Operation(LogTAG::tag, #name, #arguments __VA_OPT__(, ) __VA_ARGS__), \
                                              ask} arguments;                                                       \
    }
#define BOTH(Class, tag, Android, result, name, ...) FORWARDER(Class, tag, Android::name, result, name, __VA_ARGS__)
#define OTHER(Class, tag, result, ...) FORWARDER(Class, tag, detail::Nothing<result>(), result, __VA_ARGS__)

#define APP_INFO(...) BOTH(AppInfoOperations, SDK, AppInfoAndroid, __VA_ARGS__)
#define APP_INFO_ELSEWHERE(...) OTHER(AppInfoOperations, SDK, __VA_ARGS__)
#define ADS(...) BOTH(AdsOperations, Ads, AdsAndroid, __VA_ARGS__)
#define ADS_ELSEWHERE(...) OTHER(AdsOperations, Ads, __VA_ARGS__)
#define REPORT(...) BOTH(ReportOperations, Report, ReportAndroid, __VA_ARGS__)
#define APP_USER(...) BOTH(AppUserOperations, SDK, AppUserAndroid, __VA_ARGS__)
#define APP_USER_ELSEWHERE(...) OTHER(AppUserOperations, SDK, __VA_ARGS__)
#define TOOLS(...) BOTH(ToolOperations, SDK, SDKToolAndroid, __VA_ARGS__)
#define TOOLS_ELSEWHERE(...) OTHER(ToolOperations, SDK, __VA_ARGS__)
#include "sdk/bridge/Operations.def"

void AdsOperations::ShowVideoStatic(int flag, int tag) {
    if (IsOff()) return;
    if (ISDK* other = ZephSDKManager::OtherSdkInUse()) return other->ShowVideoStatic(flag, tag);
    AdsAndroid::ShowVideoStatic(flag);
}

}  // namespace ZephSDK
