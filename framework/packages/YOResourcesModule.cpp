#include "framework/packages/YOResourcesModule.h"

#include "engine/assets/Assets.h"
#include "engine/device/Device.h"
#include "engine/draw/Texture.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/resources/VersionMondule.h"
#include "framework/tools/CLog.h"
#include "sdk/bridge/SDKToolManager.h"
#include "sdk/managers/AppInfoManager.h"

namespace GameFramework {

using ZephSDK::AppInfoManager, ZephSDK::CdnType, ZephSDK::SDKToolManager;

namespace {

class RemoteServices : public IRemoteServices {
public:
    RemoteServices(std::string main, std::string fallback, std::string version)
        : main(std::move(main)), fallback(std::move(fallback)), version(std::move(version)) {}
    std::string GetRemoteMainURL(const std::string& fileName) const override { return main + "/" + fileName; }
    std::string GetRemoteFallbackURL(const std::string& fileName) const override { return fallback + "/" + fileName; }
    std::string GetVersionUrl(const std::string& fileName) const { return version + "/" + fileName; }

private:
    std::string main, fallback, version;
};

}  // namespace

// --- start and end ---

void YOResourcesModule::Init(const Args& args) {
    if (m_Initialized) return InitOver();
    if (starting) return;  // the running start calls the latest callback
    playMode = static_cast<EPlayMode>(args[0].As<int>());
    auto* versions = GameFrameEntry::GetModule<VersionMondule>();
    googleDeliveryRootPath = versions->GoogleDeliveryRootPath();
    CLog::Log("get googleDeliveryRootPath ==" + googleDeliveryRootPath);
    auto parameters = ParametersFor(args[1], args[2].Text());
    if (!parameters) {
        CLog::Error(Format("YOResourcesModule: there is no play mode {0}", static_cast<int>(playMode)));
        return End(false);
    }
    const std::string name = AppSetting::MineGameName();
    package = PackageManager::TryGetPackage(name);
    if (!package) package = PackageManager::CreatePackage(name);
    starting = true;
    scope.Start(InitPackage(std::move(*parameters)));
}

std::optional<PackageParameters> YOResourcesModule::ParametersFor(const Value& selector,
                                                                  const std::string& suffix) const {
    const std::string streamingRoot = Device::ContentFolder() + AppSetting::PlatformName();
    const auto remote = [&](const std::string& packageSuffix) {
        return std::make_shared<RemoteServices>(GetHostServerURL(selector, packageSuffix),
                                                GetHostServerURL(selector, packageSuffix), BuildVersionUrl(selector));
    };
    switch (playMode) {
        case EPlayMode::EditorSimulateMode:
            return PackageParameters{playMode, streamingRoot, std::make_shared<FileDecryptionServices>(), nullptr};
        case EPlayMode::OfflinePlayMode:
            return PackageParameters{playMode, BuiltInRoot(), std::make_shared<FileDecryptionServices>(), nullptr};
        case EPlayMode::HostPlayMode:
            return PackageParameters{playMode, BuiltInRoot(), std::make_shared<FileDecryptionServices>(),
                                     remote(suffix)};
        case EPlayMode::WebPlayMode:
            return PackageParameters{playMode, streamingRoot, std::make_shared<WebDecryptionServices>(), remote("")};
        default: return std::nullopt;
    }
}

std::string YOResourcesModule::BuiltInRoot() const {
    if (googleDeliveryRootPath.empty()) {
        CLog::Log("谷歌分发根目录为空使用默认根目录");
        return Device::ContentFolder() + AppSetting::PlatformName();
    }
    CLog::Log("使用谷歌分发目录 googleDeliveryRootPath==" + googleDeliveryRootPath);
    const std::string parent = googleDeliveryRootPath.substr(0, googleDeliveryRootPath.rfind('/'));
    CLog::Log("获取谷歌分发根目录 parentPath==" + parent);
    return parent;
}

Routine YOResourcesModule::InitPackage(PackageParameters parameters) {
    const PackageResult result = co_await package->InitializeAsync(std::move(parameters));
    starting = false;
    OnInitializationCompleted(result);
}

void YOResourcesModule::OnInitializationCompleted(const PackageResult& result) {
    CLog::Log(result.Succeeded() ? "资源包初始化成功" : "资源包初始化失败 errorString==" + result.Error);
    End(result.Succeeded());
}

/// The start of the game goes on in any case.
void YOResourcesModule::End(bool ready) {
    m_Initialized = ready;
    if (const auto call = m_OnInitOver) call();
}

void YOResourcesModule::Shutdown() {
    scope.End();
    starting = false;
    if (package) PackageManager::DestroyPackage(package->PackageName());
    package = nullptr;
}

// --- addresses ---

std::string YOResourcesModule::GetCdnPrefix(const Value& selector) {
    if (selector.Is<TeamType>())
        return SDKToolManager::Instance().GetGameNewCDNDomainByTeam(selector.Get<TeamType>(), true);
    if (selector.Is<std::string>()) return selector.Text();
    CLog::Error("prefixURL is error");
    return "url is error";
}

std::string YOResourcesModule::GetHostServerURL(const Value& selector, const std::string& suffix) {
    const std::string place = AppInfoManager::GetPackageName() + (suffix.empty() ? "" : "_" + suffix);
    const std::string address = Join({GetCdnPrefix(selector), place, GetAppVersionName()}, "/");
    CLog::Log("GetHostServerURL==" + address);
    return address;
}

std::string YOResourcesModule::BuildVersionUrl(const Value& selector) {
    if (!CustomVersionUrl.empty()) {
        CLog::Log("version url custom ==" + CustomVersionUrl);
        return CustomVersionUrl;
    }
    std::string base;
    if (selector.Is<TeamType>()) {
        base = SDKToolManager::Instance().GetGameNewCDNDomainByTeam(selector.Get<TeamType>(), false);
    } else if (selector.Is<std::string>()) {
        base = selector.Text();
        const size_t host = base.find("//"), path = host == std::string::npos ? host : base.find('/', host + 2);
        if (path == std::string::npos)
            CLog::Error("prefixURL : " + base + " is error");
        else  // the same path, where nothing is kept in between
            base = SDKToolManager::Instance().GetGameCDNDomainStatic_Override(CdnType::New, false) + base.substr(path);
    }
    if (base.empty()) {
        CLog::Error("versionUrl is null");
        return "error";
    }
    const std::string address = Join({base, AppInfoManager::GetPackageName(), GetAppVersionName()}, "/");
    CLog::Log("version url ==" + address);
    return address;
}

std::string YOResourcesModule::GetAppVersionName() { return AppInfoManager::GetVersionName(); }

// --- loads ---

AssetHandle YOResourcesModule::Load(const std::string& location, const std::type_info& type, HandleCallBack done,
                                    Args userData) {
    if (!package) {
        CLog::Error("not Initialize");
        const auto none = std::make_shared<PackageHandle>();
        none->IsDone = true;
        none->LastError = "not Initialize";
        none->loadArgs = std::move(userData);
        if (done) done(none);
        return none;
    }
    const AssetHandle handle = package->LoadAssetAsync(Lower(location), type, std::move(done));
    handle->loadArgs = std::move(userData);
    return handle;
}

AssetHandle YOResourcesModule::LoadSync(const std::string& location, const std::type_info& type) {
    if (m_Initialized && package) return package->LoadAssetSync(Lower(location), type);
    CLog::Error("not Initialize");
    return nullptr;
}

Later<AssetHandle> YOResourcesModule::GetSpriteByTexture(const std::string& path) {
    return LoadAssetAsync<Texture>(path.find("Textures/") == std::string::npos ? "Textures/" + path + ".png" : path);
}

AssetHandle YOResourcesModule::LoadAllAssets(const std::string& location, HandleCallBack done) {
    return package ? package->LoadAllAssetsAsync(location, std::move(done))
                   : Load<Asset>(location, std::move(done), {});
}

AssetHandle YOResourcesModule::LoadScene(const std::string& sceneName, HandleCallBack done, bool additive,
                                         std::function<void(float)>, Args userData) {
    if (!package) return Load<Asset>(sceneName, std::move(done), std::move(userData));
    const AssetHandle handle =
        package->LoadSceneAsync("scene/" + Lower(sceneName) + ".unity", sceneName, additive, std::move(done));
    handle->loadArgs = std::move(userData);
    return handle;
}

void YOResourcesModule::UnloadUnusedAssets() {
    if (package) package->UnloadUnusedAssets();
}

std::string YOResourcesModule::GetBundleName(const std::string& location) const {
    try {
        if (package) return package->GetBundleFile(location);
        CLog::Error("not Initialize");
    } catch (const std::exception& error) {
        CLog::Error(error.what());
    }
    return "";
}

}  // namespace GameFramework
