#include "framework/core/games/TagPatchManager.h"

#include "framework/core/UpdateManager.h"
#include "framework/tools/AppHooks.h"
#include "framework/tools/CLog.h"

namespace GameFramework {

void TagPatchManager::StartPatch(const std::vector<std::string>& tags, std::function<void()> callBack,
                                 std::function<void(std::string)> errorCallBack) {
    UpdateManager::Instance().scope.Start(Download(tags, std::move(callBack), std::move(errorCallBack)));
}

Routine TagPatchManager::Download(std::vector<std::string> tags, std::function<void()> callBack,
                                  std::function<void(std::string)> errorCallBack) {
    const std::shared_ptr<IPackageDownloader> downloader =
        appHooks.makePackageDownloader({.tags = std::move(tags), .parallel = 10, .retries = 3, .timeoutSeconds = 10});
    if (!downloader || downloader->FileCount() == 0) {
        if (downloader)
            CLog::Log("已经下载完毕");
        else
            CLog::Error("当前为单机模式 无法使用下载功能");
        if (callBack) callBack();
        co_return;
    }
    downloader->OnProgress = OnDownloadProgressCallback;
    downloader->OnStartFile = OnStartDownloadFileCallback;
    downloader->OnOver = OnDownloadOverCallback;
    downloader->Begin();
    while (!downloader->Succeeded()) co_await NextFrame();
    if (*downloader->Succeeded()) {
        if (callBack) callBack();
    } else if (errorCallBack) {
        errorCallBack(downloader->Error());
    }
}

}  // namespace GameFramework
