#pragma once
#include "sdk/bridge/SdkTypes.h"

namespace ZephSDK {

// The operations of each manager that reach the phone's side. Each call decides afresh who serves it:
//   1. the SDK is off (AppSetting::IsIgnoreSDK): nobody; the answer is false, 0 or no text;
//   2. a mini-game with another platform's SDK: that one;
//   3. else: the Java method, through the wrapper of the same name.

#define FORWARDER(result, name, parameters, ...) static result name parameters;

struct AppInfoOperations {
#define APP_INFO FORWARDER
#define APP_INFO_ELSEWHERE FORWARDER
#include "sdk/bridge/Operations.def"
};

struct AdsOperations {
#define ADS FORWARDER
#define ADS_ELSEWHERE FORWARDER
#include "sdk/bridge/Operations.def"
    static void ShowVideoStatic(int flag, int tag);  // Java gets the flag only
};

struct ReportOperations {
#define REPORT FORWARDER
#include "sdk/bridge/Operations.def"
};

struct AppUserOperations {
#define APP_USER FORWARDER
#define APP_USER_ELSEWHERE FORWARDER
#include "sdk/bridge/Operations.def"
};

struct ToolOperations {
#define TOOLS FORWARDER
#define TOOLS_ELSEWHERE FORWARDER
#include "sdk/bridge/Operations.def"
};

#undef FORWARDER

}  // namespace ZephSDK
