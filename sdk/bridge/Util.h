#pragma once
#include "engine/base/Base.h"
#include "engine/base/Json.h"
#include "framework/core/games/GameFrameworkLoad.h"
#include "framework/data/ILoginProcedure.h"
#include "sdk/bridge/SdkTypes.h"

namespace ZephSDK {

/// The JSON object of an answer from the phone's side, its values as texts. A missing key reads as empty, a number
/// that isn't one as 0.
class Payload {
public:
    const std::string& Text(std::string_view key) const;
    int Int(std::string_view key) const { return ParseInt(Text(key)).value_or(0); }
    bool Has(std::string_view key) const { return values.Has(key); }  // null doesn't count
    void Put(std::string_view key, std::string value) { values.Put(std::string(key), std::move(value)); }

private:
    OrderedMap<std::string, std::string> values;
};

/// "(123)": what the log says of a text that it mustn't show.
inline std::string Length(const std::string& text) { return "(" + ToText(text.size()) + ")"; }

struct Util {
    static constexpr const char* SaveFileName = "LoginUserInfo.txt";

    /// None when the text is no JSON object. `quiet`: it may hold personal data, so that only its length is logged.
    static std::optional<Payload> DataParse(const std::string& data, bool quiet = false);
    /// The same, but throws: the answer then ends without effect, and the engine logs it.
    static Payload Expect(const std::string& data, bool quiet = false);
    /// An entry for each element, empty for one that is no object. None when the text is no JSON array.
    static std::optional<std::vector<Payload>> DataParses(const std::string& data);

    /// The record that a JSON object holds. None, and what is wrong, for any other text: "null", for one, is no record
    /// whose fields are all empty.
    template <class Record>
    static std::optional<Record> ReadRecord(const std::string& json, std::string* error = nullptr) {
        Record record;
        if (!FromJson(json, record, error)) return {};
        if (Trim(json).starts_with('{')) return record;
        if (error) *error = "no JSON object";
        return {};
    }

    /// A user as the phone's side writes it: "{userId=42, userName=Ann}". The first pair of a key counts.
    static std::optional<Payload> DataParseUserInfo(TextArg data);
    static std::optional<GameFramework::Login::LoginUserData> ResolveUserInfo(TextArg userStr);

    // The login file, enciphered under the app's key "loginUserKey".
    static std::optional<GameFramework::Login::LoginUserData> ReadLoginUserInfo();
    /// False when there is no such key, or the file can't be written.
    static bool SaveLoginUserInfo(const GameFramework::Login::LoginUserData& user);
    static void DeleteLoginInfo();
    static void DeleteSDKCashInfo() { DeleteLoginInfo(); }

    /// A team's folder on the download servers, in two parts: the group and the stage.
    static std::pair<std::string, std::string> GetCDNGroupURLByTeam(GameFramework::TeamType teamType, bool isRelease);
};

}  // namespace ZephSDK
