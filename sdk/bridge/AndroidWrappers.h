#pragma once
#include "sdk/bridge/SdkTypes.h"

namespace ZephSDK {

// One function for each static Java method. They add no default and no check; which of them is called when is the
// managers' business (see Dispatch.h).

#define WRAPPER(result, name, parameters, ...) static result name parameters;

struct AppInfoAndroid {
#define APP_INFO WRAPPER
#include "sdk/bridge/Operations.def"
};

struct AdsAndroid {
#define ADS WRAPPER
#include "sdk/bridge/Operations.def"
};

struct ReportAndroid {
#define REPORT WRAPPER
#include "sdk/bridge/Operations.def"
};

struct AppUserAndroid {
#define APP_USER WRAPPER
#include "sdk/bridge/Operations.def"
};

struct SDKToolAndroid {
#define TOOLS WRAPPER
#include "sdk/bridge/Operations.def"
};

#undef WRAPPER

}  // namespace ZephSDK
