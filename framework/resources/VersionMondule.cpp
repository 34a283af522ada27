#include "framework/resources/VersionMondule.h"

#include "engine/device/Device.h"
#include "engine/device/Web.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/resources/ResourcesModule.h"
#include "framework/tools/AppHooks.h"
#include "framework/tools/CLog.h"
#include "framework/tools/FileManager.h"

namespace GameFramework {

void VersionMondule::Init(const Args&) {
    if (m_Initialized) return InitOver();
    if (std::exchange(starting, true)) return;  // the running start calls the latest callback
    scope.Start(StartUp());
}

void VersionMondule::Shutdown() {
    m_Initialized = starting = false;
    scope.End();
}

Routine VersionMondule::StartUp() {
    const std::string game = AppSetting::MineGameName();
    co_await KeywordEncryption::LoadRoutine();
    co_await AppSetting::StartRoutine();
    if (appHooks.awaitGameInfo) co_await appHooks.awaitGameInfo();
    const auto packType = appHooks.assetPackType(game);
    CLog::Log("assetPackType==" + ToText(packType));
    try {
        if (packType != GPAssetPackType::Disable)
            co_await ReadPackList(packType);
        else if (AppSetting::UseNewRes)
            Finish("初始化VersionMondule完成3333");
        else
            co_await ReadStreamingList();
    } catch (const std::exception& error) {
        Fail("ABFiles of " + game + ": " + error.what());
    }
}

Routine VersionMondule::ReadPackList(GPAssetPackType type) {
    CLog::Log("资源进行了谷歌资源分包");
    co_await Seconds(0.5);
    std::string folder = appHooks.assetPackFolder(AppSetting::MineGameName());
    CLog::Log("GoogleAssetPath==" + folder);
    if (folder.empty()) {
        appHooks.showToast("警告：谷歌资源未下载完成");
        Fail("谷歌资源未下载完成");
        co_return;
    }

    const bool insideApp = type == GPAssetPackType::InstallTime;
    if (insideApp) {
        folder = Replace(folder, "assets",
                         std::string_view(Device::ContentFolder()).substr(0, Device::ContentFolder().size() - 1));
        CLog::Log("InstallTime Path==" + folder);
    }
    if (AppSetting::UseNewRes) {  // packages have lists of their own
        rootPath = folder;
        CLog::Log("set googleDeliveryRootPath==" + rootPath);
        Finish("初始化VersionMondule完成222");
        co_return;
    }
    const std::string path = folder + "/" + AppSetting::ABFiles;
    std::string list;
    if (insideApp) {
        CLog::Log("开始加载谷歌分包资源abfile文件:" + path);
        const WebAnswer answer = co_await WebRequest::Send({.address = path}).Answer();
        if (answer.Ok())
            list = Tools::FileManager::Instance().DecryptString(answer.body);
        else
            CLog::Error("加载谷歌资源abfile错误：" + answer.Error());
    } else {
        CLog::Log("开始读取abfile文件Ondemand:" + path);
        list = Tools::FileManager::Instance().ReadFilByEncrypt(path);
    }
    // The list itself would show the key of the game's config bundles.
    CLog::Log("InstallTime str==" + std::to_string(list.size()) + " bytes");

    if (list.empty()) {
        CLog::Log("InstallTime str empty");
        Fail("谷歌资源abfile文件为空");
        co_return;
    }
    CLog::Log("InstallTime str not empty");
    GameFrameEntry::GetModule<Resources::ResourcesModule>()->bundleServices =
        std::make_shared<AssetPackBundleServices>(list, folder, type);
    Finish("初始化VersionMondule完成");
}

Routine VersionMondule::ReadStreamingList() {
    const std::string game = AppSetting::MineGameName();
    co_await NextFrame();
    if (const auto* cached = BundleServicesCache.Find(game)) {
        FinishWith(*cached);
        co_return;
    }
    for (const auto& [name, file] : AppSetting::DynamicABFileList)
        CLog::Log("gameName[" + name + "] abfile[" + file + "]");
    std::string file = AppSetting::ABFiles;
    if (AppSetting::IsDYResMode_Web()) {
        if (const std::string* own = AppSetting::DynamicABFileList.Find(game)) {
            file = *own;
            CLog::Log("DynamicABFileList=" + file);
        } else if (!AppSetting::DynamicABFile.empty()) {
            file = AppSetting::DynamicABFile;
            CLog::Log("DynamicABFile=" + file);
        }
    }
    const std::string address = AppSetting::StreamingAssetsURL() + file;
    CLog::ReleaseLog("StreamingABFiles" + address);
    const WebAnswer answer = co_await WebRequest::Send({.address = address}).Answer();
    if (!answer.Ok()) {
        Fail("加载ABFileStreaming错误：" + answer.Error());
        co_return;
    }
    CLog::ReleaseLog(AppSetting::IsReleaseAB ? "ABFileStreaming正式：" : "ABFileStreaming测试：");
    const auto services = std::make_shared<StreamingBundleServices>();
    services->ReadStreamingPatchManifest(
        AppSetting::IsReleaseAB ? Tools::FileManager::Instance().DecryptString(answer.body) : answer.body);
    if (!BundleServicesCache.Add(game, services)) CLog::Warning("已经缓存了ABFile文件，又重新加载了一遍");
    FinishWith(services);
}

void VersionMondule::TestLoadPersistentABFiles(const std::string& folder) {
    scope.Start(TestList("file://" + folder + "/" + AppSetting::ABFiles));
}

Routine VersionMondule::TestList(std::string address) {
    CLog::ReleaseLog("测试WebRequest加载,abFiles=" + address);
    const WebAnswer answer = co_await WebRequest::Send({.address = address}).Answer();
    if (!answer.Ok()) {
        Log::Info(answer.Error());
        co_return;
    }
    if (AppSetting::IsReleaseAB) Tools::FileManager::Instance().DecryptString(answer.body);
    Log::Info(AppSetting::IsReleaseAB ? "ABFilePersistent正式：" : "ABFilePersistent测试：");
}

void VersionMondule::FinishWith(std::shared_ptr<IBundleServices> services) {
    BundleServices = std::move(services);
    GameFrameEntry::GetModule<Resources::ResourcesModule>()->bundleServices = BundleServices;
    Finish("初始化VersionMondule完成");
}

void VersionMondule::Finish(std::string_view message) {
    starting = false;
    CLog::FrameworkLog(message);
    InitOver();
}

void VersionMondule::Fail(const std::string& message) {
    starting = false;
    CLog::Error(message);
    if (!GameFrameEntry::GameMenuSceneName.empty()) GameFrameEntry::BackToGameGameMenu();
}

}  // namespace GameFramework
