#pragma once
#include "engine/base/Base.h"
#include "framework/core/GameFrameworkLoad.h"
#include "framework/data/ILoginProcedure.h"

namespace ZephSDK {

/// The JSON object of an answer from the phone's side. A missing key reads as empty, a number that isn't one as 0.
class Payload {
public:
    std::string Text(std::string_view key) const;
    int Int(std::string_view key) const { return ParseInt(Text(key)).value_or(0); }
    bool Has(std::string_view key) const { return values.Has(key); }
    OrderedMap<std::string, std::string> values;  // as texts; null is left out
};

struct Util {
    static constexpr const char* SaveFileName = "LoginUserInfo.txt";

    /// None when the text is no JSON object. `quiet`: it may hold personal data, so that only its length is logged.
    static std::optional<Payload> DataParse(const std::string& data, bool quiet = false);
    /// An entry for each element, empty for one that is no object; none when the text is no JSON array.
    static std::optional<std::vector<Payload>> DataParses(const std::string& data);

    /// A user as the phone's side writes it: "{userId=42, userName=Ann}". The first pair of a key counts.
    static OrderedMap<std::string, std::string> DataParseUserInfo(std::string_view data);
    static std::optional<GameFramework::Login::LoginUserData> ResolveUserInfo(const std::string& userStr);

    // The login file, enciphered under the key "loginUserKey" of the app's settings.
    static std::optional<GameFramework::Login::LoginUserData> ReadLoginUserInfo();
    /// False when there is no key, or the file can't be written.
    static bool SaveLoginUserInfo(const GameFramework::Login::LoginUserData& user);
    static void DeleteLoginInfo();
    static void DeleteSDKCashInfo() { DeleteLoginInfo(); }

    /// The two parts of a team's folder on the download servers.
    static std::pair<std::string, std::string> GetCDNGroupURLByTeam(GameFramework::TeamType teamType, bool isRelease);
};

}  // namespace ZephSDK
