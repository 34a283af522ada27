#pragma once
#include "engine/base/Base.h"

namespace GameFramework {

/// What the SDK can switch on or off; the numbers are its own.
enum class SDKOpenFunction : int {
    InstallVersion = 0,
    FirstStartVer = 1,
    IsWifi = 2,
    isRootSystem = 3,
    ShowMoreGameStatic = 4,
    AdsVideo = 5,
    DesignMode = 6,  // open while the app is not under review
    ShowShare = 7,
    ShowLogin = 8,
    ShowFeedback = 9,
    GDPRUser = 10,
    ShowPolicy = 11,
    ShowUserProtocol = 12,
    ShowRealName = 13,
    ShowContactInfo = 14,
    VideoIsReady = 15,
    ShowEvaluate = 16,
    ShowGameBanHao = 17,
    ShowOppoGameCenter = 20,
    DrawVideo = 21,
    PrivacyRecall = 22,
};

struct SDKExtension {
    /// `refresh` asks the SDK anew instead of taking the answer it gave before.
    static bool IsOpen(SDKOpenFunction function, bool refresh = false);
    /// The SDK layer wires the buttons to the function and shows them only while it is open.
    static void BindFunctionBtn(SDKOpenFunction function, const std::vector<Object*>& buttons, const Args& args = {});
};

}  // namespace GameFramework
