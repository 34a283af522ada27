#pragma once
#include "framework/core/settings/Languages.h"

namespace GameFramework {

/// Texts that the framework shows before, or without, any game's language table. The numbers are fixed.
enum class GameFrameWorkLangKey : int {
    VideoNoReady = 0,
    AntiAddictionTips = 1,
    Tips = 2,
    Loading = 3,
    True = 4,
    Fasle = 5,
    NetError = 6,
    Retry = 7,
    Exit = 8,
    Evaluate_Title = 9,
    Evaluate_unLike = 10,
    Evaluate_wait = 11,
    Evaluate_GoEvaluate = 12,
    Login_Reconnect = 13,
    Login_LoginFail = 14,
    Login_GoLogin = 15,
    Login_LoginTimeOut = 16,
    UpdateTips = 17,
};

struct GFLangKey {
    static constexpr const char* Sdk_UserProtocol = "Sdk_UserProtocol";
    static constexpr const char* Sdk_Policy = "Sdk_Policy";
    static constexpr const char* Sdk_And = "Sdk_And";
};

/// The built-in texts, in the app's chosen language (`LangModule::LangTypeStatic`). They work from the first frame on.
class GameFrameWorkLang {
public:
    /// "" for a number that is no key.
    static std::string Get(GameFrameWorkLangKey key);
    /// From "Config/GFLanguageConfig"; the key itself where the table lacks it.
    static std::string Get(const std::string& key);
    /// As stored, without line breaks in place of "\n".
    static std::string Get(const std::string& key, ELangType language);

    /// Forgets the table. For tests.
    static void ResetStatics();
};

}  // namespace GameFramework
