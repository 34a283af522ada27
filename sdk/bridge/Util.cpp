#include "sdk/bridge/Util.h"

#include "engine/assets/AppKeys.h"
#include "framework/core/settings/GamePath.h"
#include "framework/tools/CLog.h"
#include "framework/tools/FileManager.h"
#include "framework/tools/XXTEAHelper.h"

namespace ZephSDK {

using GameFramework::TeamType;
using GameFramework::Login::LoginUserData;
using GameFramework::Tools::FileManager;
using GameFramework::Tools::XXTEAHelper;

namespace {

Payload ReadObject(JsonNode object) {
    using Kind = JsonNode::Kind;
    Payload payload;
    object.EachMember([&](std::string_view name, JsonNode value) {
        switch (value.Type()) {
            case Kind::Null: break;
            case Kind::Text: payload.Put(name, std::string(value.Text())); break;
            case Kind::Int: payload.Put(name, ToText(value.Int())); break;
            case Kind::Double: payload.Put(name, ToText(value.Double())); break;
            case Kind::Bool: payload.Put(name, ToText(value.Bool())); break;
            case Kind::List:
            case Kind::Map: payload.Put(name, {}); break;
        }
    });
    return payload;
}

std::string LoginFile() { return GameFramework::GamePath::Instance().UserDataPath() + Util::SaveFileName; }
constexpr const char* loginKey = "loginUserKey";

}  // namespace

const std::string& Payload::Text(std::string_view key) const {
    static const std::string nothing;
    const std::string* found = values.Find(key);
    return found ? *found : nothing;
}

std::optional<Payload> Util::DataParse(const std::string& data, bool quiet) {
    CLog::Log("get callback data: " + (quiet ? Length(data) : data));
    JsonDocument document;
    if (!document.Parse(data) || document.Root().Type() != JsonNode::Kind::Map) return {};
    return ReadObject(document.Root());
}

Payload Util::Expect(const std::string& data, bool quiet) {
    if (auto payload = DataParse(data, quiet)) return std::move(*payload);
    throw std::runtime_error("an answer of " + ToText(data.size()) + " bytes that is no JSON object");
}

std::optional<std::vector<Payload>> Util::DataParses(const std::string& data) {
    CLog::Log("DataParses:get callback data: " + data);
    JsonDocument document;
    if (!document.Parse(data) || document.Root().Type() != JsonNode::Kind::List) return {};
    std::vector<Payload> entries;
    document.Root().EachItem(
        [&](JsonNode item) { entries.push_back(item.Type() == JsonNode::Kind::Map ? ReadObject(item) : Payload()); });
    return entries;
}

std::optional<Payload> Util::DataParseUserInfo(TextArg data) {
    if (!data.given) {
        Log::Error("解析登陆用户数据时发生错误Data=异常信息:no text");
        return {};
    }
    std::string_view text = data;
    while (text.starts_with('{')) text.remove_prefix(1);
    while (text.ends_with('{')) text.remove_suffix(1);
    while (text.starts_with('}')) text.remove_prefix(1);
    while (text.ends_with('}')) text.remove_suffix(1);
    Payload user;
    for (const std::string& pair : Split(text, ',')) {
        const size_t sign = pair.find('=');
        if (sign == std::string::npos) continue;
        const std::string_view key = Trim(std::string_view(pair).substr(0, sign));
        if (!user.Has(key)) user.Put(key, pair.substr(sign + 1));
    }
    return user;
}

std::optional<LoginUserData> Util::ResolveUserInfo(TextArg userStr) {
    if (userStr.empty()) {
        CLog::Log("Login:用户数据解析失败，用户数据为空");
        return {};
    }
    const auto pairs = DataParseUserInfo(userStr);
    if (!pairs) {
        CLog::Log("Login:用户数据解析失败，DataParseUserInfo返回的集合为空！");
        return {};
    }
    LoginUserData user;
    VisitFields(user, [&](std::string_view name, std::string& field) { field = pairs->Text(name); });
    return user;
}

std::optional<LoginUserData> Util::ReadLoginUserInfo() {
    const auto bytes = FileManager::Instance().ReadFileBytes(LoginFile());
    if (!bytes || !AppKeys::Has(loginKey)) return {};
    try {
        if (auto user = ReadRecord<LoginUserData>(XXTEAHelper::Decrypt(*bytes, AppKeys::Get(loginKey)))) return user;
    } catch (const std::exception&) {
        // damaged, or written under another key: as good as none
    }
    CLog::Warning(std::string(SaveFileName) + ": can't be read");
    return {};
}

bool Util::SaveLoginUserInfo(const LoginUserData& user) {
    if (!AppKeys::Has(loginKey)) {
        CLog::Error(std::string(SaveFileName) + ": not saved, the app's settings have no \"" + loginKey + "\"");
        return false;
    }
    return FileManager::Instance().WriteBytes(LoginFile(), XXTEAHelper::Encrypt(ToJson(user), AppKeys::Get(loginKey)));
}

void Util::DeleteLoginInfo() { FileManager::Instance().DelFile(LoginFile()); }

std::pair<std::string, std::string> Util::GetCDNGroupURLByTeam(TeamType teamType, bool isRelease) {
    const auto number = static_cast<int>(teamType);
    const std::string ownGroup = "cdnGroup" + ToText(number);
    const std::string group = AppKeys::Get(AppKeys::Has(ownGroup) ? ownGroup : "cdnGroup");
    if (number == 0) return {group, isRelease ? "release/u3d" : "test/u3d"};
    return {group, isRelease ? "Release" : "Test"};
}

}  // namespace ZephSDK
