#include "debug/console/GameInfoWindow.h"

#include "debug/console/LogMask.h"
#include "debug/core/StringTools.h"
#include "debug/upload/Encryption.h"
#include "engine/assets/Assets.h"
#include "engine/base/Json.h"
#include "engine/canvas/Canvas.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"
#include "framework/ui/UIModule.h"
#include "sdk/bridge/SDKToolManager.h"
#include "sdk/managers/AppInfoManager.h"

using namespace GameFramework;
using CommonGameModule::Debugger::UGUI::StringTools;
using ZephSDK::AppInfoManager;
using ZephSDK::SDKToolManager;

namespace CommonGameModule::Debugger {

std::string GameInfoWindow::GetDeviceRegionName(int code) {
    static const OrderedMap<int, std::string> names{
        {0, "国内"},     {1, "google play"}, {100, "中国大陆"}, {101, "中国港澳台地区"}, {102, "日本"},
        {103, "美国"},   {104, "印度"},      {105, "巴西"},     {106, "墨西哥"},         {107, "韩国"},
        {108, "法国"},   {109, "菲律宾"},    {110, "塞内加尔"}, {111, "委内瑞拉"},       {112, "阿根廷"},
        {113, "喀麦隆"}, {114, "西班牙"},    {115, "加拿大"},   {116, "德国"},           {117, "英国"},
        {118, "意大利"}, {999, "其他"}};
    const std::string* name = names.Find(code);
    return name ? *name : "未找到：" + ToText(code);
}

void GameInfoWindow::Initialize(const Args&) {
    m_CopyDeviceIdBtn->AddClick(Bind<&GameInfoWindow::OnCopyDeviceIdClick>(this));
    MsgDispatcher::AddEventListener(GlobalEventType::AppChangeTestMode, Bind<&GameInfoWindow::RefreshBaseInfo>(this));
}

void GameInfoWindow::OnDestroyed() {
    MsgDispatcher::RemoveEventListener(GlobalEventType::AppChangeTestMode,
                                       Bind<&GameInfoWindow::RefreshBaseInfo>(this));
}

// --- the build ---

namespace {

Vec2 ReferenceResolution() {
    auto* module = GameFrameEntry::HaveModule<UIModule>();
    const engine::Canvas* canvas = module && module->canvas ? module->canvas->Get<engine::Canvas>() : nullptr;
    return canvas ? canvas->reference : Vec2();
}

/// Empty where the build has none, or none that can be read.
std::string DefineSymbols() {
    const auto* text = BuiltIn::Load<TextAsset>("DefineSymbols");
    if (!text || text->text.empty()) return "";
    try {
        return Encryption::Decrypt(text->text);
    } catch (const std::exception&) {
        return "";
    }
}

}  // namespace

void GameInfoWindow::RefreshBaseInfo() {
    deviceId = AppInfoManager::GetDeviceId();
    const auto* language = GameFrameEntry::HaveModule<LangModule>();
    constexpr int debugLevel = 1;
    const bool isTest = SDKToolManager::Instance().GetAppDebugStatic(debugLevel) == 1;
    const auto size = [](auto width, auto height) { return Format("{0}x{1}", width, height); };
    Rows rows{
        {"ChannelId", ToText(AppInfoManager::GetAppChannelId())},
        {"Channel", AppInfoManager::GetAppChannel()},
        {"PackageName", AppInfoManager::GetPackageName()},
        {"VersionName", AppInfoManager::GetVersionName()},
        {"InstallVersion", AppInfoManager::GetInstallVersion()},
        {"IsInstallVersion", ToText(AppInfoManager::IsInstallVersion())},
        {"DeviceId", deviceId},
        {"DeviceRegion", GetDeviceRegionName(AppInfoManager::GetDeviceLocalStatic())},
        {"PublishCountryCode", ToText(AppInfoManager::GetPublishCountryCode())},
        {"PhoneInfo", AppInfoManager::GetPhoneInfo()},
        {"appDefaultLangType", ToText(GlobalData::appDefaultLangType)},
        {"LangType", ToText(language ? language->LangType() : LangModule::LangTypeStatic)},
        {"GameMode", isTest ? "测试模式" : "正式模式"},
        {"ScreenSize", size(AppInfoManager::GetScreenWidth(), AppInfoManager::GetScreenHeight())},
    };
    if (const Vec2 canvas = ReferenceResolution(); canvas.x > 0)
        rows.emplace_back("CanvasSize", size(canvas.x, canvas.y));
    if (std::string symbols = DefineSymbols(); !symbols.empty()) rows.emplace_back("DefineSymbols", std::move(symbols));
    Show(Base(), rows);
}

void GameInfoWindow::OnCopyDeviceIdClick() {
    if (deviceId.empty()) CLog::Log("DeviceId is null");
    SDKToolManager::Instance().ShowToast(deviceId.empty() ? "DeviceId is null" : "DeviceId copied: " + deviceId);
    if (!deviceId.empty()) SDKToolManager::Instance().CopyMsgToClipboard(deviceId);
}

// --- online parameters ---

GameInfoWindow::Rows GameInfoWindow::ParseLooseParams(std::string_view text) {
    Rows rows;
    std::string key, value;
    int depth = 0;
    bool inValue = false;
    for (const char c : text) {
        if (c == '=') {
            inValue = true;
        } else if (c == ',' && depth == 0) {
            rows.emplace_back(std::exchange(key, {}), std::exchange(value, {}));
            inValue = false;
        } else if (c != '\n' && c != '\r' && c != '\t' && c != ' ') {
            depth += c == '{' || c == '[';
            depth -= c == '}' || c == ']';
            (inValue ? value : key) += c;
        }
    }
    return rows;
}

namespace {

std::string TextOf(const JsonNode& node) {
    using Kind = JsonNode::Kind;
    std::string text;
    switch (node.Type()) {
        case Kind::Null: return "";
        case Kind::Bool: return ToText(node.Bool());
        case Kind::Int: return ToText(node.Int());
        case Kind::Double: return ToText(node.Double());
        case Kind::Text: return std::string(node.Text());
        case Kind::List:
            node.EachItem([&](JsonNode item) { text += (text.empty() ? "" : ",") + TextOf(item); });
            return "[" + text + "]";
        case Kind::Map:
            node.EachMember([&](std::string_view name, JsonNode item) {
                text += (text.empty() ? "" : ",") + std::string(name) + ":" + TextOf(item);
            });
            return "{" + text + "}";
    }
    return text;
}

}  // namespace

std::optional<GameInfoWindow::Rows> GameInfoWindow::ParseOnlineParams(std::string_view text) {
    text = Trim(text);
    const bool inBrackets = text.starts_with('[') && text.ends_with(']');
    if (!inBrackets && !(text.starts_with('{') && text.ends_with('}'))) return ParseLooseParams(text);
    const std::string_view inner = text.substr(1, text.size() - 2);
    JsonDocument document;
    std::string error;
    Rows rows;
    if (document.Parse("{" + std::string(inner) + "}", &error)) {
        document.Root().EachMember([&](std::string_view name, JsonNode node) {
            std::string value = TextOf(node);
            std::erase_if(value, [](char c) { return c == '\n' || c == '\r' || c == ' '; });
            rows.emplace_back(name, std::move(value));
        });
        return rows;
    }
    CLog::Log(Format("InitOnlineParams error: {0}", error));
    rows = ParseLooseParams(inner);
    return rows.empty() ? std::nullopt : std::optional(rows);
}

void GameInfoWindow::RefreshOnlineParams() {
    if (isOnlineParamsLoaded) return;
    const auto say = [&](const char* text) { Show(Online(), {{text, ""}}); };
    if (!ZephSDK::ZephSDKManager::TryGet()) return say("getting online params");
    isOnlineParamsLoaded = true;
    const std::string all = AppInfoManager::GetAllOnlineConfigParamsStatic();
    CLog::Log("all_params: " + ToText(all.size()) + " bytes");  // the log is sent to others
    if (all.empty()) return say("get online params fail");
    auto rows = ParseOnlineParams(all);
    if (!rows) return say("get online params Relolve error");
    for (auto& [name, value] : *rows)
        if (IsSecretName(name) && !value.empty()) value = "***";
    Show(Online(), *rows);
}

// --- looks ---

void GameInfoWindow::Show(const Block& block, const Rows& rows) {
    std::string keys, values;
    for (const auto& [key, value] : rows) keys += key + "\n", values += value + "\n";
    block.key.SetText(StringTools::GetTextInLimit(keys));
    block.value.SetText(StringTools::GetTextInLimit(values));
    FitContent(block);
}

void GameInfoWindow::FitContent(const Block& block) {
    const Vec2 key(block.key.PreferredWidth(), block.key.PreferredHeight());
    const Vec2 value(block.value.PreferredWidth(), block.value.PreferredHeight());
    block.key.Owner()->SetSize(key);
    block.value.Owner()->SetSize(value);
    block.value.Owner()->SetAnchoredPosition({key.x + 2 * margin, block.value.Owner()->AnchoredPosition().y});
    block.content.SetSize({key.x + 2 * margin + value.x + margin, std::max(key.y, value.y) + 2 * margin});
}

void GameInfoWindow::RefreshSize(Vec2 size, bool isPortrait) {
    auto* grid = Owner()->Get<GridLayout>();
    const float button = m_CopyDeviceIdBtn.Object()->Size().y;
    size.y -= button;
    grid->cell = isPortrait ? Vec2(size.x, size.y / 2) : Vec2(size.x / 2, size.y);
    grid->padding = {0, 0, 0, button};
    grid->Arrange();
}

void GameInfoWindow::ApplySkin(const DebuggerSystemSkinUGUI&) {
    FitContent(Base());
    FitContent(Online());
}

}  // namespace CommonGameModule::Debugger
