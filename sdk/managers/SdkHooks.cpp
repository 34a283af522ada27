#include "sdk/managers/SdkHooks.h"

#include "framework/core/settings/AppSetting.h"
#include "framework/tools/AppHooks.h"
#include "sdk/bridge/IDFAHelper.h"
#include "sdk/bridge/ISDK.h"
#include "sdk/bridge/PermissionMgr.h"
#include "sdk/bridge/SDKToolManager.h"
#include "sdk/managers/AdsManager.h"
#include "sdk/managers/AppInfoManager.h"
#include "sdk/managers/AppUserManager.h"
#include "sdk/managers/DomainIsolationMgr.h"
#include "sdk/managers/ReportManager.h"

namespace ZephSDK {

using namespace GameFramework;

void RegisterSdkClasses(ClassRegistry& registry) { registry.Add<IDFAMono>(); }

namespace {

std::string AppFact(const std::string& fact) {
    if (fact == "version") return AppInfoManager::GetVersionName();
    if (fact == "package") return AppInfoManager::GetPackageName();
    if (fact == "zephId") return AppInfoManager::GetZephId();
    if (fact == "deviceId") return AppInfoManager::GetDeviceId();
    return {};
}

bool IsOpen(int function, bool refresh) {
    return ZephSDKManager::Instance().GetSDKOpenFunctionState(static_cast<SDKOpenFunction>(function), refresh);
}

}  // namespace

void FillAppHooks() {
    AppHooks& hooks = appHooks;
    hooks.reportClientError = [](int id, const std::string& message) {
        ReportManager::Instance().Reportclient_error(id, message);
    };
    hooks.reportSaveUserData = [](const std::string& info) { ReportManager::Instance().ReportSaveUserData(info); };
    hooks.reportLoginUserIdChange = [](const std::string& before, const std::string& now) {
        ReportManager::Instance().ReportLoginUserIDChange(before, now);
    };
    hooks.reportGameStart = [] { ReportManager::Instance().StartMineGame(); };
    hooks.reportLogOpened = [] { ReportManager::Instance().ReportGMLogOpen(); };
    hooks.showToast = [](const std::string& text) { SDKToolManager::ShowToast(text); };
    hooks.appFact = AppFact;
    hooks.isDebugVersion = [] { return SDKToolManager::Instance().IsDebugVer; };
    hooks.daysSinceFirstLaunch = SDKToolManager::GetDaysByFirstLaunch;
    hooks.isSdkFunctionOpen = [](int function) { return IsOpen(function, false); };
    hooks.askSdkFunctionOpen = [](int function) { return IsOpen(function, true); };
    hooks.bindFunctionButtons = [](int function, const std::vector<Object*>& buttons, const Args& arguments) {
        ZephSDKManager::Instance().BindFunctionBtn(static_cast<SDKOpenFunction>(function), buttons, arguments);
    };
    hooks.isLogSupported = SDKToolManager::IsSupportLogStatic;
    hooks.onlineParameter = AppInfoManager::GetOnlineConfigParams;
    hooks.gameNetGroup = SDKToolManager::GetGameNetGroup;
    hooks.appInfoPageVersion = SDKToolManager::GetAppInfoPageVersion;
    hooks.underAgeLimitLevel = AppUserManager::GetUnderAgeLimitLevelStatic;

    hooks.localeLanguageCode = AppInfoManager::GetLocaleLanguageCode;
    hooks.systemLanguage = AppInfoManager::GetSystemLanguage;

    hooks.preloadSounds = [](const std::string& paths) { SDKToolManager::PreloadEffect(paths); };
    hooks.playNativeSound = [](const std::string& path, float volume) {
        return SDKToolManager::PlayEffect(path, false, 1, 0, volume);
    };
    hooks.stopNativeSound = SDKToolManager::StopEffect;
    hooks.setNativeSoundVolume = SDKToolManager::SetEffectsVolume;
    hooks.endNativeSounds = SDKToolManager::End;

    hooks.loadDomainConfig = DomainIsolationMgr::LoadDomainCongfig;
    hooks.logDomainConfig = DomainIsolationMgr::LogDonmainInfo;
    hooks.initSdk = ZephSDKManager::InitSDK;
    hooks.tellGameStart = SDKToolManager::U3DGameStart;
    hooks.hideBanner = AdsManager::HideBannerStatic;
    hooks.setAdsGameName = [](const std::string& name) { AdsManager::Instance().GameName = name; };
    hooks.homeUIEntered = Permission::PermissionMgr::TriggerPermissionRequest;
    hooks.showUpdateDialog = AppUserManager::ShowUpdateDalogStatic;
    hooks.resetPermissions = Permission::PermissionMgr::Clear;
    hooks.webGlSetString = [](const std::string& key, const std::string& value) {
        if (ISDK* other = ZephSDKManager::Instance().OtherPlatformSdk()) other->WebGlSetStringSync(key, value);
    };
    hooks.webGlGetString = [](const std::string& key) {
        ISDK* other = ZephSDKManager::Instance().OtherPlatformSdk();
        return other ? other->WebGlGetStringSync(key, "") : std::string();
    };

    // With the SDK off nobody serves the phone's own home page.
    hooks.isHomePageInEngine = [] {
        return AppSetting::IsIgnoreSDK || SDKToolManager::Instance().IsGameHomeEnginePage();
    };
    hooks.goUnionGameHome = SDKToolManager::GoUnionGameHomeStatic;
    hooks.showUnionGame = [](int type, const std::string& game) { SDKToolManager::ShowUnionGameStatic(type, game); };
    hooks.setStartGameAction = [](std::function<void(std::string)> action) {
        ZephSDKManager::Instance().AdddStartGameAction(std::move(action));
    };
    hooks.awaitGameInfo = SDKToolManager::AwaitLoadGameInfo;
    hooks.assetPackType = [](const std::string& game) { return SDKToolManager::Instance().GetGameAssetType(game); };
    hooks.assetPackFolder = [](const std::string& game) { return SDKToolManager::GetGoogleAssetPath(game); };
}

}  // namespace ZephSDK
