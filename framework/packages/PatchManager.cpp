#include "framework/packages/PatchManager.h"

#include "engine/device/Device.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/UpdateManager.h"
#include "framework/packages/YOResourcesModule.h"
#include "framework/tools/CLog.h"

namespace GameFramework {

namespace {
constexpr int longestWait = 60;  // seconds for each question

/// Started on the scope of a package, it stops the patch when that goes.
Routine StopWithPackage(RoutineHandle patch) {
    const std::shared_ptr<void> end(nullptr, [&patch](void*) { patch.Stop(); });
    co_await Until([&patch] { return !patch.Running(); });
}
}  // namespace

PatchManager::PatchManager(PatchProcess process) : process(process) {
    const auto* module = GameFrameEntry::GetModule<YOResourcesModule>();
    package = module->Package();
    playMode = module->PlayMode();
}

void PatchManager::StartPatch(std::function<void()> callback,
                              std::function<void(const std::string&, PatchResultErrorType)> errorCallBack) {
    const RoutineHandle patch = scope.Start(StartPatchRoutine(std::move(callback), std::move(errorCallBack)));
    if (package) package->scope.Start(StopWithPackage(patch));
}

Routine PatchManager::StartPatchRoutine(std::function<void()> callback,
                                        std::function<void(const std::string&, PatchResultErrorType)> errorCallBack) {
    while (true) {
        const PatchResult result = co_await PatchRoutine();
        if (result.IsSuccess()) break;
        errorCallBack(result.errorStr, result.errorType);
        co_await Until([this] { return retryRequested; });
        retryRequested = false;
    }
    callback();
}

PatchResult PatchManager::RemoteError(const std::string& error) const {
    PatchResult result;
    if (process == PatchProcess::V2)
        result.SetFailed(error, PatchResultErrorType::RequestRemoteError);
    else
        result.SetSuccess();
    return result;
}

Task<PatchResult> PatchManager::UpdateManifest(std::string version) {
    const PackageResult updated = co_await package->UpdatePackageManifestAsync(version, longestWait);
    PatchResult result;
    result.SetSuccess();
    co_return updated.Succeeded() ? result : RemoteError(updated.Error);
}

Task<PatchResult> PatchManager::PatchRoutine() {
    PatchResult result;
    result.SetSuccess();
    if (!package || (playMode != EPlayMode::HostPlayMode && playMode != EPlayMode::WebPlayMode)) {
        CLog::Log(" 当前为单机模式跳过热更过程");
        co_return result;
    }
    const PackageResult asked = co_await package->RequestPackageVersionAsync(longestWait);
    if (!asked.Succeeded()) co_return RemoteError(asked.Error);
    const std::string version = asked.PackageVersion;
    const std::string own = package->GetPackageVersion();
    const auto server = ParseInt64(version), local = own.empty() ? 0 : ParseInt64(own);
    if (!server || !local) co_return RemoteError("no number: " + (server ? own : version));
    CLog::Log("serVer_L==" + ToText(*server));
    if (*server == -1) {
        result.SetFailed("检测到强更", PatchResultErrorType::CheckForceUpdate);
        co_return result;
    }

    // The app came without content: what it lacks is marked as fetched by the app's own version.
    const std::string appVersion = YOResourcesModule::GetAppVersionName();
    const bool fillsEmptyPackage = *local == *server && EmptyPackageFeature && !appVersion.empty();
    if (*local >= *server && !fillsEmptyPackage) {
        CLog::Log("本地版本号超前 跳过热更");
        co_return result;
    }
    if (fillsEmptyPackage) {
        CLog::Log("appVer==" + appVersion);
        const bool filled = Store::Has(appVersion);
        CLog::Log(filled ? "emptyPKG has download" : "emptyPKG will download");
        if (filled) co_return result;
    }

    const PackageResult checked = co_await package->PreDownloadContentAsync(version, longestWait);
    if (!checked.Succeeded()) co_return RemoteError(checked.Error);
    const auto downloader =
        package->CreateResourceDownloader({.tags = {}, .parallel = 10, .retries = 3, .timeoutSeconds = 10});
    if (downloader->FileCount() == 0) co_return co_await UpdateManifest(version);
    if (OnPreDownloadSizeCallBack) OnPreDownloadSizeCallBack(downloader->TotalBytes());
    co_await Until([this] { return startConfirmed; });
    downloader->OnProgress = OnDownloadProgressCallback;
    downloader->OnStartFile = OnStartDownloadFileCallback;
    downloader->Begin();
    if (process == PatchProcess::V1) {
        background = downloader;
        co_return result;
    }
    co_await Until([downloader] { return downloader->Succeeded().has_value(); });
    if (!*downloader->Succeeded()) {
        result.SetFailed(downloader->Error(), PatchResultErrorType::DownResError);
        co_return result;
    }
    if (!fillsEmptyPackage) co_return co_await UpdateManifest(version);
    Store::Set(appVersion, appVersion);
    Store::Save();
    co_return result;
}

}  // namespace GameFramework
