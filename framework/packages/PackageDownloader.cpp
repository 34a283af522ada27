#include "framework/packages/PackageDownloader.h"

#include <filesystem>

#include "engine/device/Files.h"
#include "framework/packages/PackageManager.h"
#include "framework/tools/MD5Utils.h"
#include "framework/tools/Utils.h"

namespace GameFramework {

using namespace Download;

PackageDownloader::PackageDownloader(ResourcePackage& package, std::vector<PackageBundle> missing,
                                     const PackageDownloadOptions& options)
    : folder(package.CachePath("")),
      remote(package.Remote()),
      files(std::move(missing)),
      tries(files.size()),
      options(options) {
    for (const PackageBundle& file : files) totalBytes = Utils::Sum(totalBytes, file.FileSize);
}

void PackageDownloader::Listen(bool on) {
    DownloadManager* manager = on ? &DownloadManager::Instance() : DownloadManager::TryGet();
    if (!manager) return;
    SetListening(on, manager->DownloadUpdate, Bind<&PackageDownloader::OnBytes>(this));
    SetListening(on, manager->DownloadSuccess, Bind<&PackageDownloader::OnSuccess>(this));
    SetListening(on, manager->DownloadFailure, Bind<&PackageDownloader::OnFailure>(this));
}

void PackageDownloader::Begin() {
    Listen(true);
    if (files.empty()) return End(true);
    scope.Start(WatchSilence());
    StartMore();
}

void PackageDownloader::StartMore() {
    while (begun < files.size() && running.size() < static_cast<size_t>(options.parallel)) Start(begun++);
}

void PackageDownloader::Start(size_t file) {
    const PackageBundle& bundle = files[file];
    const std::string address = tries[file]++ % 2 == 0 ? remote->GetRemoteMainURL(bundle.FileName)
                                                       : remote->GetRemoteFallbackURL(bundle.FileName);
    // Beside its place until it is checked: whatever lies there is used.
    const int id = ResourcePackage::CustomRequest ? --lastRequest
                                                  : DownloadManager::Instance().AddDownload(NewPath(bundle), address);
    running[id] = {file, Clock::I().unscaledTime};
    if (ResourcePackage::CustomRequest) scope.Start(Request(id, address));
    if (OnStartFile && tries[file] == 1) OnStartFile(bundle.FileName, bundle.FileSize);
}

Routine PackageDownloader::Request(int id, std::string address) {
    const PackageBundle& bundle = files[running.at(id).file];
    WebRequest request = ResourcePackage::CustomRequest(address, bundle.FileHash);
    for (int64_t got = 0; request.Running() && running.contains(id); co_await NextFrame())
        if (std::exchange(got, request.ReceivedBytes()) != request.ReceivedBytes())
            running[id].lastNews = Clock::I().unscaledTime;
    if (!running.contains(id)) {
        request.Abort();
        co_return;
    }
    const WebAnswer answer = co_await request.Answer();
    if (answer.Ok() && engine::Files::Write(NewPath(bundle), answer.body))
        Arrived(id, NewPath(bundle));
    else
        Failed(id, answer.Ok() ? "can't be stored: " + bundle.FileName : answer.Error());
}

void PackageDownloader::OnBytes(const DownloadUpdateEventArgs& args) {
    const auto found = running.find(args.SerialId);
    if (found == running.end()) return;
    found->second.lastNews = Clock::I().unscaledTime;
    const int id = args.SerialId;
    if (args.CurrentLength <= files[found->second.file].FileSize) return;
    DownloadManager::Instance().RemoveDownload(id);
    Failed(id, "longer than its list says");
}

void PackageDownloader::OnSuccess(const DownloadSuccessEventArgs& args) { Arrived(args.SerialId, args.DownloadPath); }

void PackageDownloader::Arrived(int id, const std::string& path) {
    const auto found = running.find(id);
    if (found == running.end()) return;
    const PackageBundle& bundle = files[found->second.file];
    std::error_code problem;
    const bool isWhole = MD5Utils::MD5File(path) == bundle.FileHash;
    if (isWhole) std::filesystem::rename(path, folder + bundle.FileName, problem);
    if (!isWhole || problem) {
        engine::Files::Remove(path);
        return Failed(id, isWhole ? problem.message() : "damaged: " + bundle.FileName);
    }
    running.erase(found);
    ++done;
    doneBytes = Utils::Sum(doneBytes, bundle.FileSize);
    if (OnProgress) OnProgress(FileCount(), done, totalBytes, doneBytes);
    StartMore();
    if (running.empty()) End(true);
}

void PackageDownloader::OnFailure(const DownloadFailureEventArgs& args) { Failed(args.SerialId, args.ErrorMessage); }

void PackageDownloader::Failed(int serialId, const std::string& message) {
    const auto found = running.find(serialId);
    if (found == running.end()) return;
    const size_t file = found->second.file;
    running.erase(found);
    if (tries[file] <= options.retries) return Start(file);
    error = message;
    End(false);
}

Routine PackageDownloader::WatchSilence() {
    while (!result) {
        co_await RealSeconds(1);
        const double now = Clock::I().unscaledTime;
        const auto silent = std::ranges::find_if(
            running, [&](const auto& each) { return now - each.second.lastNews > options.timeoutSeconds; });
        if (silent == running.end()) continue;
        const int id = silent->first;
        DownloadManager::Instance().RemoveDownload(id);
        Failed(id, "Timeout");
    }
}

void PackageDownloader::End(bool worked) {
    result = worked;
    Stop();
    if (OnOver) OnOver(worked);
}

void PackageDownloader::Stop() {
    Listen(false);
    for (const auto& [id, each] : std::exchange(running, {}))
        if (DownloadManager* manager = DownloadManager::TryGet()) manager->RemoveDownload(id);
}

}  // namespace GameFramework
