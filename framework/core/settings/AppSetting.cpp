/*
 * Answers where the app's files lie, reads the project settings and the table of replaced names,
 * and sets the build flags at launch. The folder answers combine the platform, the running game's
 * name and that table, so they change when the game changes or the table is loaded. InitializeApp
 * sets the flags before anything else, because the platform questions depend on them. Both load
 * routines carry on after a failed request, leaving the earlier values in place.
 */
#include "framework/core/settings/AppSetting.h"

#include "engine/base/Json.h"
#include "engine/device/Device.h"
#include "engine/device/Web.h"
#include "framework/core/GameFrameWorkMono.h"
#include "framework/core/settings/GameConst.h"
#include "framework/tools/AppHooks.h"
#include "framework/tools/CLog.h"
#include "framework/tools/FileManager.h"

namespace GameFramework {

namespace {

std::string gameName;
bool settingsRead = false, nativeModeTold = false, cloudResourcesTold = false;

/// Logs the first time only, and passes the answer on.
bool TellOnce(bool holds, bool& told, const char* text) {
    // The flag is touched only when the answer is true, so earlier false answers don't use up the
    // single log line.
    if (holds && !std::exchange(told, true)) CLog::Log(text);
    return holds;
}

/// Bundles of the running game below a root.
std::string GameFolder(const std::string& root) {
    // The root must already end with "/". With the table line "Foo|x1", root "r/" and game "Foo"
    // give "r/Android/x1/".
    return root + AppSetting::PlatformName() + "/" + KeywordEncryption::GetValue(AppSetting::MineGameName()) + "/";
}

}  // namespace

bool ProjectSetting::VerifyLangValue() {
    // Both numbers are checked before either typed field is written, so a refusal leaves the old
    // pair whole.
    if (defaultLang < 0 || defaultLang > 14) {
        CLog::Log("DefaultLang格式错误");
        return false;
    }
    // -1 is accepted beside the range 1 to 32766; 0, the field's initial value, is refused.
    if (langLibrary != -1 && (langLibrary < 1 || langLibrary > 32766)) {
        CLog::Log("LangLibrary格式错误" + std::to_string(langLibrary));
        return false;
    }
    DefaultLang = static_cast<ELangType>(defaultLang);
    LangLibrary = langLibrary;
    return true;
}

// --- where things lie ---

const std::string& AppSetting::MineGameName() {
    if (gameName.empty()) {
        // The fallback is the last but one segment of the path. Once found it is kept, so only
        // SetMineGameName or ResetStatics changes it; setting an empty name brings the fallback
        // back.
        const auto segments = Split(DataPath(), '/', false);
        if (segments.size() > 1) gameName = segments[segments.size() - 2];
    }
    return gameName;
}
void AppSetting::SetMineGameName(const std::string& name) { gameName = name; }

std::string AppSetting::DataPath() { return Device::ContentFolder(); }
std::string AppSetting::PlatformName() { return "Android"; }
std::string AppSetting::StreamingAssetsPath() { return GameFolder(Device::ContentFolder()); }
std::string AppSetting::StreamingAssetsURL() {
    // The remote address is stored without its closing "/", while the content folder brings its
    // own. An empty address never gets here, since IsDYResMode_Web is false then.
    return GameFolder(IsDYResMode_Web() ? Webgl_dy_RemoteURL + "/" : Device::ContentFolder());
}
std::string AppSetting::PersistentDataPath() { return Device::DataFolder() + PlatformName() + "/"; }
std::string AppSetting::PersistentDataURL() { return "file:///" + PersistentDataPath(); }
std::string AppSetting::ExportResBaseDir() { return Device::DataFolder() + "ProtoConfig/Product/AssetBundles/"; }

bool AppSetting::IsXYXNativeMode() {
    return TellOnce(EPlatformType == EReleasePlatform::RPWebGL_DY, nativeModeTold,
                    "启动抖音Native模式,SDK接口将转入小游戏DYISDK");
}
bool AppSetting::IsDYResMode_Web() {
    return TellOnce(EPlatformType == EReleasePlatform::RPWebGL_DY && !Webgl_dy_RemoteURL.empty(), cloudResourcesTold,
                    "抖音Native模式，资源选择放在云存储");
}
bool AppSetting::IsXYXEnvironment() {
    // Logged on every call, unlike the two questions above.
    Log::Info("当前环境：" + EnumName(EPlatformType));
    return EPlatformType == EReleasePlatform::RPWebGL_DY;
}

void AppSetting::SetCultureBasedOnSetting() {}

// --- files read while the version module starts ---

Routine AppSetting::StartRoutine() {
    if (settingsRead) co_return;
    const WebAnswer answer =
        co_await WebRequest::Send({.address = Device::ContentFolder() + "ProjectSetting.json"}).Answer();
    // Set whatever the answer holds, so a missing file is not requested again by later calls.
    settingsRead = true;
    std::string error = answer.connectionError;
    auto setting = std::make_shared<ProjectSetting>();
    // The file is parsed into a fresh object, so a broken one can't leave PSetting half filled.
    // The language numbers are not checked here; that takes a call of VerifyLangValue.
    if (answer.Ok() && FromJson(answer.body, *setting, &error))
        PSetting = std::move(setting);
    else
        CLog::Warning("工程设置：" + (error.empty() ? std::to_string(answer.status) : error));
}

std::string KeywordEncryption::GetValue(const std::string& name) {
    const std::string* value = table.Find(name);
    // Until the table is loaded every name comes back unchanged, and the folders built from it
    // follow suit.
    return value ? *value : name;
}

Routine KeywordEncryption::LoadRoutine() {
    const std::string path = Device::ContentFolder() + AppSetting::PlatformName() + "/" + GameConst::KeywordEncryption;
    const WebAnswer answer = co_await WebRequest::Send({.address = path}).Answer();
    if (!answer.Ok()) {
        CLog::Log("关键字：" +
                  (answer.connectionError.empty() ? std::to_string(answer.status) : answer.connectionError));
        co_return;
    }
    Guarded("关键字", [&] { AddLines(Tools::FileManager::Instance().DecryptString(answer.body)); });
}

void KeywordEncryption::AddLines(std::string_view text) {
    for (const std::string& line : Split(text, '\n')) {
        const auto parts = Split(line, '|');
        // A line with more or fewer than two parts is skipped, such as "a|b|c". Only the
        // replacement is trimmed; spaces around the name stay part of the key.
        if (parts.size() == 2) table.Add(parts[0], std::string(Trim(parts[1])));
    }
}

// --- launch ---

void APPInfo::InitializeApp() {
    CLog::Log("InitAppInfo");
    ScriptingDefineSymbols();
    // Runs after the flags are set, so its handlers can read them, and must stay ahead of initSdk.
    EventBridgeForInit::DisPatch();
    appHooks.loadDomainConfig();
    appHooks.initSdk();
    GameFrameWorkMono::Init();
}

void APPInfo::ScriptingDefineSymbols() {
    // The cast counts from None as 0, so 2 gives RPGoogle. Reordering the enum would silently
    // change the platform.
    AppSetting::EPlatformType = static_cast<EReleasePlatform>(releasePlatform);
    AppSetting::IsReleaseAB = true;
    CLog::Log("IsReleaseAB");
    AppSetting::IsGameColletion = true;
    CLog::Log("GameColletion");
    CLog::Log("当前平台==" + Device::SystemName());
    AppSetting::IsVelmora = Device::SystemName() == "WeixinMiniGame";
    if (AppSetting::IsVelmora) CLog::Log("curent platform is velmora");
}

// These values must match the initial ones in the header, and a new static has to be added here
// too, or one test's state reaches the next.
void AppSetting::ResetStatics() {
    gameName.clear();
    settingsRead = nativeModeTold = cloudResourcesTold = false;
    KeywordEncryption::table.Clear();
    IsPortrait = IsBangs = IsReleaseAB = IsGameColletion = IsVelmora = UseNewRes = IsVersionPackage = IsIgnoreSDK =
        UNT = AutoSaveData = false;
    isHeightCtrWidthFixedWidth = true;
    BangsPixel = 0;
    EPlatformType = EReleasePlatform::None;
    // Goes over pointers so that the settings themselves are cleared, not copies.
    for (std::string* text : {&appBuildTestApkVer, &Webgl_dy_RemoteURL, &DynamicABFile, &gameCode}) text->clear();
    DynamicABFileList.Clear();
    PSetting = nullptr;
    GameId = 0;
    mineGameModel = MineGameModel::None;
    mineGameModelName = "None";
}

}  // namespace GameFramework
