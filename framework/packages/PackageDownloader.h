#pragma once
#include "framework/core/games/TagPatchManager.h"
#include "framework/net/download/DownloadManager.h"
#include "framework/packages/PackageManifest.h"

namespace GameFramework {

class IRemoteServices;
class ResourcePackage;

/// Fetches the bundles that a package lacks, some at a time, and each again where it fails.
class PackageDownloader : public Object, public IPackageDownloader {
public:
    PackageDownloader(ResourcePackage& package, std::vector<PackageBundle> files,
                      const PackageDownloadOptions& options);
    ~PackageDownloader() override { Stop(); }

    int FileCount() const override { return static_cast<int>(files.size()); }
    int64_t TotalBytes() const override { return totalBytes; }
    void Begin() override;
    std::optional<bool> Succeeded() const override { return result; }
    std::string Error() const override { return error; }

private:
    struct Running {
        size_t file;
        double lastNews;
    };
    void Listen(bool on);
    void StartMore();
    void Start(size_t file);
    std::string NewPath(const PackageBundle& bundle) const { return folder + bundle.FileName + ".new"; }
    void OnBytes(const Download::DownloadUpdateEventArgs& args);
    void OnSuccess(const Download::DownloadSuccessEventArgs& args);
    void OnFailure(const Download::DownloadFailureEventArgs& args);
    /// By the request that a game makes itself.
    Routine Request(int id, std::string address);
    void Arrived(int id, const std::string& path);
    void Failed(int serialId, const std::string& message);
    void End(bool worked);
    void Stop();
    Routine WatchSilence();

    // The package's own, which may be gone before the last file has come.
    const std::string folder;
    const std::shared_ptr<const IRemoteServices> remote;
    std::vector<PackageBundle> files;
    std::vector<int> tries;
    const PackageDownloadOptions options;
    std::map<int, Running> running;  // by serial id, or by that of a request
    size_t begun = 0;
    int lastRequest = 0;  // counts down: below all serial ids
    int done = 0;
    int64_t totalBytes = 0, doneBytes = 0;
    std::optional<bool> result;
    std::string error;
};

}  // namespace GameFramework
