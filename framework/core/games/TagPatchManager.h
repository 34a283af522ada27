#pragma once
#include "engine/base/Base.h"

namespace GameFramework {

struct PackageDownloadOptions {
    std::vector<std::string> tags;
    int parallel, retries, timeoutSeconds;
};

/// Downloads the missing files of a package. The package loader makes it; see `AppHooks::makePackageDownloader`.
class IPackageDownloader {
public:
    virtual ~IPackageDownloader() = default;
    std::function<void(int total, int done, int64_t totalBytes, int64_t doneBytes)> OnProgress;
    std::function<void(const std::string& file, int64_t bytes)> OnStartFile;
    std::function<void(bool succeeded)> OnOver;

    virtual int FileCount() const = 0;
    virtual int64_t TotalBytes() const = 0;
    virtual void Begin() = 0;
    /// None while it runs.
    virtual std::optional<bool> Succeeded() const = 0;
    virtual std::string Error() const = 0;
};

/// For games that fetch parts of their content later: the remote files that bear given tags.
class TagPatchManager : public Object {
public:
    // handed to each download
    decltype(IPackageDownloader::OnProgress) OnDownloadProgressCallback;
    decltype(IPackageDownloader::OnStartFile) OnStartDownloadFileCallback;
    decltype(IPackageDownloader::OnOver) OnDownloadOverCallback;
    /// For callers that share the manager; a download tells the callback that it was started with.
    std::function<void(std::string)> ErrorAction;

    /// One of the two callbacks comes, once. Without the package loader in its online mode nothing can be downloaded;
    /// that is an error line, and `callBack`.
    void StartPatch(const std::vector<std::string>& tags, std::function<void()> callBack,
                    std::function<void(std::string)> errorCallBack = {});

private:
    Routine Download(std::vector<std::string> tags, std::function<void()> callBack,
                     std::function<void(std::string)> errorCallBack);
};

}  // namespace GameFramework
