#pragma once

namespace ZephSDK {

struct SdkDefine {
    static constexpr const char* AdsClassName = "com.kalvoro.ad.AdsManagerTemplate";
    static constexpr const char* ReportClassName = "com.kalvoro.common.BaseActivityHelper";
    /// The online parameter that says how a game gets its domains.
    static constexpr const char* DParam = "NetDType";

    /// Forms of the rating prompt, as the online parameter names them.
    struct EvaluateDefine {
        static constexpr const char* EvaluateType0 = "0";  // off
        static constexpr const char* EvaluateType1 = "1";
        static constexpr const char* EvaluateType2p1 = "2.1";
        static constexpr const char* EvaluateType2p4 = "2.4";
        static constexpr const char* EvaluateType2p5 = "2.5";
        static constexpr const char* EvaluateType2p51 = "2.51";
        static constexpr const char* EvaluateType3p4 = "3.4";  // with a reward
        static constexpr const char* EvaluateType3p5 = "3.5";  // with a reward
    };
};

}  // namespace ZephSDK
