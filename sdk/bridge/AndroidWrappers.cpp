#include "sdk/bridge/AndroidWrappers.h"

#include "sdk/bridge/Operation.h"

namespace ZephSDK {

using enum JavaHelper;

#define WRAPPER(Class, tag, result, name, parameters, arguments, ...)                                            \
    result Class::name parameters {                                                                              \
        return JavaCall<result>{Operation(LogTAG::tag, #name, #arguments __VA_OPT__(, ) __VA_ARGS__)} arguments; \
    }
#define APP_INFO(...) WRAPPER(AppInfoAndroid, SDK, __VA_ARGS__)
#define ADS(...) WRAPPER(AdsAndroid, Ads, __VA_ARGS__)
#define REPORT(...) WRAPPER(ReportAndroid, Report, __VA_ARGS__)
#define APP_USER(...) WRAPPER(AppUserAndroid, SDK, __VA_ARGS__)
#define TOOLS(...) WRAPPER(SDKToolAndroid, SDK, __VA_ARGS__)
#include "sdk/bridge/Operations.def"

}  // namespace ZephSDK
